#pragma once
#include <string>

class Description;

/// The id of a quest. Data that names an unknown one is reported.
struct QuestID : std::string
{
    using std::string::string;
    QuestID() = default;
    QuestID(const std::string& id) : std::string(id) {}

    std::string GetChain() const { return substr(0, rfind('-')); }  // all but the number
};

void Describe(Description& description, QuestID& id);
