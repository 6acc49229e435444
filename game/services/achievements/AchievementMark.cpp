#include "game/services/achievements/AchievementMark.h"

#include "engine/scene/Describe.h"
#include "game/services/achievements/AchievementManager.h"

#include <algorithm>

DESCRIBE(AchievementMark) { Badge::Describe(description); }

void AchievementMark::OnEnabled()
{
    const AchievementManager& achievements = *AchievementManager::Instance();
    const auto waits = [&](const AchievementData& achievement)
    { return !achievement.isHidden && achievements.CanClaim(achievement); };
    const auto count = std::ranges::count_if(achievements.listAchievementData, waits);
    text = count > 0 ? std::to_string(count) : "";
}

void AchievementMark::Paint(ScreenPieces& painter, ScreenPainter::Rect rect)
{
    if (!text.empty())
        Badge::Paint(painter, rect);
}
