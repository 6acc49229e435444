/*
 * Sends a robot to stands that lack stock and refills them in ticks. FindWork picks the stand and
 * stores it in targetStand; the other methods use that without a check, so it must have succeeded
 * before them.
 */
#include "game/extensions/robots/RestockRobot.h"

#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "game/canteen/StandManager.h"
#include "game/canteen/StandScript.h"
#include "game/canteen/StandStaffScript.h"

#include <algorithm>

DESCRIBE(RestockRobot)
{
    Robot::Describe(description);
    FIELDS(restockPerSecond, restockTickInterval);
}

/// Round and round, or in a busy canteen the last ones would never get anything.
SceneObject* RestockRobot::FindWork()
{
    const std::vector<Ref<StandScript>>& stands = StandManager::Instance()->standsList;
    for (std::size_t i = 0; i < stands.size(); ++i)
    {
        const Ref<StandScript>& stand = stands[(nextStand + i) % stands.size()];
        SceneObject* const post = stand->staff->staffDayPos.Get();
        if (stand->GetMissingStock() == 0 || !CanReach(*post))
            continue;
        targetStand = stand;
        // The next search starts behind the chosen stand. With 4 stands and nextStand at 2,
        // choosing stand 3 makes it 4, which the modulo above turns into 0.
        nextStand += i + 1;
        return post;
    }
    return nullptr;
}

bool RestockRobot::IsStillNeeded() const { return targetStand->GetMissingStock() > 0; }

void RestockRobot::BeginWork()
{
    facing = targetStand->object->GetForward();  // to the food, and to those who want it
    Animate("Restocking", 1);
    restockTimer = 0;
}

bool RestockRobot::GoOnWorking()
{
    restockTimer += Time::Delta();
    if (restockTimer >= restockTickInterval)
    {
        // Subtracting keeps the surplus time for the next tick.
        restockTimer -= restockTickInterval;
        // The amount applies to each tick and is cut to a whole number: 3 at a pace of 1.5 gives
        // 4. If only 2 are missing, 2 are added.
        const int most = static_cast<int>(static_cast<float>(restockPerSecond) * upgrade.GetPace());
        targetStand->AddStock(std::min(targetStand->GetMissingStock(), most));
    }
    if (IsStillNeeded())
        return true;
    Animate("Restocking", 0);
    return false;
}
