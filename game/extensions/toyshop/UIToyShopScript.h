#pragma once
#include "engine/scene/Scene.h"
#include "game/extensions/toyshop/UIToyShopBlueprintCard.h"
#include "game/ui/widgets/ComponentPool.h"

class Button;
class Label;
class UIBlueprintPreview;
enum class ToyStandId;

/// The stands of the toy shop, where the player unwraps them and makes them better.
class UIToyShopScript : public Component
{
public:
    void Describe(Description& description) override;

    void UpgradeStand();  // or unwrap it, if she wants to pay for that

protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void Refresh();
    void RefreshCards();
    void ShowStandInfo();
    void ShowOffer();
    void BuyTier(int tier);

    const SceneObject* blueprintCardTemplate = nullptr;
    Ref<SceneObject> standListParent;
    ComponentPool<UIToyShopBlueprintCard> cards;
    ToyStandId selectedStand{};  // at first the one that comes with the shop

    Ref<SceneObject> modelCamera;  // with all that it shows
    Ref<UIBlueprintPreview> preview;
    Ref<Label> nameInfo, levelInfo, profit;
    Ref<SceneObject> lockedParent, unlockedParent;  // one of them is shown
    Ref<Button> upgradeButton;
};
