#include "game/story/TriggerDetectorSummonAreaCh0.h"

#include "engine/physics/Collider.h"
#include "engine/scene/Describe.h"
#include "game/core/items/BuildItem.h"
#include "game/interaction/PickablesScript.h"

#include <algorithm>

DESCRIBE(TriggerDetectorSummonAreaCh0)
{
    FIELDS(requiredItems, OnComplete);
    OPERATION(DestroyAllPlacedItems);
}

void TriggerDetectorSummonAreaCh0::OnTriggerEnter(Collider& other)
{
    constexpr int pickables = 12, scenery = 0;
    const auto* const thing = other.object->GetComponent<PickablesScript>();
    const bool isWanted = thing && std::ranges::count(requiredItems, thing->itemToPlace) > 0;
    if (placedItems.size() >= requiredItems.size() || other.object->layer != pickables || !isWanted)
        return;
    placedItems.push_back(other.object);
    other.object->layer = scenery;
    other.object->SetParent(nullptr);
    if (placedItems.size() == requiredItems.size())
        OnComplete.Raise();
}

void TriggerDetectorSummonAreaCh0::DestroyAllPlacedItems()
{
    for (const Ref<SceneObject>& item : placedItems)
        if (item)
            World::Destroy(item.Get());
    placedItems.clear();
}
