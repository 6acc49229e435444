/*
 * Gathers the stands below its object once, then answers for them as a group: it finds one by id,
 * picks a random one that fits, pays their staff and tells the player when a new level has
 * something to buy. Loading hands each stand its own record, and saving collects the records back
 * from them. All of this relies on the list that OnCreated fills.
 */
#include "game/canteen/StandManager.h"

#include "engine/base/Chance.h"
#include "engine/scene/Describe.h"
#include "game/canteen/StandScript.h"
#include "game/core/PopularityRankManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/save/SavedRecords.h"
#include "game/services/ads/VantrellAdsManager.h"
#include "game/ui/notify/PopupTextManager.h"

#include <algorithm>

DESCRIBE(StandManager) { FIELDS(staffNightPos); }

void StandManager::OnCreated()
{
    SceneInstance::OnCreated();
    // Stands that are switched off belong in the list too, or they would be neither loaded nor
    // saved.
    for (StandScript* stand : object->GetComponentsInChildren<StandScript>(/*alsoInactive*/ true))
        standsList.push_back(stand);
}

void StandManager::OnStarted() { PopularityRankManager::Instance()->OnLevelUp.Add(this, &StandManager::FollowLevel); }

/// Not every level of the canteen lets the player buy something more.
void StandManager::FollowLevel()
{
    const int level = PopularityRankManager::Instance()->currPopularityLevel;
    const auto hasNewPlans = [level](const Ref<StandScript>& stand)
    { return stand->data->IsOpenedFurtherBy(level, stand->currTier); };
    // One stand is enough, so a level that opens tiers at three stands still gives one hint.
    if (std::ranges::any_of(standsList, hasNewPlans))
        TellOfNewPlans();
}

void StandManager::TellOfNewPlans()
{
    const auto tell = [] { PopupTextManager::Instance()->Tell("level-up-hint"); };
    // A static function has no manager of its own to name here, so the rank manager goes with the
    // callback.
    PopupTextManager::Instance()->WhenPlayerHasTime({PopularityRankManager::Instance(), tell});
}

StandScript* StandManager::GetStand(const std::string& standID) const
{
    const auto is = [&](const Ref<StandScript>& stand) { return std::string(stand->data->standID) == standID; };
    const auto found = std::ranges::find_if(standsList, is);
    return found != standsList.end() ? found->Get() : nullptr;
}

template <class Condition> static StandScript* GetRandomStand(const std::vector<Ref<StandScript>>& stands, Condition is)
{
    // Collected first, so that the choice is made among fitting stands only and never from an
    // empty list.
    std::vector<StandScript*> fitting;
    for (const Ref<StandScript>& stand : stands)
        if (is(*stand))
            fitting.push_back(stand.Get());
    return fitting.empty() ? nullptr : Chance::OneOf(fitting);
}

StandScript* StandManager::GetRandomStandEmptyQueue() const
{
    // A free place is enough, the queue need not be empty. Locked stands count as full and drop
    // out.
    return GetRandomStand(standsList, [](const StandScript& stand) { return !stand.IsQueueFull(); });
}

StandScript* StandManager::GetRandomStandNotUnlimitedStock() const
{
    return GetRandomStand(standsList, [](const StandScript& stand) { return stand.IsRestockable(); });
}

void StandManager::GajiAllStaff(const Callback<>& onPaid)
{
    // AddStaffDuration stops at the maximum, so a film is worth it only if some staff are below
    // it: with 3600 and 3599 seconds it is offered, with 3600 twice it is refused.
    const auto canStayLonger = [](const Ref<StandScript>& stand)
    { return stand->isStaffUnlocked && stand->staffRemainingDur < StandScript::STAFF_MAXIMUM_DURATION; };
    if (std::ranges::none_of(standsList, canStayLonger))
        return PopupTextManager::Instance()->Refuse("blueprint-gaji-full");
    // Keeps its own copy of onPaid, as the caller's may be gone when the film ends. Adding the
    // maximum fills up whatever is left: 500 seconds become 3600. The save comes before the caller
    // is told.
    const auto pay = [this, onPaid]
    {
        for (const Ref<StandScript>& stand : standsList)
            if (stand->isStaffUnlocked)
                stand->AddStaffDuration(StandScript::STAFF_MAXIMUM_DURATION);
        OfflineDataManager::Instance()->SaveAllData();
        onPaid();
    };
    VantrellAdsManager::Instance()->ShowRewarded({this, pay});
}

void StandManager::ReadSave(OfflineDataManager& save) { Load(save.standsDataList); }

void StandManager::WriteSave(OfflineDataManager& save) const
{
    // Written record by record rather than as a new list, so records of stands that are not in
    // this scene stay.
    for (const StandSaveData& stand : Save())
        FindOrAdd<&StandSaveData::standID>(save.standsDataList, stand.standID) = stand;
}

void StandManager::Load(const std::vector<StandSaveData>& saved)
{
    // A stand without a record gets null and starts as a new player has it.
    for (const Ref<StandScript>& stand : standsList)
        stand->Init(FindSaved<&StandSaveData::standID>(saved, stand->data->standID));
}

std::vector<StandSaveData> StandManager::Save() const
{
    std::vector<StandSaveData> saved;
    for (const Ref<StandScript>& stand : standsList)
        saved.push_back(stand->Save());
    return saved;
}
