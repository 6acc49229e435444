#pragma once
#include "engine/data/CheckedName.h"

/// The id of a stand, which is the name of its file in data/stands/.
struct StandID : CheckedName
{
    using CheckedName::CheckedName;
};

void Describe(Description& description, StandID& id);
