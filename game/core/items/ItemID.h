#pragma once
#include "engine/data/CheckedName.h"

/// The id of an item, which is the name of its file in data/items/.
struct ItemID : CheckedName
{
    using CheckedName::CheckedName;
};

void Describe(Description& description, ItemID& id);
