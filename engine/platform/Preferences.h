#pragma once
#include <string>

/// Small things that the program keeps between its runs, each under a name. They lie in the user's folder.
namespace Preferences
{
bool Has(const std::string& name);
std::string GetText(const std::string& name, const std::string& fallback = "");
int GetNumber(const std::string& name, int fallback = 0);

void SetText(const std::string& name, const std::string& text);
void SetNumber(const std::string& name, int number);
void Delete(const std::string& name);

void Flush();   // waits until all is on the disk; otherwise that takes less than a second
void EndRun();  // the next run reads them anew
}  // namespace Preferences
