#include "game/inventory/Chest.h"

#include "engine/scene/Describe.h"
#include "game/ui/screens/GameUIScreensManager.h"

DESCRIBE(Chest)
{
    TriggerEventBaseClass::Describe(description);
    FIELDS(chestID);
}

void Chest::Execute() { GameUIScreensManager::Instance()->OpenChestScreen(*this); }
