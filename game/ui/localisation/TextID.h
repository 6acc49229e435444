#pragma once
#include "engine/data/CheckedName.h"

#include <initializer_list>

/// The string id of a text of the game.
struct TextID : CheckedName
{
    using CheckedName::CheckedName;
};

void Describe(Description& description, TextID& id);

/// Texts that begin with a dash go on after the id: "-name" becomes "telor-4-name".
void NameAfter(const std::string& id, std::initializer_list<TextID*> texts);

/// The name of something that people say: "npc-treasurehunt-play".
struct TalkID : CheckedName
{
    using CheckedName::CheckedName;
};

void Describe(Description& description, TalkID& id);
