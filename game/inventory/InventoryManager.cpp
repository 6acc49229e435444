#include "game/inventory/InventoryManager.h"

#include "engine/scene/Describe.h"
#include "game/save/LoadOrder.h"

DESCRIBE(InventoryManager) { SingletonSceneSpecific::Describe(description); }

void InventoryManager::OnSingletonReady() { LoadNow(*this); }
