#pragma once
#include "engine/data/CheckedName.h"

/// The id of a quest.
struct QuestID : CheckedName
{
    using CheckedName::CheckedName;

    std::string GetChain() const { return substr(0, rfind('-')); }  // all but the number
};

void Describe(Description& description, QuestID& id);
