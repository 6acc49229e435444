/*
 * Keeps one model for each name under a turning object and shows one at a time. A model is made
 * when its name is first asked for and afterwards only hidden or placed again.
 */
#include "game/canteen/UIBlueprintPreview.h"

#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "game/core/Layer.h"
#include "game/inventory/Likeness.h"

DESCRIBE(UIBlueprintPreview) { FIELDS(speed); }

void UIBlueprintPreview::OnFrame()
{
    object->SetLocalRotation(object->GetLocalRotation() * RotationOf({0, speed * Time::RealDelta(), 0}));
}

void UIBlueprintPreview::ShowStandModel(const std::string& name, const SceneObject& original, const PreviewPlace& place)
{
    for (const auto& shown : object->GetChildren())
        shown->SetActive(false);
    SceneObject* model = object->FindChild(name);
    if (!model)
    {
        model = AddLikeness(original, "", Layer::Preview, object);
        model->name = name;
    }
    model->SetLocalScale(place.scale);
    model->SetLocalPosition(place.position);
    model->SetActive(true);

    constexpr float firstAngle = -20;  // so that one sees what it is
    // Set anew at each call, so the turn does not go on from the last model: a place.angle of 90
    // begins at 70 degrees.
    object->SetLocalRotation(RotationOf({0, firstAngle + place.angle, 0}));
}
