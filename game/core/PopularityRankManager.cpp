/*
 * Keeps the popularity of the canteen as one total, from which the level and the progress within
 * it follow by a walk through the table of levels. Gains pass through Earn, which caps them at the
 * last level, adds them and starts that walk when a level is full. What a customer brings depends
 * on two lists of registered things, one of amounts and one of multipliers; they change only in
 * the canteen but go on counting elsewhere. Loading replaces the total and takes the same walk
 * silently.
 */
#include "game/core/PopularityRankManager.h"

#include "engine/scene/Describe.h"
#include "game/core/EarningsFactors.h"
#include "game/core/audio/AudioManager.h"
#include "game/quests/QuestManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/ui/notify/PopupTextManager.h"

#include <algorithm>
#include <utility>

DESCRIBE(LevelProperty) { FIELDS(level, requiredRatingThisLevel); }
DESCRIBE(PopularityRankManager)
{
    SingletonSceneSpecific::Describe(description);
    FIELDS(brellineScene, defaultRatingIncrease, levels, levelUpPopupIcon, passiveRatingPopupIcon, OnRatingChanged,
           OnLevelUp);
}

/// What all kinds of things add together, each once.
static float SumOf(const std::vector<ActivePopularityItems>& kinds)
{
    float sum = 0;
    for (const ActivePopularityItems& kind : kinds)
        sum += kind.amount;
    return sum;
}

/// Whether that is the first one of its kind.
static bool Register(std::vector<ActivePopularityItems>& kinds, const std::string& itemID, const SceneObject& thing,
                     float amount)
{
    // Three things with one itemID count once, with the amount of the first. The others only add
    // their ids, which keep the kind alive until the last of them is removed.
    const auto known = std::ranges::find(kinds, itemID, &ActivePopularityItems::itemID);
    const bool isFirst = known == kinds.end();
    if (isFirst)
        kinds.push_back({itemID, amount, {thing.id}});
    else
        known->currActiveItems.push_back(thing.id);
    return isFirst;
}

/// Whether that was the last one of its kind.
static bool Unregister(std::vector<ActivePopularityItems>& kinds, const std::string& itemID, const SceneObject& thing)
{
    const auto known = std::ranges::find(kinds, itemID, &ActivePopularityItems::itemID);
    // A thing whose kind is not registered changes nothing, and false keeps the caller from
    // telling of it.
    if (known == kinds.end())
        return false;
    std::erase(known->currActiveItems, thing.id);
    const bool wasLast = known->currActiveItems.empty();
    if (wasLast)
        kinds.erase(known);
    return wasLast;
}

void PopularityRankManager::OnSingletonReady()
{
    StandAtFirstLevel();
    World::sceneLoaded.Add(this, &PopularityRankManager::ForgetOldDecorations);
    ReadSaveIfLate(*this);
}

void PopularityRankManager::StandAtFirstLevel()
{
    if (levels.empty())
        return;  // one that was made for want of a real one knows none
    currPopularityLevel = levels.front().level;
    currRatingRequired = levels.front().requiredRatingThisLevel;
}

/// Whatever stands in the canteen now tells of itself soon.
void PopularityRankManager::ForgetOldDecorations(const std::string& newScene)
{
    if (newScene != brellineScene.name)
        return;  // there they still count
    // Without this, ids from the last visit would keep a kind counting after its last thing is
    // gone.
    activePopularityItems.clear();
    activeRatingMultiplierItems.clear();
}

bool PopularityRankManager::IsInCanteen() const { return World::GetSceneName() == brellineScene.name; }

void PopularityRankManager::ReadSave(OfflineDataManager& save) { LoadPopularity(save.brellineTotalRating); }

void PopularityRankManager::WriteSave(OfflineDataManager& save) const
{
    // What an older table of levels let her earn stays hers, for the further one of two records counts.
    save.brellineTotalRating = std::max(save.brellineTotalRating, totalRating);
}

void PopularityRankManager::LoadPopularity(float savedTotalRating)
{
    ComputeMaxTotalRating();
    // The lower bound matters for an empty table too, where maxTotalRating is -1.
    totalRating = std::max(std::min(savedTotalRating, maxTotalRating), 0.0f);
    // RecalculateLevel never lowers the level, so a smaller saved total needs a start from the
    // first one.
    StandAtFirstLevel();
    RecalculateLevel(/*silent*/ true);
    OnRatingChanged.Raise(currRatingThisLevel);
}

void PopularityRankManager::ComputeMaxTotalRating()
{
    // With levels that ask for 100 and 200, the most is 299, one short of filling the last.
    maxTotalRating = -1;  // the last level is never left
    for (const LevelProperty& level : levels)
        maxTotalRating += static_cast<float>(level.requiredRatingThisLevel);
}

float PopularityRankManager::AddRating(float rating, bool applyTrashFactor, bool applyEarningsFactors)
{
    return Earn(rating * (applyTrashFactor ? trashFactor : 1) * (applyEarningsFactors ? EarningsFactors : 1));
}

float PopularityRankManager::GetRatingOfCustomer() const
{
    const float increase = static_cast<float>(defaultRatingIncrease) + SumOf(activePopularityItems);
    const float multiplier = 1 + SumOf(activeRatingMultiplierItems);
    // A default of 2 and things worth 3 make 5; a multiplier thing of 0.5 makes that 7.5. With a
    // trashFactor of 1 and EarningsFactors of 3, the customer brings 22.5.
    return increase * multiplier * trashFactor * EarningsFactors;
}

float PopularityRankManager::CustomerAddRating() { return IsInCanteen() ? Earn(GetRatingOfCustomer()) : 0; }

void PopularityRankManager::AddRatingPassive(float levelModifier, int standCount)
{
    // The condition itself earns the rating, and only outside the canteen, where CustomerAddRating
    // gives nothing. If nothing could be added, nothing is told.
    if (IsInCanteen() || Earn(GetRatingOfCustomer() * levelModifier * static_cast<float>(standCount)) == 0)
        return;
    isPassiveRatingUntold = true;
    const auto tell = [this]
    {
        // Several gains may come before she has time. The first message that runs clears the flag,
        // and those after it stay silent.
        if (std::exchange(isPassiveRatingUntold, false))
            PopupTextManager::Instance()->TellGain("popularity-rating-added",
                                                   {.kind = NotifyKind::General, .icon = passiveRatingPopupIcon});
    };
    PopupTextManager::Instance()->WhenPlayerHasTime({this, tell});
}

/// As much as was added: at the last level there is an end to it.
float PopularityRankManager::Earn(float rating)
{
    if (!levels.empty() && currPopularityLevel >= levels.back().level)
        rating = CapRatingAtMaxLevel(rating);
    // Refuses negative gains as well, so the total never falls here, and 0 tells callers that
    // nothing changed.
    if (rating <= 0)
        return 0;
    totalRating += rating;
    currRatingThisLevel += rating;
    // The walk starts from totalRating, which must therefore have grown already. It also replaces
    // currRatingThisLevel, which may now exceed what the level asks for.
    if (currRatingThisLevel >= static_cast<float>(currRatingRequired))
        RecalculateLevel(/*silent*/ false);
    OnRatingChanged.Raise(currRatingThisLevel);
    return rating;
}

float PopularityRankManager::CapRatingAtMaxLevel(float rating) const
{
    // Stops one short of filling the level: at 150 of 200 at most 49 is added, at 199 nothing.
    return std::min(rating, static_cast<float>(currRatingRequired) - currRatingThisLevel - 1);
}

/// Walks up from the first level. One gain may lead over several; each of them is told.
void PopularityRankManager::RecalculateLevel(bool silent)
{
    // With levels 1 and 2 asking for 100 and 200, a total of 130 fills the first and leaves 30 of
    // 200 at level 2.
    float remaining = totalRating;
    for (const LevelProperty& level : levels)
    {
        const auto required = static_cast<float>(level.requiredRatingThisLevel);
        if (remaining < required)
        {
            currRatingRequired = level.requiredRatingThisLevel;
            currRatingThisLevel = remaining;
            return;
        }
        remaining -= required;
        // A level that she has already left is only subtracted, so it is not told a second time.
        if (currPopularityLevel > level.level)
            continue;
        // This relies on the levels in the table being numbered without gaps.
        currPopularityLevel = level.level + 1;
        if (silent)
            continue;
        const auto tell = [this]
        {
            PopupTextManager::Instance()->Tell("level-up-top-popup", {.icon = levelUpPopupIcon});
            AudioManager::Instance()->PlaySFX("LevelUpSFX");
        };
        PopupTextManager::Instance()->WhenPlayerHasTime({this, tell});
        // The message may wait, but listeners and quests hear at once. They find the new level,
        // while currRatingThisLevel and currRatingRequired change only when the walk ends.
        OnLevelUp.Raise();
        if (QuestManager::HasInstance())
            QuestManager::Instance()->LeveledUpCheckQuest(currPopularityLevel);
    }
}

void PopularityRankManager::AddRatingIncrease(const std::string& itemID, const SceneObject& thing, float ratingIncrease)
{
    if (IsInCanteen())
        Register(activePopularityItems, itemID, thing, ratingIncrease);
}

void PopularityRankManager::RemoveRatingIncrease(const std::string& itemID, const SceneObject& thing)
{
    // A removal elsewhere is ignored, so what was registered in the canteen keeps its effect while
    // she is away.
    if (IsInCanteen())
        Unregister(activePopularityItems, itemID, thing);
}

void PopularityRankManager::AddRatingMultiplierItem(const std::string& itemID, const SceneObject& thing,
                                                    float multiplier, bool silent)
{
    // The thing is registered before silent is asked, so silent withholds the message and not the
    // effect.
    if (IsInCanteen() && Register(activeRatingMultiplierItems, itemID, thing, multiplier) && !silent)
        PopupTextManager::Instance()->Tell("popularity-rating-multiplier-increased");
}

void PopularityRankManager::RemoveRatingMultiplierItem(const std::string& itemID, const SceneObject& thing)
{
    // Told only when the last of its kind goes, for until then the multiplier stays.
    if (IsInCanteen() && Unregister(activeRatingMultiplierItems, itemID, thing))
        PopupTextManager::Instance()->Tell("popularity-rating-multiplier-removed");
}
