#include "game/inventory/Likeness.h"

#include "engine/models/ModelView.h"
#include "engine/physics/Collider.h"
#include "game/inventory/ItemPropertiesHolder.h"

static void KeepLooks(const SceneObject& part)
{
    for (const auto& component : part.GetComponents())
        if (auto* const collider = dynamic_cast<Collider*>(component.get()))
            collider->isTrigger = true;
        else if (auto* const view = dynamic_cast<ModelView*>(component.get()))
            view->throwsShadow = false;
        else
            World::Destroy(component.get());
}

SceneObject* AddLikeness(const SceneObject& thing, const std::string& properties, int layer, SceneObject* parent)
{
    SceneObject* const likeness = World::AddObject(thing.name, parent);
    likeness->SetActive(false);  // so that nothing of the copy comes to life
    SceneObject* const copy = World::Instantiate(thing, {.parent = likeness});
    copy->SetLocalPosition({});
    copy->SetLocalRotation({1, 0, 0, 0});
    copy->SetActive(true);
    SetPropertiesOf(*copy, properties);
    copy->VisitAll(KeepLooks);
    copy->SetLayerOfAll(layer);
    return likeness;
}
