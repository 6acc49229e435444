#include "game/canteen/UIBlueprintPreview.h"

#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "game/canteen/StandScript.h"
#include "game/inventory/Likeness.h"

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
    SceneObject* model = object->FindChild(name);
    if (!model)
    {
        constexpr int previews = 5;
        model = AddLikeness(*stand.GetModel(tier), "", previews, object);
        model->name = name;
    }
    model->SetActive(true);
}
