#pragma once
#include "engine/data/CheckedName.h"

/// The name by which the whole game knows a sound or a tune.
struct AudioID : CheckedName
{
    using CheckedName::CheckedName;
};

void Describe(Description& description, AudioID& id);
