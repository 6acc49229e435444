#pragma once
#include <string>

class Description;

/// A text that names a sound. Data that names an unknown one is reported.
struct SoundName : std::string
{
    using std::string::string;
    SoundName() = default;
    SoundName(const std::string& name) : std::string(name) {}
};

void Describe(Description& description, SoundName& name);
