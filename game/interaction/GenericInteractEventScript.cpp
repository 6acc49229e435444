/*
 * Adds the event to the fields that the base class describes.
 */
#include "game/interaction/GenericInteractEventScript.h"

#include "engine/scene/Describe.h"

DESCRIBE(GenericInteractEventScript)
{
    TriggerEventBaseClass::Describe(description);
    FIELDS(onInteract);
}
