/*
 * Keeps the time between guests who do not pay and tells whether a fight is on. OnFrame adds up
 * seconds, CanExecuteBocilBayarBoong spends them on a guest, and the save carries them over as the
 * timer of a group.
 */
#include "game/events/obstacles/EventObstacleManager.h"

#include "engine/base/Chance.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "game/events/obstacles/EventBocilBerantem.h"
#include "game/save/OfflineDataManager.h"

#include <algorithm>

DESCRIBE(EventObstacleManager) { FIELDS(eventBerantem, eventGroupID, eventBocilBoong, eventBocilBoongInterval); }

bool EventObstacleManager::IsBerantemActive()
{
    const EventBocilBerantem* const fight = HasInstance() ? Instance()->eventBerantem.Get() : nullptr;
    return fight && fight->isNPCFighting;
}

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
    // A guest who fails the draw leaves the time as it is, so the next one may be drawn at once.
    // With chances of 30, a 45 fails and a 20 passes.
    if (!isItsTime || Chance::Number(0, 100) > manager.eventBocilBoong.GetChances())
        return false;
    manager.secondsWithoutOne = 0;
    manager.nonPayer = &guest;
    return true;
}

void EventObstacleManager::ReadSave(OfflineDataManager& save)
{
    if (const auto* saved = FindSaved<&EventGroupTimerData::eventGroupID>(save.eventTimerList, eventGroupID))
        secondsWithoutOne = std::max(saved->timer, 0.0f);
}

void EventObstacleManager::WriteSave(OfflineDataManager& save) const
{
    save.SaveEventTimer({{eventGroupID, secondsWithoutOne}});
}
