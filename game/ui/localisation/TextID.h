#pragma once
#include "engine/data/CheckedName.h"

/// The string id of a text of the game.
struct TextID : CheckedName
{
    using CheckedName::CheckedName;
};

void Describe(Description& description, TextID& id);
