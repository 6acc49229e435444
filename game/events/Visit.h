#pragma once
#include "game/ui/localisation/TextID.h"

#include <string>

class BuildItem;
class Description;

/// How much more, or less, pupils and teachers think of the player.
struct ReputationReward
{
    float student = 0, teacher = 0;

    void Describe(Description& description);
    void Give() const;
};

/// One of the ways in which somebody asks and says thank you: talks of data/LanguageLibrary.
struct VisitTalk
{
    std::string startDialougeID, endingDialougeID;
    ReputationReward given, refused;

    // For what is asked for in just these words.
    const BuildItem* item = nullptr;
    TextID wishText;

    void Describe(Description& description);
};

enum class VisitStage
{
    Over,  // nobody is there, or they are on their way out
    Asks,  // or is about to
    Waits  // for what the player has promised, and to say thank you
};

/// What has to be known of somebody who comes by, so that the player finds the same person with the same wish when she
/// has been elsewhere meanwhile. Places, talks, items and prices are numbers in the lists of the event.
struct Visit
{
    VisitStage stage = VisitStage::Over;
    int spawnPos = 0, idlePos = 0, talk = 0;
    static constexpr int Any = 99;
    int hair = Any, hairColor = Any, skinColor = Any;
    int wish = 0;  // which item, or which price
    int amount = 0, given = 0;
    int reward = -1;

    void Describe(Description& description);
};
