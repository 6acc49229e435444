/*
 * Keeps the errands that the player has taken on, from AddMiniQuest through the deeds that count
 * for them to ClaimMiniQuest or AbandonMiniQuest. The list itself belongs to the saved data; a
 * MiniQuestHolder only pairs an errand's content with a pointer into that list, and is looked up
 * afresh by each method that needs one. Deeds arrive through Deeds::done. Taking on an errand,
 * getting on with it, starting it over and ending it are all announced with onMiniQuestsChanged.
 */
#include "game/quests/errands/MiniQuestManager.h"

#include "engine/scene/Describe.h"
#include "game/core/items/BuildItem.h"
#include "game/core/items/DataManager.h"
#include "game/inventory/InventoryManager.h"
#include "game/inventory/PlacedObjectStorage.h"
#include "game/map/MapScreenScript.h"
#include "game/quests/CanBeMet.h"
#include "game/save/SavedAsOne.h"
#include "game/ui/notify/PopupTextManager.h"

#include <algorithm>
#include <functional>
#include <numeric>

DESCRIBE(MiniQuestManager) {}

static std::vector<MiniQuestSaveData>& Saved() { return OfflineDataManager::Instance()->miniQuestList; }

bool MiniQuestHolder::IsCompleted() const
{
    // Each goal has to reach its own amount, and more on one doesn't make up for another: {5, 1}
    // against {3, 2} is not complete. Lists of different length are never equal.
    return std::ranges::equal(saved->Progress, saved->MaxProgress, std::greater_equal());
}

float MiniQuestHolder::GetShareDone() const
{
    const auto sum = [](const std::vector<float>& amounts) { return std::reduce(amounts.begin(), amounts.end()); };
    // Weighs goals by their amounts: {1, 0} of {1, 3} is 0.25, not one half. The cap is for
    // progress beyond the amounts, which newly drawn ones can leave behind.
    return std::min(sum(saved->Progress) / sum(saved->MaxProgress), 1.0f);
}

ErrandPlace MiniQuestHolder::FindNextPlace() const
{
    // Stops at the first goal that is still short: {2, 0, 0} against {2, 1, 1} leads to goal 1.
    // With none left, the way goes back to the giver.
    const auto open = std::ranges::mismatch(saved->Progress, saved->MaxProgress, std::greater_equal()).in1;
    return open != saved->Progress.end() ? MiniQuestData->GetPlace(static_cast<int>(open - saved->Progress.begin()))
                                         : MiniQuestData->GetGiverPlace();
}

/// Whoever has asked her says thank you in passing.
bool MiniQuestHolder::CanGoOn() const
{
    const bool isGiverThere = !MiniQuestData->isGiverNeeded || CanBeMet(MiniQuestData->GetGiverPlace().targetID);
    return IsCompleted() || (isGiverThere && CanBeMet(FindNextPlace().targetID));
}

void MiniQuestManager::OnCreated()
{
    SceneInstance::OnCreated();
    Deeds::done.Add(this, &MiniQuestManager::AddProgressMiniQuest);
}

/// A save may know errands that there are no more, or that ask for something else now.
std::vector<MiniQuestHolder> MiniQuestManager::GetActiveMiniQuests() const
{
    std::vector<MiniQuestHolder> active;
    for (MiniQuestSaveData& saved : Saved())
        if (const BaseMiniQuestData* const data = DataManager::GetMiniQuestData(saved.QuestID))
        {
            // Another number of goals means new amounts. Progress is kept as far as it fits and
            // filled up with zeros, so {2} becomes {2, 0} for two goals. This mends the saved
            // entry itself, and whoever indexes both lists later relies on their equal length.
            if (saved.MaxProgress.size() != data->CountGoals())
                saved.MaxProgress = data->CreateProgress();
            saved.Progress.resize(data->CountGoals());
            // Points into the saved vector, so adding or erasing an errand there makes the holder
            // unusable.
            active.push_back({data, &saved});
        }
    return active;
}

// Which id is compared is up to the caller. Without a match the holder is empty, which callers
// test like a null pointer.
static MiniQuestHolder FindBy(std::string MiniQuestSaveData::*id, const std::string& wanted,
                              const std::vector<MiniQuestHolder>& quests)
{
    const auto isIt = [&](const MiniQuestHolder& quest) { return quest.saved->*id == wanted; };
    const auto found = std::ranges::find_if(quests, isIt);
    return found != quests.end() ? *found : MiniQuestHolder{};
}

MiniQuestHolder MiniQuestManager::GetActiveMiniQuest(const std::string& npcID) const
{
    return FindBy(&MiniQuestSaveData::NPCID, npcID, GetActiveMiniQuests());
}

MiniQuestHolder MiniQuestManager::FindMiniQuest(const std::string& questID) const
{
    return FindBy(&MiniQuestSaveData::QuestID, questID, GetActiveMiniQuests());
}

// Looks only at what she has on her; a thing that she has put down somewhere doesn't count.
static bool HasItem(const BuildItem& item)
{
    const InventoryManager& inventory = *InventoryManager::Instance();
    return inventory.hand.HasItem(item.itemID) || inventory.questBag.HasItem(item.itemID);
}

bool MiniQuestManager::HasItemToCarry(const BaseMiniQuestData& quest) const
{
    return !quest.itemToCarry || HasItem(*quest.itemToCarry);
}

// The quest bag is only the way out when the hand inventory is full, and may be full itself, so
// callers still have to check.
static ItemSlots& FindBagWithRoom()
{
    InventoryManager& inventory = *InventoryManager::Instance();
    return inventory.hand.CheckInventoryIsFull() ? inventory.questBag : inventory.hand;
}

bool MiniQuestManager::IsMiniQuestAcceptable(const std::string& questID) const
{
    const BaseMiniQuestData* const quest = DataManager::GetMiniQuestData(questID);
    // An unknown errand is turned down silently; only a lack of room is told to the player.
    const bool hasRoom = quest && (!quest->itemToCarry || !FindBagWithRoom().CheckInventoryIsFull());
    if (quest && !hasRoom)
        PopupTextManager::Instance()->Refuse("popup-inventory-full");
    return hasRoom;
}

static void GiveItem(const BuildItem& item)
{
    PopupTextManager* const texts = PopupTextManager::Instance();
    ItemSlots& bag = FindBagWithRoom();
    if (bag.AddItem(item, {.notify = true}) == 0)
        return texts->Refuse("popup-inventory-full");
    const auto tellWhere = [texts] { texts->Tell("popup-hand-inventory-full", {.SubtextID = "errand-thing-in-bag"}); };
    if (bag.container == InventoryContainer::QuestBag)
        texts->WhenPlayerHasTime({texts, tellWhere});
}

void MiniQuestManager::AddMiniQuest(const std::string& questID, const std::string& npcID)
{
    const BaseMiniQuestData* const quest = DataManager::GetMiniQuestData(questID);
    // A giver has at most one errand running, so asking again changes nothing.
    if (!quest || GetActiveMiniQuest(npcID))
        return;
    const SavedAsOne changes;
    const std::vector<float> amounts = quest->CreateProgress();
    Saved().push_back({questID, npcID, std::vector<float>(amounts.size()), amounts});
    // Somebody who has the thing already gets no second one.
    if (!HasItemToCarry(*quest))
        GiveItem(*quest->itemToCarry);
    onMiniQuestsChanged.Raise();
}

/// What she has of it, also if she has put it down somewhere.
static void TakeAllAway(const BaseMiniQuestData& quest)
{
    for (const BuildItem* const item : {quest.itemToCarry, quest.itemToBringBack})
        if (item)
        {
            InventoryManager::Instance()->DestroyItemTypeAll(item->itemID);
            PlacedObjectStorage::Instance()->DestroyItemTypeAll(item->itemID);
        }
}

void MiniQuestManager::HandOverItem(const BaseMiniQuestData& quest) const
{
    // Taking comes first, so that what she hands over can make room for what she gets.
    TakeAllAway(quest);
    if (quest.itemToBringBack)
        GiveItem(*quest.itemToBringBack);
}

void MiniQuestManager::ReplaceLostItem(const std::string& npcID)
{
    // Needs an errand running for that giver, since the holder is used without a test.
    const MiniQuestHolder quest = GetActiveMiniQuest(npcID);
    const BaseMiniQuestData& data = *quest.MiniQuestData;
    // There are three cases: before the end, itemToCarry must be there; after it, itemToBringBack,
    // if there is one; and a finished errand with nothing to bring back has nothing to replace.
    const bool isOnWayBack = data.itemToBringBack && quest.IsCompleted();
    const bool hasLostIt = isOnWayBack ? !HasItem(*data.itemToBringBack) : !HasItemToCarry(data);
    if (!hasLostIt || (quest.IsCompleted() && !isOnWayBack))
        return;
    const SavedAsOne changes;
    // A thing that she put down counts as lost above, so it is cleared away before she gets
    // another, or there would be two.
    TakeAllAway(data);
    GiveItem(*data.itemToCarry);
    // The errand starts over with all its goals, but its metres go on, so notes already told don't
    // come again.
    std::ranges::fill(quest.saved->Progress, 0.0f);
    onMiniQuestsChanged.Raise();
}

/// Whoever has done it thinks of something else.
void MiniQuestManager::TellOnTheWay() const
{
    for (const MiniQuestHolder& quest : GetActiveMiniQuests())
    {
        if (quest.IsCompleted())
            continue;
        ++quest.saved->metres;
        // Each Walk deed adds one, and the test is for equality, so a note at 50 is told at the
        // fiftieth and not after it.
        for (const NoteOnTheWay& note : quest.MiniQuestData->NotesOnTheWay)
            if (note.metres == quest.saved->metres)
                PopupTextManager::Instance()->TellThought(note);
    }
}

/// The mark on her map goes on with the errand.
static void LeadOn(const ErrandPlace& before, const ErrandPlace& next)
{
    // A mark that has nothing to do with the last place is left alone.
    if (MapScreenScript::IsMarked(before.targetID, before.sceneName) || MapScreenScript::HasLedTo(before.targetID))
        MapScreenScript::Instance()->SetMapMarkerForQuest(next.targetID, next.sceneName);
}

/// False if that does not count for it, or no more.
static bool GetOn(const MiniQuestHolder& quest, Deed deed, const std::string& target)
{
    const BaseMiniQuestData& data = *quest.MiniQuestData;
    const int goal = data.FindGoal(deed, target);
    if (goal < 0 || quest.saved->Progress[goal] >= quest.saved->MaxProgress[goal])
        return false;
    // Has to be read before the progress changes: with {0, 0} of {1, 1}, a step on goal 0 moves
    // the next place from goal 0 to goal 1.
    const ErrandPlace before = quest.FindNextPlace();
    ++quest.saved->Progress[goal];
    LeadOn(before, quest.FindNextPlace());
    if (!data.QuestPopUpTextID.empty() && (!data.isOnlyLastStepTold || quest.IsCompleted()))
        PopupTextManager::Instance()->TellStep({data.QuestPopUpTextID});
    return true;
}

void MiniQuestManager::AddProgressMiniQuest(Deed deed, const std::string& target)
{
    if (deed == Deed::Walk)
        TellOnTheWay();
    const auto getOn = [&](const MiniQuestHolder& quest) { return GetOn(quest, deed, target); };
    // Counting goes through all errands, and that matters because getOn changes them: a search
    // that stops at the first success would keep the deed from the others.
    if (std::ranges::count_if(GetActiveMiniQuests(), getOn) == 0)
        return;
    onMiniQuestsChanged.Raise();
    if (deed != Deed::Walk)  // metres can wait for the next save
        OfflineDataManager::Instance()->SaveAllData();
}

/// A poster that she has already is not among them.
static std::vector<RewardData> GetRewards(const BaseMiniQuestData& quest)
{
    // Works on a copy, as the errand's content is shared and must stay whole.
    std::vector<RewardData> rewards = quest.Rewards;
    std::erase_if(rewards,
                  [](const RewardData& reward) { return reward.type == RewardType::Mading && reward.IsOwned(); });
    return rewards;
}

/// With the mark on her map, and all that she has for it.
static void Forget(const MiniQuestHolder& quest)
{
    const BaseMiniQuestData& data = *quest.MiniQuestData;
    // The next place depends on the saved progress, so the mark is dealt with before the entry is
    // erased. Afterwards quest.saved no longer points to this errand, and only its content may be
    // used.
    if (const ErrandPlace next = quest.FindNextPlace(); MapScreenScript::IsMarked(next.targetID, next.sceneName))
        MapScreenScript::Instance()->ClearMapMarker();
    std::erase_if(Saved(), [&](const MiniQuestSaveData& saved) { return &saved == quest.saved; });
    TakeAllAway(data);
}

bool MiniQuestManager::ClaimMiniQuest(const std::string& npcID)
{
    const MiniQuestHolder quest = GetActiveMiniQuest(npcID);
    if (!quest || !quest.IsCompleted())
        return false;
    const BaseMiniQuestData& data = *quest.MiniQuestData;
    // All that can refuse is checked before anything changes, so a false leaves the errand as it
    // was and she can come back with more room.
    const std::vector<RewardData> rewards = GetRewards(data);
    if (!RewardData::HaveRoom(rewards))
        return false;

    const SavedAsOne changes;
    Forget(quest);
    for (const RewardData& reward : rewards)
        reward.GrantReward(/*notify*/ true);
    ++OfflineDataManager::Instance()->miniQuestCompleted;
    // This comes back to AddProgressMiniQuest. The errand is already off the list by then, so the
    // help can count for others but not for itself.
    Deeds::done.Raise(Deed::Help, NameOfValue(data.markableTargetIDEnum));
    onMiniQuestsChanged.Raise();
    return true;
}

void MiniQuestManager::AbandonMiniQuest(const std::string& questID)
{
    // Looks for the errand's own id, not the giver's, and ends it at any stage without a reward.
    const MiniQuestHolder quest = FindMiniQuest(questID);
    if (!quest)
        return;
    const SavedAsOne changes;
    Forget(quest);
    onMiniQuestsChanged.Raise();
}
