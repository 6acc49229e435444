#pragma once
#include <string>

class Description;

/// The string id of a text of the game. Data that names an unknown one is reported.
struct TextID : std::string
{
    using std::string::string;
    TextID() = default;
    TextID(const std::string& id) : std::string(id) {}
};

void Describe(Description& description, TextID& id);
