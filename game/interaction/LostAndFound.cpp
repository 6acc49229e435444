/*
 * Keeps an item within the player's reach by asking in each frame whether it lies near this object
 * or is in her hand or bag. OnFrame adds up the time for which IsMissing holds and puts a new copy
 * here once that outlasts patience. TakeAway ends the watch and clears the item away.
 */
#include "game/interaction/LostAndFound.h"

#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "game/core/items/BuildItem.h"
#include "game/inventory/InventoryManager.h"
#include "game/inventory/PlacedObjectStorage.h"

#include <algorithm>
#include <utility>

DESCRIBE(LostAndFound)
{
    FIELDS(item, patience);
    OPERATION(TakeAway);
}

bool LostAndFound::BringsBack(const BuildItem& item)
{
    return std::ranges::any_of(World::FindAll<LostAndFound>(),
                               [&item](const LostAndFound* place) { return place->item == &item; });
}

bool LostAndFound::IsMissing() const
{
    constexpr float near = 0.4f;  // metres
    const InventoryManager& player = *InventoryManager::Instance();
    const bool isHere = thing && glm::distance(thing->GetPosition(), object->GetPosition()) < near;
    return !isHere && !player.hand.HasItem(item->itemID) && !player.globalBag.HasItem(item->itemID);
}

void LostAndFound::OnFrame()
{
    // A single frame in which it is found sets the count back to 0, so only an unbroken absence
    // counts.
    secondsMissing = IsMissing() ? secondsMissing + Time::Delta() : 0;
    const bool isLost = secondsMissing > patience;
    // The first absence needs no patience: the thing appears in that same frame.
    const bool isNew = secondsMissing > 0 && !std::exchange(hasBeenHere, true);
    if (!isLost && !isNew)
        return;
    if (thing)
        World::Destroy(thing.Get());
    thing = World::Instantiate(
        *item->GetTemplate(), {.parent = object, .position = object->GetPosition(), .rotation = object->GetRotation()});
}

void LostAndFound::TakeAway()
{
    // Otherwise OnFrame would find the item missing and make another.
    SetEnabled(false);
    InventoryManager::Instance()->DestroyItemTypeAll(item->itemID);
    PlacedObjectStorage::Instance()->DestroyItemTypeAll(item->itemID);
    if (thing)
        World::Destroy(thing.Get());
}
