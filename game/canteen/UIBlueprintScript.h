#pragma once
#include "engine/scene/Scene.h"
#include "game/canteen/UIBlueprintCard.h"
#include "game/quests/QuestID.h"
#include "game/ui/widgets/ComponentPool.h"

class BrellineBaseItemData;
class StandScript;
class Tabs;
class UIBlueprintStandInfo;
struct BrellineExpandClass;
struct ItemPrice;

/// The plan of the canteen. There the player opens stands, makes them better and pays their staff, and chooses how her
/// canteen looks and how large it is.
class UIBlueprintScript : public Component
{
public:
    void Describe(Description& description) override;

    // For the pieces of the screen.
    void SwitchTab(int tab);
    void UpgradeStand();  // or open it, if she wants to pay for that
    void PayEmployee();
    void AdsGaji();  // all of them, for watching a film

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void Refresh();
    void RefreshStands();
    void RefreshBases();
    void RefreshExpands();
    void BuyTier(int tier);
    void ChooseBase(const BrellineBaseItemData& base);
    void ChooseExpand(const BrellineExpandClass& expand);
    void Ask(const std::string& nameID, const ItemPrice& price, const std::function<void()>& buy);

    Ref<Tabs> tabs;
    std::vector<Ref<SceneObject>> pages;  // one for each tab
    Ref<SceneObject> modelCamera;         // with all that it shows

    const SceneObject* standCard = nullptr;
    const SceneObject* buildingCard = nullptr;
    Ref<SceneObject> standListParent, baseParent, expandParent;
    ComponentPool<UIBlueprintCard> standCards, baseCards, expandCards;

    Ref<UIBlueprintStandInfo> standInfo;
    Ref<SceneObject> adBtn;
    QuestID adQuest;  // from then on there are films
    Ref<StandScript> selectedStand;
};
