/*
 * Counts the achievements that can be claimed and are not hidden, and shows the number on a badge,
 * which is switched off at zero. Counting happens on enabling, so the number stands until the next
 * time.
 */
#include "game/services/achievements/AchievementMark.h"

#include "engine/scene/Describe.h"
#include "engine/ui/pieces/Badge.h"
#include "game/services/achievements/AchievementManager.h"

#include <algorithm>

DESCRIBE(AchievementMark) { FIELDS(badge); }

void AchievementMark::OnEnabled()
{
    const AchievementManager& achievements = *AchievementManager::Instance();
    const auto waits = [&](const AchievementData& achievement)
    { return !achievement.isHidden && achievements.CanClaim(achievement); };
    const auto count = std::ranges::count_if(achievements.listAchievementData, waits);
    badge->text = std::to_string(count);
    badge->object->SetActive(count > 0);
}
