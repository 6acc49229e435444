/*
 * Lets data bind what happens on switching on and off.
 */
#include "game/core/relays/SwitchRelays.h"

#include "engine/scene/Describe.h"

DESCRIBE(EnableEvent) { FIELDS(onEnableEvent); }
DESCRIBE(DisableEvent) { FIELDS(onDisableEvent); }
