/*
 * Runs the toy shop's screen: cards to choose a stand, its details with a model, and a button to
 * unlock or upgrade it. All three parts follow selectedStand, and Refresh redraws them on opening,
 * after a choice and after a purchase. UpgradeStand puts the question through Purchase, and
 * BuyTier acts on the answer. GetObstacle decides both whether the button can be pressed and
 * whether the question is asked.
 */
#include "game/extensions/toyshop/UIToyShopScript.h"

#include "engine/scene/Describe.h"
#include "engine/ui/pieces/Button.h"
#include "engine/ui/pieces/Label.h"
#include "game/canteen/UIBlueprintPreview.h"
#include "game/core/GameManager.h"
#include "game/core/PopularityRankManager.h"
#include "game/core/items/Purchase.h"
#include "game/extensions/toyshop/ToyShopDataManager.h"
#include "game/extensions/toyshop/ToyShopSceneInstance.h"
#include "game/ui/localisation/CurrencyFormat.h"

DESCRIBE(UIToyShopScript)
{
    FIELDS(blueprintCardTemplate, standListParent, modelCamera, preview, nameInfo, levelInfo, profit, lockedParent,
           unlockedParent, upgradeButton);
    OPERATION(UpgradeStand);
}

// There must be at least one stand. The choice then outlasts closing the screen, since OnEnabled
// does not reset it.
void UIToyShopScript::OnCreated() { selectedStand = ToyShopDataManager::Instance()->standDataList.front().id; }

void UIToyShopScript::OnEnabled()
{
    modelCamera->SetActive(true);
    Refresh();
}

void UIToyShopScript::OnDisabled() { modelCamera->SetActive(false); }

void UIToyShopScript::Refresh()
{
    RefreshCards();
    ShowStandInfo();
    ShowOffer();
}

void UIToyShopScript::RefreshCards()
{
    // Hidden stands are left out beforehand, so that the index given to show counts only visible
    // cards.
    std::vector<const ToyShopStandData*> stands;
    for (const ToyShopStandData& stand : ToyShopDataManager::Instance()->standDataList)
        if (!stand.hideInBlueprintUI)
            stands.push_back(&stand);
    const auto show = [&](int index, UIToyShopBlueprintCard& card)
    {
        const ToyStandId id = stands[index]->id;
        // The click comes long after this method has returned, so the id is copied rather than
        // read from the local list.
        const auto select = [this, id]
        {
            selectedStand = id;
            Refresh();
        };
        card.SetInfo(*stands[index], id == selectedStand, {this, select});
    };
    cards.Prewarm(static_cast<int>(stands.size()), *blueprintCardTemplate, standListParent.Get(), show);
}

void UIToyShopScript::ShowStandInfo()
{
    const ToyShopStandData& stand = ToyShopDataManager::Instance()->GetStand(selectedStand);
    nameInfo->text = "<text=" + stand.nameStringID + ">";
    lockedParent->SetActive(!stand.IsUnlocked());
    unlockedParent->SetActive(stand.IsUnlocked());
    // A locked stand has tier -1, which must not reach the indexing below.
    if (!stand.IsUnlocked())
        return;
    const int tier = stand.GetCurrTier();
    levelInfo->text = "<text=plan-level> " + std::to_string(tier + 1);
    profit->text = CurrencyFormat::FormatNumber(stand.GetTicketsPerSecond());
    // A stand without a place in the scene still gets its texts, but no model. One that has a
    // place needs an entry for this tier with at least one object in it.
    if (const ToyShopSceneReference* const shown = ToyShopSceneInstance::Instance()->GetToyShopModelData(stand.id))
        preview->ShowStandModel(NameOfValue(stand.id) + std::to_string(tier),
                                *shown->tiers[tier].objectsToActivate.front(),
                                {.scale = shown->modelScaleOnBlueprint,
                                 .position = shown->modelPositionOnBlueprint,
                                 .angle = shown->modelDefaultRotationOnBlueprint});
}

// Needs a stand that has a next tier; GetObstacle rules out the others before the price is asked
// for.
static std::string PriceOf(const ToyShopStandData& stand)
{
    const ItemPrice& price = stand.GetNextTier()->unlockPrice;
    return GameManager::Instance()->GetPriceTag(price.moneyType, price.GetBuyPrice());
}

/// Why the stand can be neither unwrapped nor made better now, as a text for the player. Empty if it can.
static std::string GetObstacle(const ToyShopStandData& stand)
{
    constexpr int comingSoon = -1;
    // This test has to stay first, because the level text further down includes the price of the
    // next tier.
    if (!stand.GetNextTier())
        return "<text=plan-best>";
    if (!stand.IsUnlocked() && stand.minLvlToUnlock == comingSoon)
        return "<text=plan-coming-soon>";
    if (!PopularityRankManager::Instance()->IsRequiredLevelMet(stand.minLvlToUnlock))
        return "🔒 <text=plan-needs-level> " + std::to_string(stand.minLvlToUnlock) + "  " + PriceOf(stand);
    return "";
}

void UIToyShopScript::ShowOffer()
{
    const ToyShopStandData& stand = ToyShopDataManager::Instance()->GetStand(selectedStand);
    const std::string obstacle = GetObstacle(stand);
    upgradeButton->isInteractive = obstacle.empty();
    upgradeButton->text = obstacle;
    if (obstacle.empty())
        upgradeButton->text = (stand.IsUnlocked() ? "<text=plan-upgrade>  " : "<text=toys-unlock>  ") + PriceOf(stand);
}

void UIToyShopScript::UpgradeStand()
{
    const ToyShopStandData& stand = ToyShopDataManager::Instance()->GetStand(selectedStand);
    // Asking again here also makes sure that GetNextTier is not null below.
    if (!GetObstacle(stand).empty())
        return;
    // The tier is fixed when the question is put, so that BuyTier can tell whether the answer
    // still fits.
    const auto buy = [this, tier = stand.GetCurrTier() + 1] { BuyTier(tier); };
    Purchase::Buy({.price = stand.GetNextTier()->unlockPrice,
                   .isForGood = true,
                   .titleID = stand.nameStringID,
                   .contentID = "toys-question"},
                  {this, buy});
}

/// The one that she was asked about, and only once.
void UIToyShopScript::BuyTier(int tier)
{
    ToyShopDataManager* const shop = ToyShopDataManager::Instance();
    const ToyShopStandData& stand = shop->GetStand(selectedStand);
    // Example: the question was about tier 2 while the stand was at 1. A second answer finds it at
    // 2, expects 3 and does nothing, so nothing is paid twice.
    if (stand.GetCurrTier() + 1 != tier)
        return;
    // The price must be fetched before the upgrade; afterwards GetNextTier would give the tier
    // beyond, or null.
    const ItemPrice& price = stand.GetNextTier()->unlockPrice;
    shop->UpgradeStand(stand.id);
    Purchase::Pay(price);
    Refresh();
}
