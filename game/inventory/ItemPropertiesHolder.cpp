/*
 * Reaches a thing's memory through its ItemPropertiesHolder component; without one, reading gives
 * an empty string and setting does nothing.
 */
#include "game/inventory/ItemPropertiesHolder.h"

#include "engine/scene/World.h"

std::string GetPropertiesOf(const SceneObject& thing)
{
    const auto* const memory = thing.GetComponent<ItemPropertiesHolder>();
    return memory ? memory->GetItemProperties() : "";
}

void SetPropertiesOf(SceneObject& thing, const std::string& properties)
{
    if (auto* const memory = thing.GetComponent<ItemPropertiesHolder>())
        memory->SetItemProperties(properties);
}

void DestroyForGood(SceneObject& thing)
{
    // The holder must be told before the object is destroyed.
    if (auto* const memory = thing.GetComponent<ItemPropertiesHolder>())
        memory->Destroyed();
    World::Destroy(&thing);
}
