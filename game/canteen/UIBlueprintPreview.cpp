#include "game/canteen/UIBlueprintPreview.h"

#include "engine/models/ModelView.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "game/canteen/StandScript.h"

#include <algorithm>

DESCRIBE(UIBlueprintPreview) { FIELDS(speed); }

void UIBlueprintPreview::OnFrame()
{
    object->SetLocalRotation(object->GetLocalRotation() * RotationOf({0, speed * Time::RealDelta(), 0}));
}

void UIBlueprintPreview::ShowStandModel(const StandScript& stand)
{
    for (const auto& shown : object->GetChildren())
        shown->SetActive(false);
    const int tier = std::max(stand.currTier, 0);
    const std::string name = stand.data->standID + std::to_string(tier);
    SceneObject* const known = object->FindChild(name);
    (known ? known : CreateStandModel(*stand.GetModel(tier), name))->SetActive(true);
}

/// Only its looks: nobody can bump into it, and nothing on it does anything.
SceneObject* UIBlueprintPreview::CreateStandModel(const SceneObject& original, const std::string& name)
{
    SceneObject* const model = World::AddObject(name, object);
    model->SetActive(false);
    SceneObject* const copy = World::Instantiate(original, {.parent = model});
    copy->VisitAll(
        [](const SceneObject& part)
        {
            for (const auto& component : part.GetComponents())
                if (!dynamic_cast<ModelView*>(component.get()))
                    World::Destroy(component.get());
        });
    copy->SetLocalPosition({});
    copy->SetLocalRotation({1, 0, 0, 0});
    copy->SetActive(true);
    constexpr int previews = 5;
    model->SetLayerOfAll(previews);
    return model;
}
