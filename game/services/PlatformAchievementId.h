#pragma once

/// What the game services of a platform know by these names.
enum class PlatformAchievementId
{
    FinishCh1,
    FinishCh2,
    FinishCh3,
    FinishCh4
};
