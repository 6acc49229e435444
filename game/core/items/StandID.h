#pragma once
#include <string>

class Description;

/// The id of a stand, which is the name of its file in data/stands/. Data that names an unknown one is reported.
struct StandID : std::string
{
    using std::string::string;
    StandID() = default;
    StandID(const std::string& id) : std::string(id) {}
};

void Describe(Description& description, StandID& id);
