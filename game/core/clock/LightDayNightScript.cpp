/*
 * Swaps two groups of objects: each handler hands SwitchObjects the same two lists, the one for
 * its own phase first.
 */
#include "game/core/clock/LightDayNightScript.h"

#include "engine/scene/Describe.h"
#include "game/core/SwitchObjects.h"

DESCRIBE(LightDayNightScript)
{
    FIELDS(objToActivateOnDay, objToActivateOnNight);
    OPERATION(OnDay);
    OPERATION(OnNight);
}

void LightDayNightScript::OnDay() { SwitchObjects(objToActivateOnDay, objToActivateOnNight); }
void LightDayNightScript::OnNight() { SwitchObjects(objToActivateOnNight, objToActivateOnDay); }
