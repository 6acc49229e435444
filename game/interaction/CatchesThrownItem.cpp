/*
 * Compares whatever enters the trigger with the one wanted item, destroys a match and then raises
 * the event.
 */
#include "game/interaction/CatchesThrownItem.h"

#include "engine/physics/Collider.h"
#include "engine/scene/Describe.h"
#include "engine/scene/World.h"
#include "game/core/items/BuildItem.h"
#include "game/interaction/PickablesScript.h"

DESCRIBE(CatchesThrownItem) { FIELDS(item, onCaught); }

void CatchesThrownItem::OnTriggerEnter(Collider& other)
{
    const auto* const thing = other.object->GetComponent<PickablesScript>();
    // A thing already awaiting destruction is passed over, so one throw cannot count twice.
    if (!thing || thing->itemToPlace != item || thing->AwaitsDestruction())
        return;
    World::Destroy(thing->object);
    onCaught.Raise();
}
