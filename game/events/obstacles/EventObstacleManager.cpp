#include "game/events/obstacles/EventObstacleManager.h"

#include "engine/scene/Describe.h"

DESCRIBE(EventObstacleManager) {}

bool EventObstacleManager::IsBerantemActive() { return HasInstance() && Instance()->isNPCFighting; }
