#pragma once

/// Saves the game of an owner at noon, who has played all quests, and whose canteen, toys and robots are the best there
/// are. Runs go on from there.
void BecomeOwner();

/// What the main thread spends on the save of somebody who has played for weeks: every quest, 200 items in chests and
/// 100 on the ground. Both are medians, in milliseconds.
struct LateGameCosts
{
    double save = 0;
    double load = 0;  // from the disk into the managers of a scene
};

const LateGameCosts& MeasureLateGame();
