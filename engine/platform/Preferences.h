#pragma once
#include <string>

/// Small things that the program keeps between its runs, each under a name. They lie in the user's folder.
namespace Preferences
{
bool Has(const std::string& name);
std::string GetText(const std::string& name);  // empty if there is none
int GetNumber(const std::string& name);        // 0 if there is none

void SetText(const std::string& name, const std::string& text);
void SetNumber(const std::string& name, int number);

void EndRun();  // the next run reads them anew
}  // namespace Preferences
