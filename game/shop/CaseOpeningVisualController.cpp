/*
 * Builds a strip of cards and slides it behind a window until the card of a prize already drawn
 * lies below the pointer. PopulateTheCaseWithNewItems must run before PlayCaseOpening and with the
 * config that the prize comes from. GetPositionOf turns a cell into a strip position, and MoveTo
 * turns a position back into a cell to know when to click.
 */
#include "game/shop/CaseOpeningVisualController.h"

#include "engine/base/Chance.h"
#include "engine/scene/Describe.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Layout.h"
#include "game/core/audio/AudioManager.h"
#include "game/shop/CaseConfig.h"

#include <cmath>
#include <utility>

DESCRIBE(CaseOpeningVisualController)
{
    FIELDS(outerStrip, innerStrip, cellTemplate, startingFillerCount, maxLandingPadding, ease);
}

// Fisher-Yates: each place swaps with itself or a later one, so places already passed stay
// settled.
static void Shuffle(std::vector<const RewardData*>& rewards)
{
    const int count = static_cast<int>(rewards.size());
    for (int i = 0; i < count; ++i)
        std::swap(rewards[i], rewards[Chance::Whole(i, count)]);
}

/// First what comes by as often as it is in the boxes, then everything once.
void CaseOpeningVisualController::PopulateTheCaseWithNewItems(const CaseConfig& config)
{
    std::vector<const RewardData*> rewards = config.GetItemList();
    Shuffle(rewards);
    // Half a window of cards, rounded down, plus two to spare. A window of 900 with a step of 200
    // gives 2 + 2 = 4.
    padCount = static_cast<int>(outerStrip->GetSize().x / 2 / GetCellStep()) + 2;
    // A null stands for a random card, drawn by PickReward when its cell is set up below.
    rewards.insert(rewards.begin(), startingFillerCount + padCount, nullptr);
    rewards.insert(rewards.end(), padCount, nullptr);

    const int count = static_cast<int>(rewards.size());
    spawnedCells.Prewarm(count, *cellTemplate, innerStrip->object,
                         [&](int index, CaseSkinItem& cell)
                         { cell.Setup(rewards[index] ? *rewards[index] : config.PickReward()); });
    innerStrip->SetSize({GetCellStep() * count, innerStrip->GetSize().y});
    // Set before MoveTo, which then sees no change of cell and stays silent.
    cellBelowPointer = padCount;
    MoveTo(GetPositionOf(padCount));
}

void CaseOpeningVisualController::PlayCaseOpening(const RewardData& reward, float seconds)
{
    // The search skips the fillers, which may show the same prize too near the start. It compares
    // addresses and ends only at a match, so reward must be an object of the config on the reel,
    // not a copy.
    int cell = padCount + startingFillerCount;
    while (spawnedCells.GetActiveItem(cell)->reward != &reward)
        ++cell;
    // For a card 200 wide and a padding of 10, the reel stops up to 90 to either side of the
    // middle, still on the card.
    const float room = GetCellWidth() / 2 - maxLandingPadding;
    TweenValue<float>(
        this, {.seconds = seconds, .ease = ease, .isRealTime = true}, [this] { return GetPositionOf(padCount); },
        GetPositionOf(cell) + Chance::Number(-room, room), [this](float position) { MoveTo(position); });
}

float CaseOpeningVisualController::GetCellWidth() const { return cellTemplate->GetComponent<Element>()->size.x; }

float CaseOpeningVisualController::GetCellStep() const
{
    return GetCellWidth() + innerStrip->object->GetComponent<Layout>()->gap.x;
}

float CaseOpeningVisualController::GetPositionOf(int cell) const
{
    // Cells 180 wide with a step of 200 make a strip of 2000 for ten. Cell 0 then needs position
    // 910 and cell 4 needs 910 - 800 = 110.
    return (innerStrip->GetSize().x - GetCellWidth()) / 2 - GetCellStep() * cell;
}

void CaseOpeningVisualController::MoveTo(float position)
{
    innerStrip->SetAnchoredPosition({position, 0});
    const int cell = static_cast<int>(std::round((GetPositionOf(0) - position) / GetCellStep()));
    if (std::exchange(cellBelowPointer, cell) != cell)
        AudioManager::Instance()->PlaySFX("Reel click");
}
