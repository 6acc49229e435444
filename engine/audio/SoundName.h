/*
 * Gives sound names their own type, so that overloading picks their Describe.
 */
#pragma once
#include "engine/data/CheckedName.h"

/// Of a sound.
struct SoundName : CheckedName
{
    using CheckedName::CheckedName;
};

void Describe(Description& description, SoundName& name);
