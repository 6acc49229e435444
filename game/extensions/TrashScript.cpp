#include "game/extensions/TrashScript.h"

#include "engine/scene/Describe.h"
#include "game/extensions/SpawnTrashScript.h"
#include "game/extensions/TrashManager.h"
#include "game/interaction/PickablesScript.h"
#include "game/quests/Deed.h"

DESCRIBE(TrashScript) { FIELDS(trashPoint); }

void TrashScript::OnCreated()
{
    auto* const pickable = object->GetComponent<PickablesScript>();
    pickable->OnPlaced.Add(this, &TrashScript::AddTrash);
    pickable->OnThrown.Add(this, &TrashScript::AddTrashNoPopup);  // perhaps into the bin
    pickable->OnLoadedAsPlacedItem.Add(this, &TrashScript::AddTrashNoPopup);
    pickable->onItemPickedUp.Add(this, &TrashScript::RemoveTrash);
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
    if (TrashManager::HasInstance())
        TrashManager::Instance()->RemoveTrashGameobject(*object);
    Deeds::done.Raise(Deed::Sweep, "");
}
