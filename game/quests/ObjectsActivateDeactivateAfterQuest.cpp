/*
 * Switches two lists of objects against each other: after the quest the first is on and the second
 * off, before it the other way round. DeactivateAll turns both off.
 */
#include "game/quests/ObjectsActivateDeactivateAfterQuest.h"

#include "engine/scene/Describe.h"
#include "game/core/SwitchObjects.h"

DESCRIBE(ObjectsActivateDeactivateAfterQuest) { FIELDS(activateAfterQuest, deactivateAfterQuest); }

void ObjectsActivateDeactivateAfterQuest::ApplyAfterQuest(bool isDone) const
{
    SwitchObjects(activateAfterQuest, isDone);
    SwitchObjects(deactivateAfterQuest, !isDone);
}

void ObjectsActivateDeactivateAfterQuest::DeactivateAll() const
{
    SwitchObjects(activateAfterQuest, false);
    SwitchObjects(deactivateAfterQuest, false);
}
