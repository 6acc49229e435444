/*
 * Reads achievements and families from data, and decides which deeds count for a family.
 */
#include "game/services/achievements/AchievementData.h"

#include "engine/data/Describe.h"

#include <algorithm>

DESCRIBE(AchievementData)
{
    FIELDS(achievementID, achievementDescriptionID, achievementMax, rewards, isHidden);
    // The card on the screen takes the first reward without asking whether there is one.
    if (rewards.empty())
        description.ReportFault("does not say what the player gets for it: \"rewards\"");
}
DESCRIBE(AchievementFamily) { FIELDS(achievements, deeds, of); }

bool AchievementFamily::Counts(Deed deed, const std::string& target) const
{
    return std::ranges::count(deeds, deed) > 0 && (of.empty() || std::ranges::count(of, target) > 0);
}
