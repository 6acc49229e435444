#pragma once
#include "engine/data/CheckedName.h"

/// The string id of a text of the game.
struct TextID : CheckedName
{
    using CheckedName::CheckedName;
};

void Describe(Description& description, TextID& id);

/// The name of something that people say: "npc-treasurehunt-play".
struct TalkID : CheckedName
{
    using CheckedName::CheckedName;
};

void Describe(Description& description, TalkID& id);
