#pragma once
#include <functional>
#include <string>

class Description;

/// A text that names something: an item, a sound. Each kind is a type of its own, with a Describe that knows them all.
struct CheckedName : std::string
{
    using std::string::string;
    CheckedName() = default;
    CheckedName(const std::string& name) : std::string(name) {}
};

/// Data that names an unknown one is reported.
void DescribeName(Description& description, CheckedName& name, const std::string& kind,
                  const std::function<bool(const std::string&)>& isKnown);
