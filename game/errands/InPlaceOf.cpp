/*
 * Switches its things off when it is enabled and on again when it is disabled.
 */
#include "game/errands/InPlaceOf.h"

#include "engine/scene/Describe.h"
#include "game/core/SwitchObjects.h"

DESCRIBE(InPlaceOf) { FIELDS(things); }

void InPlaceOf::OnEnabled() { SwitchObjects(things, false); }
void InPlaceOf::OnDisabled() { SwitchObjects(things, true); }
