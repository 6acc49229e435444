/*
 * Connects a piece of litter that can be carried with the count in TrashManager. Events of its
 * PickablesScript report it when it is placed, loaded or thrown, and withdraw it when it is picked
 * up. Only a place inside the area of SpawnTrashScript counts.
 */
#include "game/extensions/TrashScript.h"

#include "engine/physics/Body.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "game/core/Deed.h"
#include "game/extensions/SpawnTrashScript.h"
#include "game/extensions/TrashManager.h"
#include "game/interaction/PickablesScript.h"

DESCRIBE(TrashScript) { FIELDS(trashPoint); }

void TrashScript::OnCreated()
{
    auto* const pickable = object->GetComponent<PickablesScript>();
    pickable->OnPlaced.Add(this, &TrashScript::AddTrash);
    pickable->OnThrown.Add(this, [this] { flight = StartRoutine(ComeToRest()); });
    pickable->OnLoadedAsPlacedItem.Add(this, &TrashScript::AddTrashNoPopup);
    pickable->onItemPickedUp.Add(this, &TrashScript::RemoveTrash);
}

/// Perhaps in the bin, or far away.
Routine TrashScript::ComeToRest()
{
    const Body* const body = object->GetComponent<Body>();
    // A thrown piece is judged where it comes to rest, not where it left the hand.
    co_await Until([body] { return body->IsAsleep(); });
    AddTrash();
}

void TrashScript::Add(bool showPopups)
{
    const bool isInCanteen = TrashManager::HasInstance() && SpawnTrashScript::HasInstance()
                             && SpawnTrashScript::Instance()->IsTrashWithinRadius(object->GetPosition());
    if (isInCanteen)
        TrashManager::Instance()->AddTrashGameobject(*object, trashPoint, showPopups);
}

void TrashScript::RemoveTrash()
{
    // A piece caught before it has settled must not report itself later from the player's hand.
    if (flight)
        flight->Stop();
    // Litter that was not counted, such as a piece outside the area, earns no sweeping deed.
    if (TrashManager::HasInstance() && TrashManager::Instance()->RemoveTrashGameobject(*object))
        Deeds::done.Raise(Deed::Sweep, "");
}
