/*
 * Gives a thing its behaviour while it is carried, placed, thrown or loaded. PickupPlaceScript
 * calls OnItemPickedUp, SetHeld, Placed and Thrown as the player acts, and each raises events or
 * switches parts of the object. Placing adds the item's rating and picking it up removes it again,
 * so a thing in her hand does not count. A separate check lets things fall that have lost their
 * support.
 */
#include "game/interaction/PickablesScript.h"

#include "engine/audio/Audio.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Describe.h"
#include "game/core/Layer.h"
#include "game/core/PopularityRankManager.h"
#include "game/core/items/BuildItem.h"
#include "game/inventory/ItemPropertiesHolder.h"
#include "game/npcs/Seat.h"

#include <algorithm>

DESCRIBE(PickablesScript)
{
    FIELDS(itemToPlace, positionOnCam, rotationOnCam, isNotDestroyable, destroyOnThrowDelay, trashedEffect,
           landingSound, onItemPickedUp, OnPlaced, OnThrown, OnDestroyed, OnLoadedAsPlacedItem, OnLoadedAsHandItem,
           onThrowDestroy);
    OPERATION(SetPickable);
}

void PickablesScript::OnItemPickedUp()
{
    // Whoever picks up a thrown thing in time keeps it; without this the delayed destruction would
    // take it out of her hand.
    Tweens::Cancel(destruction);
    onItemPickedUp.Raise();
    if (itemToPlace->ratingIncrease > 0 && PopularityRankManager::HasInstance())
        PopularityRankManager::Instance()->RemoveRatingIncrease(itemToPlace->itemID, *object);
}

template <class T> static void Switch(const SceneObject& object, bool isOn)
{
    // Inactive children are included, or they would keep the wrong state when they become active
    // later.
    for (T* part : object.GetComponentsInChildren<T>(/*alsoInactive*/ true))
        part->SetEnabled(isOn);
}

void PickablesScript::Placed()
{
    OnPlaced.Raise();
    DecorateCanteen();
}

void PickablesScript::Thrown()
{
    OnThrown.Raise();
    // 0 is a valid delay; only a negative one, such as the default -1, lets the thing stay.
    if (destroyOnThrowDelay >= 0)
        destruction = CallLater(this, destroyOnThrowDelay, [this] { DestroyAfterThrow(); });
}

void PickablesScript::OnCollisionEnter(const Collision& collision)
{
    constexpr float softest = 2, loudest = 8;  // metres a second
    constexpr float pitch = 0.85f;             // it has fallen, nobody has put it there
    // Up to 2 metres a second it lands silently. Above that the volume grows with the speed: 4
    // gives 0.5, and from 8 on it stays at 1.
    if (collision.speed > softest)
        Audio::PlayAt(landingSound, collision.point, std::min(collision.speed / loudest, 1.0f), pitch);
}

void PickablesScript::SpawnDestroyParticle()
{
    if (trashedEffect)
        World::Instantiate(*trashedEffect, {.position = object->GetPosition()});
    OnDestroyed.Raise();
}

void PickablesScript::DestroyAfterThrow()
{
    // Comes first because the effect needs the position of an object that still exists.
    SpawnDestroyParticle();
    onThrowDestroy.Raise();
    DestroyForGood(*object);
}

void PickablesScript::LoadedAsPlacedItem()
{
    OnLoadedAsPlacedItem.Raise();
    DecorateCanteen();
}

void PickablesScript::SetPickable(bool isPickable) { object->layer = isPickable ? Layer::Pickable : Layer::Default; }

void PickablesScript::DecorateCanteen()
{
    // Not each scene has a PopularityRankManager, and items without a rating never reach it.
    if (itemToPlace->ratingIncrease > 0 && PopularityRankManager::HasInstance())
        PopularityRankManager::Instance()->AddRatingIncrease(itemToPlace->itemID, *object, itemToPlace->ratingIncrease);
}

/// A floor below that place, or furniture that stands still itself. What ends further up only stands beside it.
static bool IsHeldUp(const SceneObject& thing, glm::vec3 inside, float low)
{
    constexpr float gap = 0.05f, unevenness = 0.15f;
    const auto holds = [&thing, low](const Hit& hit)
    {
        const Body* const body = hit.collider->GetBody();
        return hit.bodyObject != &thing && hit.point.y < low + unevenness && (!body || body->IsKinematic());
    };
    // The ray starts inside the thing and ends just below it. If its bottom is at 2 and the start
    // at 2.5, it reaches 0.55 down to 1.95, and hits below 2.15 count as support. Loose bodies do
    // not count, since they may move away themselves.
    const float reach = inside.y - low + gap;
    return std::ranges::any_of(
        Physics::CastRayThrough(inside, {0, -1, 0}, reach, Layers({Layer::Default, thing.layer})), holds);
}

bool PickablesScript::StandsOnSomething() const
{
    for (const Collider* part : object->GetComponentsInChildren<Collider>())
    {
        const auto [low, high] = part->GetBounds();
        // Nine rays go down through each collider, a little inside its edges: for a width of 2
        // metres at 0.2, 1 and 1.8. One that finds support is enough.
        for (const float x : {0.1f, 0.5f, 0.9f})
            for (const float z : {0.1f, 0.5f, 0.9f})
                if (IsHeldUp(*object, glm::mix(low, high, glm::vec3(x, 0.5f, z)), low.y))
                    return true;
    }
    return false;
}

void PickablesScript::FallIfNothingHoldsIt() const
{
    auto* const body = object->GetComponent<Body>();
    // A body that is not kinematic falls by itself, and hanging items need nothing below them.
    if (body && body->IsKinematic() && !itemToPlace->Hangs() && !StandsOnSomething())
        body->SetKinematic(false);
}

void PickablesScript::SetHeld(bool isHeld)
{
    Switch<Collider>(*object, !isHeld);
    Switch<Seat>(*object, !isHeld);
    // Letting go does not undo this: Place and ThrowHeldObj of PickupPlaceScript decide afterwards
    // whether the body moves freely.
    if (auto* const body = object->GetComponent<Body>(); body && isHeld)
        body->SetKinematic(true);
}
