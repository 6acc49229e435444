/*
 * Runs the pet screen around one selection: either a pet, a house or nothing. A new selection goes
 * through Refresh, which sets up the entries and the info panel again; the equip buttons change
 * the record through PetManager and then refresh too. Feeding takes another path: the pet's points
 * change at once, and OnFrame lets shownGrowth catch up while it redraws the care panel. When the
 * screen closes, PetManager brings the scene in line with the choice.
 */
#include "game/pets/ui/PetUISystem.h"

#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "engine/ui/pieces/Bar.h"
#include "engine/ui/pieces/Tabs.h"
#include "game/core/CooldownManager.h"
#include "game/pets/PetData.h"
#include "game/pets/PetDataManager.h"
#include "game/pets/PetHouseData.h"
#include "game/pets/PetManager.h"
#include "game/pets/ui/PetFeedButton.h"
#include "game/pets/ui/PetPreview.h"
#include "game/save/SavedRecords.h"
#include "game/ui/localisation/LanguageText.h"
#include "game/ui/screens/OpenClosePopUp.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>

/// Its tier, and how near it is to the next one.
static float GetGrowth(const PetData& pet)
{
    const PetSaveData& record = pet.GetSaveData();
    const int needed = pet.GetCurrTier().evolvePoint;
    // Tier 2 with 30 of 120 points gives 2.25. A fully grown pet counts as its bare tier, without
    // the division, so its growth ends on a whole number.
    return record.petCurrentTier + (pet.IsFullyGrown() ? 0.0f : static_cast<float>(record.petCurrentPoint) / needed);
}

DESCRIBE(PetUISystem)
{
    FIELDS(tabs, itemEntry, entryRoot, modelCamera, preview, InfoPanel, nobodyChosen, itemName, itemDescription,
           chooseButton, disableButton, equipHouseButton, care, tierText, feedTimeText, obstacleTexts, progressValue,
           progressBar, feedButton, FeedPopup, normalFoodButton, premiumFoodButton);
    OPERATION(SwitchTab);
    OPERATION(ChoosePet);
    OPERATION(DisablePet);
    OPERATION(EquipHouse);
    OPERATION(FeedPet);
    OPERATION(NormalFood);
    OPERATION(PremiumFood);
}

void PetUISystem::OnEnabled()
{
    modelCamera->SetActive(true);
    // The tab has to be chosen before the selection is cleared, because Refresh asks the tabs
    // which list to show.
    tabs->Choose(0);
    SelectPet(nullptr);
}

void PetUISystem::OnDisabled()
{
    modelCamera->SetActive(false);
    if (!AwaitsDestruction())  // else the game ends, and nobody moves in any more
        PetManager::Instance()->OnUIClosed();
}

// The index is not needed, as Refresh reads the chosen tab itself. SelectPet with null clears the
// house as well, so nothing from the former tab stays selected.
void PetUISystem::SwitchTab(int) { SelectPet(nullptr); }

void PetUISystem::SelectPet(const PetData* pet)
{
    selectedPet = pet;
    selectedHouse = nullptr;
    if (pet)
    {
        preview->ShowPet(*pet);
        // Starts at the real growth, so a newly selected pet shows its bar at once and no growth
        // effect plays for tiers it already had.
        shownGrowth = GetGrowth(*pet);
    }
    Refresh();
}

void PetUISystem::SelectPetHouse(const PetHouseData* house)
{
    selectedPet = nullptr;
    selectedHouse = house;
    if (house)
        preview->ShowHouse(*house);
    Refresh();
}

void PetUISystem::Refresh()
{
    if (tabs->GetChosen() == 0)
        ShowEntries(PetDataManager::Instance()->SortPet(), selectedPet, PetManager::Instance()->GetEquippedPet(),
                    &PetUISystem::SelectPet);
    else
        ShowEntries(PetDataManager::Instance()->SortPetHouse(), selectedHouse,
                    PetManager::Instance()->GetEquippedPetHouse(), &PetUISystem::SelectPetHouse);
    SetupInfoPanel();
}

template <class Data>
void PetUISystem::ShowEntries(const std::vector<const Data*>& all, const Data* selected, const Data* equipped,
                              void (PetUISystem::*select)(const Data*))
{
    const auto show = [&](int index, PetItemEntry& entry)
    {
        const Data* const item = all[index];
        const Data* const next = item == selected ? nullptr : item;  // once more: nobody
        // The click comes after this call has ended, so it copies select and next instead of
        // referring to them. As next is fixed here, the entries must be set up again after each
        // selection, which Refresh does.
        entry.SetupEntry(*item, {.isOwned = item->IsOwned(),
                                 .isEquipped = item == equipped,
                                 .isSelected = item == selected,
                                 .onClick = {this, [this, select, next] { (this->*select)(next); }}});
    };
    entries.Prewarm(static_cast<int>(all.size()), *itemEntry, entryRoot.Get(), show);
}

void PetUISystem::SetupInfoPanel()
{
    // The cast gives both branches a common type. If no pet is selected the house is taken, so
    // item is null only if neither is.
    const ItemData* const item = selectedPet ? static_cast<const ItemData*>(selectedPet) : selectedHouse;
    InfoPanel->SetActive(item);
    nobodyChosen->SetActive(!item);
    if (!item)
        return;

    const bool isOwnPet = selectedPet && selectedPet->IsOwned();
    const bool isOwnHouse = selectedHouse && selectedHouse->IsOwned();
    if (isOwnPet || isOwnHouse)
    {
        itemName->SetStringIDText(item->itemNameID);
        itemDescription->SetStringIDText(item->itemDescriptionID);
    }
    else
    {
        itemName->SetText("???");
        // The riddle's text id is derived from the item's: an item "fox" would use "fox-riddle".
        itemDescription->SetStringIDText(item->itemID + "-riddle");
    }

    const PetManager& manager = *PetManager::Instance();
    const bool isEquipped = selectedPet && selectedPet == manager.GetEquippedPet();
    // Both conditions need an owned pet and differ only in isEquipped, so at most one of these two
    // buttons is shown.
    chooseButton->object->SetActive(isOwnPet && !isEquipped);
    disableButton->object->SetActive(isOwnPet && isEquipped);
    equipHouseButton->object->SetActive(isOwnHouse);
    // The equipped house keeps its button, but it cannot be pressed. For a pet the result does not
    // matter, since the line above hides the button.
    equipHouseButton->isInteractive = selectedHouse != manager.GetEquippedPetHouse();
    care->SetActive(isOwnPet);
    // RefreshCare uses selectedPet without a check, so it must not run for a house or a locked
    // pet.
    if (isOwnPet)
        RefreshCare();
}

// Needs a selected pet. SetupInfoPanel shows the button for this only while an owned pet is
// selected that is not equipped.
void PetUISystem::ChoosePet()
{
    PetManager::Instance()->EquipPet(*selectedPet);
    Refresh();
}

void PetUISystem::DisablePet()
{
    PetManager::Instance()->UnequipPet();
    Refresh();
}

void PetUISystem::EquipHouse()
{
    PetManager::Instance()->EquipPetHouse(*selectedHouse);
    Refresh();
}

void PetUISystem::FeedPet()
{
    // Both buttons are filled on each opening, because the bag and the purse may have changed
    // since the last one.
    normalFoodButton->ShowFood(PetManager::Instance()->normalFood);
    premiumFoodButton->ShowFood(PetManager::Instance()->premiumFood);
    FeedPopup->OpenMenu();
}

void PetUISystem::NormalFood() { Feed(PetManager::Instance()->normalFood); }
void PetUISystem::PremiumFood() { Feed(PetManager::Instance()->premiumFood); }

void PetUISystem::Feed(const PetFood& food)
{
    FeedPopup->CloseMenu();
    PetManager::Instance()->FeedPet(food, *selectedPet);
    preview->ShowMeal();
}

void PetUISystem::OnFrame()
{
    // The care panel is active only for an owned pet, so this also guards the uses of selectedPet
    // below.
    if (!care->IsActive())
        return;
    constexpr float speed = 0.6f;  // tiers a second
    const int tier = static_cast<int>(shownGrowth);
    // Growing from 2.25 to 2.75 takes about 0.83 seconds at this speed. The minimum stops it
    // exactly at the real value, whatever the length of the frame.
    shownGrowth = std::min(shownGrowth + speed * Time::RealDelta(), GetGrowth(*selectedPet));
    // Compares the whole tiers before and after the step, so the effect plays when the bar on
    // screen fills up, not already when the food is given.
    if (static_cast<int>(shownGrowth) > tier)
        preview->ShowGrowth();
    RefreshCare();
}

// Runs on each frame while the care panel is shown, so the feed button wakes up by itself once the
// cooldown is over.
void PetUISystem::RefreshCare()
{
    RefreshTierAndProgress();
    RefreshFeedTime();
    feedButton->isInteractive = PetManager::Instance()->CanFeedPet(*selectedPet);
}

static void ShowTier(LanguageText& text, int tier)
{
    text.SetStringIDText("pet-tier", {{"{tier}", std::to_string(tier)}});
}

void PetUISystem::RefreshTierAndProgress()
{
    const int tier = static_cast<int>(shownGrowth);
    ShowTier(*tierText, tier);
    for (const PetObstacleDetection& obstacle : selectedPet->allowedObstacle)
    {
        // The obstacle's type is the index, so the texts must stand in the order of the enum and
        // reach as far as the highest type that a pet uses.
        LanguageText& text = *obstacleTexts[static_cast<int>(obstacle.type)];
        if (obstacle.tier <= tier)
            text.SetText("✅");
        else
            ShowTier(text, obstacle.tier);
    }
    // The last tier has no next one to progress to, so it returns before any points are looked up.
    if (tier == selectedPet->GetMaxTier())
    {
        progressBar->share = 1;
        progressValue->text = "<text=pet_ui_progress_max_info>";
        return;
    }
    // Tiers count from 1 but TierData from 0, so tier 2 reads TierData[1]. It goes by the shown
    // tier, because the real one may be ahead while the bar is still filling.
    const int needed = selectedPet->TierData[tier - 1].evolvePoint;
    progressBar->share = shownGrowth - static_cast<float>(tier);
    // The points are worked back from the bar, so number and bar move together: a growth of 2.25
    // with 120 needed gives a share of 0.25 and "30/120".
    progressValue->text = fmt::format("{}/{}", std::lround(progressBar->share * needed), needed);
}

void PetUISystem::RefreshFeedTime()
{
    const float seconds = CooldownManager::Instance()->GetRemainingCooldown(selectedPet->itemID);
    feedTimeText->object->SetActive(seconds > 0 && !selectedPet->IsFullyGrown());
    // Minutes are rounded down, so 150 seconds show 2, and the maximum keeps the last minute from
    // showing 0.
    const int minutes = std::max(1, static_cast<int>(seconds / 60));
    feedTimeText->SetStringIDText("pets-hungry", {{"{value}", std::to_string(minutes)}});
}
