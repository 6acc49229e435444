#include "game/events/obstacles/EventObstacleManager.h"

#include "engine/scene/Describe.h"
#include "game/events/obstacles/EventBocilBerantem.h"

DESCRIBE(EventObstacleManager) { FIELDS(eventBerantem); }

bool EventObstacleManager::IsBerantemActive()
{
    const EventBocilBerantem* const fight = HasInstance() ? Instance()->eventBerantem.Get() : nullptr;
    return fight && fight->isNPCFighting;
}
