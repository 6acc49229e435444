/*
 * Passes the trigger's action on to the linked game and offers it only while that game's time
 * runs.
 */
#include "game/minigames/OnTriggerAbortGame.h"

#include "engine/scene/Describe.h"
#include "game/minigames/TimedGame.h"

DESCRIBE(OnTriggerAbortGame)
{
    TriggerEventBaseClass::Describe(description);
    FIELDS(system);
}

void OnTriggerAbortGame::Execute() { system->AbortGame(); }
bool OnTriggerAbortGame::IsOffered() const { return system->IsBeingPlayed(); }
