/*
 * Leads the player to the two scenes of this chapter by name and lets quest data switch its groups
 * of objects, which the header does directly.
 */
#include "game/story/StoryCh4SceneInstance.h"

#include "engine/scene/Describe.h"

DESCRIBE(StoryCh4SceneInstance)
{
    BaseStorySceneInstance::Describe(description);
    FIELDS(warnetSceneName, citySceneName, party, objectsDuringQ3637);
    OPERATION(SetParty);
    OPERATION(Q35TeleportToWarnet);
    OPERATION(Q37TeleportToCity);
    OPERATION(ActivateObjectsDuringQ3637);
}

void StoryCh4SceneInstance::Q35TeleportToWarnet() { TakePlayerTo(warnetSceneName); }
void StoryCh4SceneInstance::Q37TeleportToCity() { TakePlayerTo(citySceneName); }
