/*
 * Switches its objects by whether the save lists its id, each time it is enabled. Using it
 * switches them off and adds the id.
 */
#include "game/quests/QuestUniqueInteractableChecker.h"

#include "engine/scene/Describe.h"
#include "game/core/GameManager.h"
#include "game/core/SwitchObjects.h"
#include "game/save/OfflineDataManager.h"

#include <algorithm>

DESCRIBE(QuestUniqueInteractableChecker)
{
    FIELDS(interactableID, objectsToActivate);
    OPERATION(InteractAndDisableObjects);
}

void QuestUniqueInteractableChecker::OnEnabled()
{
    GameManager::WaitUntilInitialize(this, &QuestUniqueInteractableChecker::RefreshObjects);
}

void QuestUniqueInteractableChecker::RefreshObjects()
{
    const auto& used = OfflineDataManager::Instance()->uniqueQuestInteractableList;
    SwitchObjects(objectsToActivate, std::ranges::count(used, interactableID) > 0);
}

void QuestUniqueInteractableChecker::InteractAndDisableObjects()
{
    // Switched directly, not through RefreshObjects, which would turn them on as soon as the id is
    // listed.
    SwitchObjects(objectsToActivate, false);
    OfflineDataManager::Instance()->uniqueQuestInteractableList.push_back(interactableID);
}
