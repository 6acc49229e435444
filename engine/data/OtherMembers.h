#pragma once
#include <string>

// So that a stored record keeps what only other versions of the program know.

/// The members of a record that another one lacks, as text: "\"a\":1,\"b\":[]".
std::string FindOtherMembers(const std::string& json, const std::string& known);

std::string WithMembers(std::string json, const std::string& members);
