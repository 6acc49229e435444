/*
 * Turns the state of one stand into the texts, bars and button of its panel, and decides whether
 * its next tier can be had. Nothing here listens for changes, so ShowStandInfo has to be called
 * again after each. GetObstacle needs no panel: the lists and the purchase ask it too, so that all
 * of them follow one rule. A locked stand is shown with the figures of the tier that it would open
 * with.
 */
#include "game/canteen/UIBlueprintStandInfo.h"

#include "engine/scene/Describe.h"
#include "engine/ui/pieces/Bar.h"
#include "engine/ui/pieces/Button.h"
#include "engine/ui/pieces/Image.h"
#include "game/canteen/StandScript.h"
#include "game/canteen/StandStaffScript.h"
#include "game/canteen/UIBlueprintPreview.h"
#include "game/core/EarningsFactors.h"
#include "game/core/PopularityRankManager.h"
#include "game/npcs/NPCIconData.h"
#include "game/quests/QuestManager.h"
#include "game/ui/localisation/CurrencyFormat.h"
#include "game/ui/localisation/LanguageText.h"

#include <algorithm>
#include <fmt/format.h>

DESCRIBE(UIBlueprintStandInfo)
{
    FIELDS(preview, nameInfo, levelInfo, duration, profit, stockInfo, stockCurrent, stockSlider, employeeInfo,
           employeeBlocker, employeeIcon, employeeName, employeeCurrent, employeeSlider, payEmployeePrice,
           upgradeButton);
}

std::string UIBlueprintStandInfo::GetObstacle(const StandScript& stand)
{
    constexpr int comingSoon = -1;
    // The first reason that applies is the one shown. This one leads, since the level below is
    // asked of the next tier, which must exist.
    if (!stand.HasNextTier())
        return "<text=plan-best>";
    // Only upgrades are barred in the tutorial; a locked stand can still be opened.
    if (stand.IsUnlocked() && QuestManager::Instance()->isInTutorial)  // the money is meant for another one
        return "<text=finish-tutorial-first>";
    // Here minLevel is a mark and not a level, so it is tested before the player could be told of
    // a level to reach.
    if (!stand.IsUnlocked() && stand.data->minLevel == comingSoon)
        return "<text=plan-coming-soon>";
    const int level = stand.data->GetLevelFor(stand.GetNextTier());
    if (!PopularityRankManager::Instance()->IsRequiredLevelMet(level))
        return "<text=plan-needs-level> " + std::to_string(level);
    // Money does not open a stand with unlimited stock, but once it is open it can be upgraded
    // like the others. The level is tested first, so the quest is named only when that is high
    // enough.
    if (!stand.IsUnlocked() && stand.data->isUnlimitedStock)
        return "<text=plan-needs-quest>";
    return "";
}

void UIBlueprintStandInfo::ShowStandInfo(const StandScript& stand)
{
    // A currTier of -1 becomes 0, which keeps the index of the model valid.
    const int shownTier = std::max(stand.currTier, 0);  // of one that is locked, what it will be
    // The preview keeps its models by name, so the tier is part of it; without that, an upgraded
    // stand would still show its old model.
    preview->ShowStandModel(stand.data->standID + std::to_string(shownTier), *stand.GetModel(shownTier),
                            {.scale = stand.modelScaleOnBlueprint, .position = stand.modelPositionOnBlueprint});
    nameInfo->text = "<text=" + stand.data->standID + ">";
    levelInfo->text =
        stand.IsUnlocked() ? "<text=plan-level> " + std::to_string(stand.currTier + 1) : "<text=plan-locked>";
    ShowTier(stand);
    ShowStaff(stand);
    ShowOffer(stand);
}

/// Of one that is locked, what it will be like.
void UIBlueprintStandInfo::ShowTier(const StandScript& stand)
{
    // GetTier is asked only of an open stand; a locked one has just its next tier to show.
    const StandTier& tier = stand.IsUnlocked() ? stand.GetTier() : stand.GetNextTier();
    if (tier.interactDur > 0)
        duration->SetStringIDText("blueprint-duration", {}, CurrencyFormat::FormatDecimal(tier.interactDur) + ' ');
    else
        duration->SetStringIDText("blueprint-duration-instant");
    profit->text = CurrencyFormat::FormatCurrency(tier.price * EarningsFactors, CurrencyType::Lp, /*abbreviate*/ false);

    stockInfo->SetActive(!stand.data->isUnlimitedStock);
    // There can be more in stock than the tier holds, and then the number turns red: 12 of 10 is
    // such a case, with a share of 1.2.
    const char* const color = stand.stockAmount > tier.maxStocks ? "<#FF393A>" : "";
    stockCurrent->text = fmt::format("{}{}<#8C6F6A> / {}", color, stand.stockAmount, tier.maxStocks);
    // At least 1 below the line, so that a tier without stock does not divide by zero.
    stockSlider->share = static_cast<float>(stand.stockAmount) / static_cast<float>(std::max(tier.maxStocks, 1));
}

void UIBlueprintStandInfo::ShowStaff(const StandScript& stand)
{
    // The staff are looked at only when unlocked. If they have no NPCData, the blocker is shown as
    // well.
    const NPCIconData* const employee = stand.isStaffUnlocked ? stand.staff->NPCData : nullptr;
    employeeInfo->SetActive(employee);
    employeeBlocker->SetActive(!employee);
    if (!employee)
        return;
    employeeIcon->picture = employee->iconNPC;
    employeeName->text = "<text=" + employee->nameStringID + ">";
    employeeCurrent->text = CurrencyFormat::FormatMinutes(stand.staffRemainingDur) + "<#8C6F6A> / "
                            + CurrencyFormat::FormatMinutes(StandScript::STAFF_MAXIMUM_DURATION);
    employeeSlider->share = stand.staffRemainingDur / StandScript::STAFF_MAXIMUM_DURATION;
    // The text counts in minutes: 300 seconds of WageDuration are 5.
    payEmployeePrice->SetStringIDText("blueprint-wage",
                                      {{"{price}", CurrencyFormat::FormatNumber(stand.data->staffPayPrice)},
                                       {"{dur}", fmt::format("{}", WageDuration / 60)}});
}

void UIBlueprintStandInfo::ShowOffer(const StandScript& stand)
{
    const std::string obstacle = GetObstacle(stand);
    upgradeButton->isInteractive = obstacle.empty();
    upgradeButton->text = obstacle;
    // Without this, the price of a next tier would be asked for even where there is none.
    if (!obstacle.empty())
        return;
    const ItemPrice& price = stand.GetNextTier().upgradePrice;
    upgradeButton->text = (stand.IsUnlocked() ? "<text=plan-upgrade>  " : "<text=plan-unlock>  ")
                          + CurrencyFormat::FormatCurrency(price.GetBuyPrice(), price.moneyType, /*abbreviate*/ false);
}
