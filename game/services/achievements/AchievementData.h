#pragma once
#include "game/core/Deed.h"
#include "game/core/items/RewardData.h"
#include "game/ui/localisation/TextID.h"

/// Something to achieve, the same for every player.
struct AchievementData
{
    TextID achievementID;  // and its title
    TextID achievementDescriptionID;
    int achievementMax = 0;           // how much of it the player has to do
    std::vector<RewardData> rewards;  // the first one is shown
    bool isHidden = false;            // it counts, but nobody sees it yet

    void Describe(Description& description);
};

/// Achievements that count the same, each up to its own end, and the deeds that do.
struct AchievementFamily
{
    std::vector<TextID> achievements;
    std::vector<Deed> deeds;
    std::vector<DeedTarget> of;  // any of these; empty: whatever it is

    void Describe(Description& description);
    bool Counts(Deed deed, const std::string& target) const;
};
