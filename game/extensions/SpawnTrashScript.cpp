#include "game/extensions/SpawnTrashScript.h"

#include "engine/base/Chance.h"
#include "engine/scene/Describe.h"
#include "engine/tween/Tween.h"
#include "game/core/items/BuildItem.h"
#include "game/interaction/PickablesScript.h"
#include "game/inventory/PlacedObjectStorage.h"

DESCRIBE(SpawnTrashScript) { FIELDS(delaySpawnTrash, spawnChance, trashesToSpawn, spawnPositionsInside); }

void SpawnTrashScript::TrySpawnTrash()
{
    if (!canSpawnTrash || !Chance::Happens(spawnChance))
        return;
    canSpawnTrash = false;
    CallLater(this, delaySpawnTrash, [this] { canSpawnTrash = true; });
    const BuildItem* const trash = Chance::OneOf(trashesToSpawn);
    SceneObject* const made =
        World::Instantiate(*trash->GetTemplate(), {.parent = PlacedObjectStorage::Instance()->object,
                                                   .position = Chance::OneOf(spawnPositionsInside)->GetPosition()});
    if (auto* pickable = made->GetComponent<PickablesScript>())
        pickable->OnPlaced.Raise();
}
