/*
 * Creates litter at random near given positions, and tests whether a place lies in the area where
 * litter counts. TrySpawnTrash decides by chance and waiting time, SpawnTrash creates the piece
 * where FindSpot finds room, and the piece then reports itself through its PickablesScript.
 */
#include "game/extensions/SpawnTrashScript.h"

#include "engine/base/Chance.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Describe.h"
#include "engine/tween/Tween.h"
#include "game/canteen/RespectManager.h"
#include "game/core/Layer.h"
#include "game/core/items/BuildItem.h"
#include "game/interaction/PickablesScript.h"
#include "game/inventory/PlacedObjectStorage.h"
#include "game/quests/QuestManager.h"

DESCRIBE(SpawnTrashScript)
{
    FIELDS(delaySpawnTrash, spawnChance, spawnModifiedChance, trashesToSpawn, spawnPositionsInside,
           trashDetectionAreaBoundaryUpperLeft, trashDetectionAreaBoundaryBottomRight, trashDetectionMaxHeight);
}

void SpawnTrashScript::TrySpawnTrash()
{
    const bool isRespected = RespectManager::Instance()->IsHighRespect(RespectType::Student);
    if (QuestManager::Instance()->isInTutorial || !canSpawnTrash
        || !Chance::Happens(isRespected ? spawnModifiedChance : spawnChance))
        return;
    // The wait begins only with a piece that is really dropped. After a failed roll the next
    // customer may try at once.
    canSpawnTrash = false;
    CallLater(this, delaySpawnTrash, [this] { canSpawnTrash = true; });
    SpawnTrash();
}

void SpawnTrashScript::SpawnTrash() const
{
    const BuildItem& item = *Chance::OneOf(trashesToSpawn);
    const SceneObject* const trash =
        World::Instantiate(*item.GetTemplate(), {.parent = PlacedObjectStorage::Instance()->object,
                                                 .position = FindSpot(),
                                                 .rotation = RotationOf({0, Chance::Number(0, 360), 0})});
    // Raised by hand, since no player placed it. TrashScript listens for this and reports the
    // piece to TrashManager.
    trash->GetComponent<PickablesScript>()->OnPlaced.Raise();
}

/// Beside whatever lies or stands there already.
glm::vec3 SpawnTrashScript::FindSpot() const
{
    constexpr int tries = 30;
    // The ball's centre is 0.22 above the spot and its radius is 0.2, so it ends 0.02 above the
    // floor and does not take the floor for an obstacle.
    constexpr float scatter = 0.4f, size = 0.2f, overFloor = 0.22f;
    glm::vec3 spot(0);
    for (int made = 0; made < tries; ++made)
    {
        const glm::vec3 aside(Chance::Number(-scatter, scatter), 0, Chance::Number(-scatter, scatter));
        spot = Chance::OneOf(spawnPositionsInside)->GetPosition() + aside;
        if (Physics::FindInBall(spot + glm::vec3(0, overFloor, 0), size, solidLayers).empty())
            break;
    }
    // If all 30 tries met something, the last spot is used anyway.
    return spot;
}

bool SpawnTrashScript::IsTrashWithinRadius(glm::vec3 place) const
{
    // A box, not a circle. North is the larger z, so the upper left corner must have the smaller x
    // and the larger z. Height is limited only upwards, measured from that corner.
    const glm::vec3 northWest = trashDetectionAreaBoundaryUpperLeft, southEast = trashDetectionAreaBoundaryBottomRight;
    return place.y - northWest.y <= trashDetectionMaxHeight && place.x >= northWest.x && place.x <= southEast.x
           && place.z <= northWest.z && place.z >= southEast.z;
}
