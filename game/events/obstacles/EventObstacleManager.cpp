#include "game/events/obstacles/EventObstacleManager.h"

#include "engine/base/Chance.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"

DESCRIBE(EventObstacleManager) { FIELDS(eventBocilBoong, eventBocilBoongInterval); }

bool EventObstacleManager::IsBerantemActive() { return HasInstance() && Instance()->isNPCFighting; }

void EventObstacleManager::OnFrame()
{
    if (EventManager::IsCanteenReady())
        secondsWithoutOne += Time::Delta();
}

bool EventObstacleManager::CanExecuteBocilBayarBoong(const Component& guest)
{
    if (!HasInstance())
        return false;
    EventObstacleManager& manager = *Instance();
    const bool isItsTime = manager.secondsWithoutOne >= manager.eventBocilBoongInterval && !manager.nonPayer;
    if (!isItsTime || Chance::Number(0, 100) > manager.eventBocilBoong.GetChances())
        return false;
    manager.secondsWithoutOne = 0;
    manager.nonPayer = &guest;
    return true;
}
