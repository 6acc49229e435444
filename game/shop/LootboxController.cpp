/*
 * Takes the player from an offer to prizes in hand. TryBuy checks the tutorial and the room in the
 * bag and asks for consent, while TrySpin checks only the room; both end in PerformSpins. That
 * settles money, prizes and achievements at once, and ShowPrizes then merely plays the result on
 * the reel and the ClaimPanel. SetUpCase must come first, since the other steps read caseConfig.
 */
#include "game/shop/LootboxController.h"

#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "engine/ui/pieces/Button.h"
#include "game/core/GameManager.h"
#include "game/core/SwitchObjects.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/items/Purchase.h"
#include "game/inventory/InventoryManager.h"
#include "game/quests/QuestManager.h"
#include "game/save/SavedAsOne.h"
#include "game/services/achievements/AchievementManager.h"
#include "game/shop/CaseConfig.h"
#include "game/shop/CaseOpeningVisualController.h"
#include "game/shop/ClaimPanel.h"
#include "game/shop/LootboxPrize.h"
#include "game/ui/localisation/CurrencyFormat.h"
#include "game/ui/localisation/LanguageLibraryManager.h"
#include "game/ui/notify/PopupTextManager.h"
#include "game/ui/screens/OpenClosePopUp.h"

DESCRIBE(LootboxController)
{
    FIELDS(visualController, claimPanel, screen, shownWhileIdle, shownWhileSpinning, buyOne, buyTen, caseName, tipsText,
           delayShowWinDuration, achievements);
    OPERATION(TryBuy);
}

void LootboxController::OnEnabled() { SetSpinning(false); }

void LootboxController::SetUpCase(const CaseConfig& config)
{
    caseConfig = &config;
    visualController->PopulateTheCaseWithNewItems(config);
    caseName->SetStringIDText(config.caseNameID);
    ShowOffer();
}

ItemPrice LootboxController::GetPrice(int count) const
{
    // A copy, so that multiplying it leaves the price in the config alone.
    ItemPrice price = caseConfig->price;
    price.buyPriceProtected *= static_cast<float>(count);
    return price;
}

void LootboxController::ShowOffer()
{
    const GameManager& purse = *GameManager::Instance();
    const CurrencyType currency = caseConfig->price.moneyType;
    buyOne->text = "<text=boxes-open-1>  " + purse.GetPriceTag(currency, GetPrice(1).GetBuyPrice());
    buyTen->text = "<text=boxes-open-10>  " + purse.GetPriceTag(currency, GetPrice(10).GetBuyPrice());

    // Measured against a single box: with a price of 500 and 320 in the purse, the tip asks for
    // 180 more.
    const float missing = GetPrice(1).GetBuyPrice() - purse.GetCurrency(currency);
    if (missing > 0)
        tipsText->SetStringIDText("boxes-earn-" + NameOfValue(currency),
                                  {{"{value}", CurrencyFormat::FormatNumber(missing)}});
    else
        tipsText->SetStringIDText("lootbox_tips_desc", {{"{value}", "1"}});
}

bool LootboxController::HaveRoom(const CaseConfig& config, int count)
{
    // Reckons with the worst draw each time: a box that needs up to 3 places asks for 30 when ten
    // are opened. Boxes without items need 0 and pass even with a full bag.
    const int places = config.GetPlacesNeeded() * count;
    if (places == 0 || !InventoryManager::Instance()->globalBag.CheckInventoryIsFull(places))
        return true;
    PopupTextManager::Instance()->Refuse(count == 1 ? "popup-inventory-full" : "popup-inventory-not-enough");
    return false;
}

void LootboxController::TryBuy(int count)
{
    if (QuestManager::Instance()->isInTutorial)  // she needs her money to go on there
        return PopupTextManager::Instance()->Refuse("finish-tutorial-first");
    // Checked before the question, so that she does not agree to pay for something she cannot
    // carry.
    if (!HaveRoom(*caseConfig, count))
        return;
    const ItemPrice price = GetPrice(count);
    const std::string name = LanguageLibraryManager::GetText(caseConfig->caseNameID);
    // The callback holds its own copy of price, so the sum charged is the one she was shown.
    Purchase::Buy({.price = price,
                   .isForGood = true,
                   .titleID = "boxes-question-title",
                   .contentID = "lootbox-buy",
                   .contentSubText = {{"{itemName}", count == 1 ? name : std::to_string(count) + " × " + name},
                                      {"{itemPrice}", Purchase::WritePrice(price)}},
                   .yesID = "boxes-yes"},
                  {this, [this, count, price] { PerformSpins(count, price); }});
}

// Neither asks nor looks at the tutorial; only the room in the bag can stop it.
void LootboxController::TrySpin()
{
    if (HaveRoom(*caseConfig, 1))
        PerformSpins(1, {});
}

void LootboxController::PerformSpins(int count, const ItemPrice& price)
{
    std::vector<LootboxPrize> prizes;
    {
        // Lives until the end of this block, so payment, prizes and achievement progress belong to
        // one save. Moving any of them out could leave a save with the money gone and no prize, or
        // the reverse.
        const SavedAsOne purchase({.toCloud = price.moneyType == CurrencyType::Crystal});
        GameManager::Instance()->AddCurrency(price.moneyType, -price.GetBuyPrice());
        for (int i = 0; i < count; ++i)
            prizes.push_back(LootboxPrize::Take(caseConfig->PickReward()));
        if (caseConfig->isGetAchievement)
            AchievementManager::Instance()->AddAchievementProgress(achievements, count);
    }
    AudioManager::Instance()->PlaySFX("Buy Lootbox");
    // The prizes are settled by now; the routine takes over the list only to show it.
    StartRoutine(ShowPrizes(std::move(prizes)));
}

// The list is passed by value so that it lives in the routine, across its waits. The reel must
// keep the cards of caseConfig until the end, because PlayCaseOpening looks for each prize among
// them; SetSpinning guards that time.
Routine LootboxController::ShowPrizes(std::vector<LootboxPrize> prizes)
{
    constexpr float furtherSpinDur = 2, secondsToRead = 1;
    SetSpinning(true);
    for (const LootboxPrize& prize : prizes)
    {
        // Compared by address, so equal prizes are not confused. A single prize is both first and
        // last.
        const bool isFirst = &prize == &prizes.front(), isLast = &prize == &prizes.back();
        const float seconds = isFirst ? caseConfig->spinDur : furtherSpinDur;
        visualController->PlayCaseOpening(*prize.reward, seconds);
        if (!isFirst)
        {
            // The next reel already runs while the prize before can still be read for a second.
            co_await RealSeconds(secondsToRead);
            claimPanel->object->GetComponent<OpenClosePopUp>()->CloseMenu();  // with the one before
        }
        // That second is taken off, so the wait ends with the reel: 1 + 1 for a reel of 2. Ten
        // boxes with a spinDur of 4 thus take 4 + 9 × 2 = 22 seconds, plus delayShowWinDuration.
        co_await RealSeconds(isFirst ? seconds : seconds - secondsToRead);
        if (isLast)
            co_await RealSeconds(delayShowWinDuration);
        claimPanel->Setup(prize, caseConfig->model, isLast);
    }
    SetSpinning(false);
    // Builds the reel anew, which also refreshes the owned marks, the prices and the tip.
    SetUpCase(*caseConfig);  // it shows what she has by now
}

void LootboxController::SetSpinning(bool isSpinning)
{
    SwitchObjects(shownWhileIdle, !isSpinning);
    SwitchObjects(shownWhileSpinning, isSpinning);
    screen->isLeaving = isSpinning;  // nothing can be pressed, not even to close it
}
