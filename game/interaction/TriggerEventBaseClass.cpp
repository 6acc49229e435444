#include "game/interaction/TriggerEventBaseClass.h"

#include "engine/scene/Describe.h"

DESCRIBE(TriggerEventBaseClass) { FIELDS(interactionNameStringID, clearInteractionOnInteract); }
