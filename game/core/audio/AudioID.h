#pragma once
#include <string>

class Description;

/// The name by which the whole game knows a sound or a tune. Data that names an unknown one is reported.
struct AudioID : std::string
{
    using std::string::string;
    AudioID() = default;
    AudioID(const std::string& id) : std::string(id) {}
};

void Describe(Description& description, AudioID& id);
