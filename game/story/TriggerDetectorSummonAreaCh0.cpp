/*
 * Collects wanted things that lie in its area and, once there are enough, takes them from the
 * player and raises OnComplete. OnTriggerStay adds to placedItems and OnTriggerExit removes from
 * it, until Complete locks the things in. They stay listed until DestroyAllPlacedItems clears the
 * area for another round.
 */
#include "game/story/TriggerDetectorSummonAreaCh0.h"

#include "engine/physics/Collider.h"
#include "engine/scene/Describe.h"
#include "game/core/GameManager.h"
#include "game/core/Layer.h"
#include "game/core/items/BuildItem.h"
#include "game/interaction/PickablesScript.h"
#include "game/save/OfflineDataManager.h"

#include <algorithm>

DESCRIBE(TriggerDetectorSummonAreaCh0)
{
    FIELDS(requiredItems, easterEggID, OnComplete, onCompletedBefore);
    OPERATION(DestroyAllPlacedItems);
}

void TriggerDetectorSummonAreaCh0::OnStarted()
{
    if (!easterEggID.empty())
        GameManager::WaitUntilInitialize(this, &TriggerDetectorSummonAreaCh0::TellIfCompletedBefore);
}

void TriggerDetectorSummonAreaCh0::TellIfCompletedBefore()
{
    if (std::ranges::count(OfflineDataManager::Instance()->easterEggList, easterEggID) > 0)
        onCompletedBefore.Raise();
}

/// What comes while the area is full counts as soon as it is empty again.
void TriggerDetectorSummonAreaCh0::OnTriggerStay(Collider& other)
{
    const auto* const thing = other.object->GetComponent<PickablesScript>();
    // Kinds are checked here and the number further down, so with three required items, three of
    // one kind will do.
    const bool isWanted = thing && std::ranges::count(requiredItems, thing->itemToPlace) > 0;
    const bool isKnown = std::ranges::count(placedItems, Ref(other.object)) > 0;
    const bool isFull = placedItems.size() >= requiredItems.size();
    if (other.object->layer != Layer::Pickable || !isWanted || isKnown || isFull)
        return;
    placedItems.push_back(other.object);
    if (placedItems.size() == requiredItems.size())
        Complete();
}

void TriggerDetectorSummonAreaCh0::OnTriggerExit(Collider& other)
{
    if (other.object->layer == Layer::Pickable)
        std::erase(placedItems, Ref(other.object));
}

void TriggerDetectorSummonAreaCh0::Complete()
{
    for (const Ref<SceneObject>& item : placedItems)
    {
        item->GetComponent<PickablesScript>()->OnItemPickedUp();  // the canteen has it no longer
        // Off the Pickable layer, both trigger methods ignore the thing, so it can no longer leave
        // the list by being moved out.
        item->layer = Layer::Default;
        item->SetParent(nullptr);
    }
    auto& known = OfflineDataManager::Instance()->easterEggList;
    // The ID is saved once, while OnComplete is raised each time the area fills.
    if (!easterEggID.empty() && std::ranges::count(known, easterEggID) == 0)
        known.push_back(easterEggID);
    OnComplete.Raise();
}

void TriggerDetectorSummonAreaCh0::DestroyAllPlacedItems()
{
    for (const Ref<SceneObject>& item : placedItems)
        if (item)
            World::Destroy(item.Get());
    placedItems.clear();
}
