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

/// What has to be known of somebody who comes by, so that the player finds the same person with the same wish when she
/// has been elsewhere meanwhile. Places, talks, items and prices are numbers in the lists of the event.
struct Visit
{
    bool isWaiting = false;  // for what she has promised
    int spawnPos = 0, idlePos = 0, talk = 0;
    int hair = 0, hairColor = 0, skinColor = 0;
    int wish = 0;  // which item, or which price
    int amount = 0, given = 0;
    int reward = -1;

    void Describe(Description& description);
};
