/*
 * Fills the plan's lists of stands, bases and expansions with cards and carries out what the
 * player picks. Refresh reads everything again from the managers, so a change is made there first
 * and shown afterwards. Whatever is bought goes through Ask, whose callback makes the change and
 * then refreshes; wages are paid without that question. selectedStand links the parts: the cards
 * set it, the details show it, and upgrades and wages apply to it.
 */
#include "game/canteen/UIBlueprintScript.h"

#include "engine/scene/Describe.h"
#include "engine/scene/Preparing.h"
#include "engine/ui/pieces/Tabs.h"
#include "game/canteen/StandManager.h"
#include "game/canteen/StandScript.h"
#include "game/canteen/UIBlueprintStandInfo.h"
#include "game/core/Deed.h"
#include "game/core/SwitchObjects.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/items/Purchase.h"
#include "game/extensions/BrellineBaseItemData.h"
#include "game/extensions/BrellineBaseSystem.h"
#include "game/extensions/BrellineExpandSceneInstance.h"
#include "game/quests/QuestManager.h"
#include "game/save/SavedAsOne.h"
#include "game/services/ads/VantrellAdsManager.h"
#include "game/ui/localisation/CurrencyFormat.h"
#include "game/ui/notify/PopupTextManager.h"

#include <algorithm>

DESCRIBE(UIBlueprintScript)
{
    FIELDS(tabs, pages, modelCamera, standCard, buildingCard, standListParent, baseParent, expandParent, standInfo,
           adBtn, adQuest);
    OPERATION(SwitchTab);
    OPERATION(UpgradeStand);
    OPERATION(PayEmployee);
    OPERATION(AdsGaji);
}

static std::string PriceOf(const ItemPrice& price)
{
    return CurrencyFormat::FormatCurrency(price.GetBuyPrice(), price.moneyType, /*abbreviate*/ false);
}

// A stand that is still locked does not count, even if its staff are unlocked.
static bool WaitsForWages(const StandScript& stand)
{
    return stand.isStaffUnlocked && stand.IsUnlocked() && stand.staffRemainingDur <= 0;
}

/// The first one that she can do something with: in the lessons there is only one.
static Ref<StandScript> FindForSale()
{
    const auto& stands = StandManager::Instance()->standsList;
    const auto isForSale = [](const Ref<StandScript>& stand)
    { return UIBlueprintStandInfo::GetObstacle(*stand).empty(); };
    const auto found = std::ranges::find_if(stands, isForSale);
    // If nothing is for sale the first stand is taken, so that there is a selection in any case.
    // The list must not be empty.
    return found != stands.end() ? *found : stands.front();
}

/// Beside the game, for soon one of them may be looked at or bought.
static void PrepareNextTiers()
{
    for (const Ref<StandScript>& stand : StandManager::Instance()->standsList)
        if (stand->HasNextTier())
            Prepare(*stand->GetModel(stand->currTier + 1));
}

void UIBlueprintScript::OnEnabled()
{
    PrepareNextTiers();
    const auto& stands = StandManager::Instance()->standsList;
    // A stand whose staff wait for their wages goes before the last choice. Otherwise that choice
    // is kept from one opening of the screen to the next, except in the tutorial, where it is
    // looked for anew.
    const auto unpaid = std::ranges::find_if(stands, WaitsForWages, &Ref<StandScript>::operator*);
    if (unpaid != stands.end())
        selectedStand = *unpaid;
    else if (!selectedStand || QuestManager::Instance()->isInTutorial)
        selectedStand = FindForSale();
    modelCamera->SetActive(true);
    tabs->Choose(0);
    // Only after the choice above, since Refresh dereferences selectedStand.
    Refresh();
}

void UIBlueprintScript::OnDisabled() { modelCamera->SetActive(false); }

void UIBlueprintScript::SwitchTab(int tab)
{
    // All pages are hidden before one is shown, so it does not matter which was open. The tab
    // number is the index into pages, and both must keep the same order.
    SwitchObjects(pages, false);
    pages[tab]->SetActive(true);
    if (baseParent->IsActive())  // soon one may be chosen
        BrellineBaseSystem::Instance()->PrepareBases();
}

void UIBlueprintScript::Refresh()
{
    RefreshStands();
    RefreshBases();
    RefreshExpands();
    standInfo->ShowStandInfo(*selectedStand);
    // Both are needed: a film that is ready, and the quest whose reward has been claimed.
    adBtn->SetActive(VantrellAdsManager::Instance()->IsRewardedAdvertisementReady()
                     && QuestManager::Instance()->IsCompletedQuestClaimed(adQuest));
}

void UIBlueprintScript::RefreshStands()
{
    const auto& stands = StandManager::Instance()->standsList;
    // An open stand shows its level, counted from one, so currTier 0 reads as level 1, with a
    // sleeping sign before it if wages are due. A locked one shows its price if it can be opened
    // now, or else a lock.
    const auto getState = [](const StandScript& stand)
    {
        if (stand.IsUnlocked())
            return (WaitsForWages(stand) ? "💤" : "") + ("<text=plan-level> " + std::to_string(stand.currTier + 1));
        const bool isForSale = UIBlueprintStandInfo::GetObstacle(stand).empty();
        return isForSale ? CurrencyFormat::FormatNumber(stand.GetNextTier().upgradePrice.GetBuyPrice()) : "🔒";
    };
    const auto show = [&](int index, UIBlueprintCard& card)
    {
        const Ref<StandScript> stand = stands[index];
        // The stand is copied into the callback, which runs on a click, long after this card has
        // been filled.
        const auto select = [this, stand]
        {
            selectedStand = stand;
            Refresh();
        };
        card.SetInfo({.picture = stand->data->foodPicture,
                      .nameID = stand->data->standID,
                      .state = getState(*stand),
                      .isChosen = stand == selectedStand,
                      .onClick = {this, select}});
        card.isFirstFocus = card.isChosen;
    };
    standCards.Prewarm(static_cast<int>(stands.size()), *standCard, standListParent.Get(), show);
}

void UIBlueprintScript::RefreshBases()
{
    const BrellineBaseSystem& system = *BrellineBaseSystem::Instance();
    const auto show = [&](int index, UIBlueprintCard& card)
    {
        const BrellineBaseItemData& base = *system.baseList[index];
        const bool isEquipped = base.itemID == system.currEquippedBaseID;
        const std::string owned = isEquipped ? "<text=plan-in-use>" : "<text=plan-owned>";
        // The price gives way to a word once the base is owned, and to another while it is in use.
        // The callback holds a reference to the base, which must therefore live as long as the
        // card can be clicked.
        card.SetInfo({.picture = base.itemSprite,
                      .nameID = base.itemNameID,
                      .state = system.IsUnlocked(base) ? owned : PriceOf(base.itemPrice),
                      .isChosen = isEquipped,
                      .onClick = {this, [this, &base] { ChooseBase(base); }}});
    };
    baseCards.Prewarm(static_cast<int>(system.baseList.size()), *buildingCard, baseParent.Get(), show);
}

void UIBlueprintScript::RefreshExpands()
{
    const BrellineExpandSceneInstance& canteen = *BrellineExpandSceneInstance::Instance();
    const auto show = [&](int index, UIBlueprintCard& card)
    {
        const BrellineExpandClass& expand = canteen.expandTiers[index];
        const bool isUnlocked = canteen.IsUnlocked(expand);
        // Unlike bases, of which one is in use, expansions add up, so each one that is owned is
        // marked as chosen. The callback refers to the element in expandTiers, so that list must
        // not move its elements while the cards are in use.
        card.SetInfo({.picture = expand.picture,
                      .nameID = expand.nameStringID,
                      .state = isUnlocked ? "<text=plan-owned>" : PriceOf(expand.price),
                      .isChosen = isUnlocked,
                      .onClick = {this, [this, &expand] { ChooseExpand(expand); }}});
    };
    expandCards.Prewarm(static_cast<int>(canteen.expandTiers.size()), *buildingCard, expandParent.Get(), show);
}

/// Nothing is bought without a question.
void UIBlueprintScript::Ask(const std::string& nameID, const ItemPrice& price, const std::function<void()>& buy)
{
    // buy is copied, since the answer to the question may come after Ask has returned. The refresh
    // follows it, so that the cards show the new state.
    const auto buyAndShow = [this, buy]
    {
        buy();
        Refresh();
    };
    Purchase::Buy({.price = price, .isForGood = true, .titleID = nameID}, {this, buyAndShow});
}

void UIBlueprintScript::UpgradeStand()
{
    // The same test decides whether the button can be pressed, so what it says and what happens
    // here agree.
    if (!UIBlueprintStandInfo::GetObstacle(*selectedStand).empty())
        return;
    // The tier is fixed when the question is asked. At currTier 1 it is 2; if the stand has
    // reached 2 before the answer comes, BuyTier expects 3 and leaves everything as it is.
    const auto buy = [this, tier = selectedStand->currTier + 1] { BuyTier(tier); };
    Ask(selectedStand->data->standID, selectedStand->GetNextTier().upgradePrice, buy);
}

/// The one that she was asked about, and only once.
void UIBlueprintScript::BuyTier(int tier)
{
    if (selectedStand->currTier + 1 != tier)
        return;
    // Taken before the change, for afterwards GetNextTier would mean the tier after the one that
    // is bought.
    const ItemPrice& price = selectedStand->GetNextTier().upgradePrice;
    const SavedAsOne changes;  // nobody can open a stand twice, though a quest may ask for it
    // Also asked beforehand, since UnlockStand changes the answer and the deed below still needs
    // it.
    const bool isNew = !selectedStand->IsUnlocked();
    if (isNew)
        selectedStand->UnlockStand();
    else
        selectedStand->UpgradeStandTier();
    Purchase::Pay(price);
    // Raised last, so that whoever listens finds the stand changed and paid for.
    Deeds::done.Raise(isNew ? Deed::Unlock : Deed::Upgrade, selectedStand->data->standID);
}

void UIBlueprintScript::PayEmployee()
{
    if (!selectedStand->isStaffUnlocked)
        return;
    if (QuestManager::Instance()->isInTutorial)  // she needs her money to go on there
        return PopupTextManager::Instance()->Refuse("finish-tutorial-first");
    // Only a full time is refused; with any less, a whole wage can be paid.
    if (selectedStand->staffRemainingDur >= StandScript::STAFF_MAXIMUM_DURATION)
        return PopupTextManager::Instance()->Refuse("blueprint-gaji-full");
    const ItemPrice wage{.buyPriceProtected = selectedStand->data->staffPayPrice};
    // Wages skip the question of Ask, so the money is checked here, before any time is added.
    if (!Purchase::CanPay(wage))
        return;
    selectedStand->AddStaffDuration(UIBlueprintStandInfo::WageDuration);
    Purchase::Pay(wage);
    Refresh();
}

void UIBlueprintScript::AdsGaji()
{
    const auto showWages = [this]
    {
        AudioManager::Instance()->PlaySFX("buy-item");
        Refresh();
    };
    // The sound and the refresh wait for the callback, for until then the cards could still show
    // the old times.
    StandManager::Instance()->GajiAllStaff({this, showWages});
}

void UIBlueprintScript::ChooseBase(const BrellineBaseItemData& base)
{
    BrellineBaseSystem* const system = BrellineBaseSystem::Instance();
    // The first click on a base that is not owned leads to the question; once it is unlocked, a
    // click equips it.
    if (!system->IsUnlocked(base))
        return Ask(base.itemNameID, base.itemPrice, [system, &base] { system->UnlockBase(base); });
    system->EquipBase(base);
    Refresh();
}

void UIBlueprintScript::ChooseExpand(const BrellineExpandClass& expand)
{
    BrellineExpandSceneInstance* const canteen = BrellineExpandSceneInstance::Instance();
    // A click on a part that is already owned does nothing.
    if (!canteen->IsUnlocked(expand))
        Ask(expand.nameStringID, expand.price, [canteen, &expand] { canteen->UnlockExpand(expand); });
}
