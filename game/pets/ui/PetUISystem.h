#pragma once
#include "engine/scene/Scene.h"
#include "game/pets/ui/PetItemEntry.h"
#include "game/ui/widgets/ComponentPool.h"

class Bar;
class Label;
class LanguageText;
class OpenClosePopUp;
class PetData;
class PetFeedButton;
class PetHouseData;
class PetPreview;
class Tabs;
struct PetFood;

/// Where the player sees what pets and pet houses there are, chooses hers and feeds them.
class PetUISystem : public Component
{
public:
    void Describe(Description& description) override;

    // For buttons.
    void SwitchTab(int tab);
    void ChoosePet();
    void DisablePet();
    void EquipHouse();
    void FeedPet();  // asks with what
    void NormalFood();
    void PremiumFood();

protected:
    void OnEnabled() override;
    void OnFrame() override;
    void OnDisabled() override;

private:
    void SelectPet(const PetData* pet);
    void SelectPetHouse(const PetHouseData* house);
    void Refresh();
    template <class Data>
    void ShowEntries(const std::vector<const Data*>& all, const Data* selected, const Data* equipped,
                     void (PetUISystem::*select)(const Data*));
    void SetupInfoPanel();

    void Feed(const PetFood& food);
    void RefreshCare();
    void RefreshTierAndProgress();
    void RefreshFeedTime();

    Ref<Tabs> tabs;
    const SceneObject* itemEntry = nullptr;
    Ref<SceneObject> entryRoot;
    ComponentPool<PetItemEntry> entries;  // pets or houses, as the tab says
    const PetData* selectedPet = nullptr;
    const PetHouseData* selectedHouse = nullptr;

    Ref<SceneObject> modelCamera;  // with all that it sees
    Ref<PetPreview> preview;
    Ref<SceneObject> InfoPanel, nobodyChosen;  // one of them is shown
    Ref<LanguageText> itemName, itemDescription;
    Ref<Button> chooseButton, disableButton, equipHouseButton;

    Ref<SceneObject> care;  // for the player's own pets
    Ref<LanguageText> tierText, feedTimeText;
    std::vector<Ref<LanguageText>> obstacleTexts;  // from when on it handles each PetObstacleType
    Ref<Label> progressValue;
    Ref<Bar> progressBar;
    Ref<Button> feedButton;
    float shownGrowth = 0;  // goes after what it really is, for the player to see

    Ref<OpenClosePopUp> FeedPopup;
    Ref<PetFeedButton> normalFoodButton, premiumFoodButton;
};
