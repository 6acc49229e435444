/*
 * Writes a fixed note to the log whenever the trigger is used.
 */
#include "game/interaction/OnTriggerTesting.h"

#include "engine/base/Log.h"
#include "engine/scene/Describe.h"

DESCRIBE(OnTriggerTesting) { TriggerEventBaseClass::Describe(description); }

void OnTriggerTesting::Execute() { LogNote("TESTING ON TRIGGER INTERACTION"); }
