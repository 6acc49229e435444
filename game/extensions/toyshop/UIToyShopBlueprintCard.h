#pragma once
#include "game/canteen/UIBlueprintCard.h"

class Box;
struct ToyShopStandData;

/// One of the stands of the toy shop, on its screen.
class UIToyShopBlueprintCard : public UIBlueprintCard
{
public:
    void Describe(Description& description) override;

    void SetInfo(const ToyShopStandData& stand, bool isSelected, const Callback<>& onSelected);

private:
    Ref<Box> field;
    Ref<SceneObject> locked;  // the wrapping
};
