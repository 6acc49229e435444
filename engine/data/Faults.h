#pragma once
#include <string>
#include <vector>

/// Everything that was found wrong in data files: one line each, with the file and the place in it.
extern std::vector<std::string> dataFaults;

/// Adds a line and logs it. Any thread may call it.
void ReportDataFault(const std::string& fault);

/// Empty, with a fault reported, if the file cannot be read.
std::string TextOfFile(const std::string& file);
