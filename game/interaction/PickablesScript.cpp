#include "game/interaction/PickablesScript.h"

#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Describe.h"
#include "game/core/PopularityRankManager.h"
#include "game/core/items/BuildItem.h"
#include "game/npcs/Seat.h"

DESCRIBE(PickablesScript)
{
    FIELDS(itemToPlace, positionOnCam, rotationOnCam, isNotDestroyable, destroyOnThrowDelay, trashedEffect,
           onItemPickedUp, OnPlaced, OnThrown, OnLoadedAsPlacedItem, onThrowDestroy);
}

void PickablesScript::OnItemPickedUp()
{
    Tweens::Cancel(destruction);
    DropWhatStandsOnIt();
    onItemPickedUp.Raise();
    if (itemToPlace->ratingIncrease > 0 && PopularityRankManager::HasInstance())
        PopularityRankManager::Instance()->RemoveRatingIncrease(itemToPlace->itemID, *object);
}

template <class T> static void Switch(const SceneObject& object, bool isOn)
{
    for (T* part : object.GetComponentsInChildren<T>(/*alsoInactive*/ true))
        part->SetEnabled(isOn);
}

void PickablesScript::Placed()
{
    Switch<Seat>(*object, true);  // but nobody sits down on a chair that was thrown
    OnPlaced.Raise();
    DecorateCanteen();
}

void PickablesScript::Thrown()
{
    OnThrown.Raise();
    if (destroyOnThrowDelay >= 0)
        destruction = CallLater(this, destroyOnThrowDelay, [this] { DestroyAfterThrow(); });
}

void PickablesScript::DestroyAfterThrow()
{
    if (trashedEffect)
        World::Instantiate(*trashedEffect, {.position = object->GetPosition()});
    onThrowDestroy.Raise();
    World::Destroy(object);
}

void PickablesScript::LoadedAsPlacedItem()
{
    OnLoadedAsPlacedItem.Raise();
    DecorateCanteen();
}

void PickablesScript::DecorateCanteen()
{
    if (itemToPlace->ratingIncrease > 0 && PopularityRankManager::HasInstance())
        PopularityRankManager::Instance()->AddRatingIncrease(itemToPlace->itemID, *object, itemToPlace->ratingIncrease);
}

/// That takes along what stands on it in turn.
void PickablesScript::DropWhatStandsOnIt() const
{
    constexpr float gap = 0.03f;
    for (const Collider* own : object->GetComponentsInChildren<Collider>())
    {
        const auto [low, high] = own->GetBounds();
        const glm::vec3 top((low.x + high.x) / 2, high.y, (low.z + high.z) / 2);
        for (const Collider* near : Physics::FindInBall(top, glm::distance(low, high) / 2, Layers({object->layer})))
        {
            Body* const body = near->GetBody();
            if (!body || !body->IsKinematic() || std::abs(near->GetBounds().low.y - high.y) >= gap)
                continue;
            const auto* const thing = body->object->GetComponent<PickablesScript>();
            if (thing && thing->itemToPlace->Hangs())
                continue;
            body->SetKinematic(false);
            if (thing)
                thing->DropWhatStandsOnIt();
        }
    }
}

void PickablesScript::SetHeld(bool isHeld)
{
    Switch<Collider>(*object, !isHeld);
    if (!isHeld)
        return;
    Switch<Seat>(*object, false);
    if (auto* const body = object->GetComponent<Body>())
        body->SetKinematic(true);
}
