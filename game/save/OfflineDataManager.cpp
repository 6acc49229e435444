/*
 * Keeps the player's record from the stored file through the run and back into it. At the start
 * the record is filled as for a new player, then overlaid with what the file holds, and only then
 * may the cloud join in. A save first collects the state of those managers that have loaded from
 * this record, then writes the file and, if asked, the cloud. Replacing the record forgets who has
 * loaded, so that old state cannot flow back into it.
 */
#include "game/save/OfflineDataManager.h"

#include "engine/base/Log.h"
#include "engine/data/OtherMembers.h"
#include "engine/platform/GameWindow.h"
#include "engine/platform/Platform.h"
#include "engine/scene/Describe.h"
#include "game/core/GameInputManager.h"
#include "game/core/GameManager.h"
#include "game/core/travel/SceneLoadManager.h"
#include "game/player/input/RebindSaveLoad.h"
#include "game/save/ReplaceItems.h"
#include "game/save/SaveOrders.h"
#include "game/save/SavedAsOne.h"
#include "game/save/settings/GraphicsOptions.h"
#include "game/ui/notify/PopupTextManager.h"
#include "game/ui/popups/UIUtilityManager.h"

#include <algorithm>
#include <fmt/chrono.h>
#include <utility>

DESCRIBE(OfflineDataManager)
{
    FIELDS(localSaveOnly);
    OPERATION(LogOut);
    OPERATION(ManualSave);
}

static const std::string EarliestDate = "0001-01-01 00:00:00";

/// The first of the player's languages that the game speaks.
static Language ChooseLanguage()
{
    // The player's order decides: with "fr", "id", "en" the game speaks Indonesian. Without a
    // match it is English.
    for (const std::string& language : Platform::getLanguages())
        if (language == "en" || language == "id")
            return language == "id" ? Language::Indonesia : Language::English;
    return Language::English;
}

PlayerData_Storage OfflineDataManager::NewPlayer()
{
    PlayerData_Storage player{.name = "default-name",
                              .bgmVol = 0.75f,
                              .sfxVol = 1,
                              .npcComplexity = 1,
                              .resolution = -1,
                              .fullScreen = true,
                              .camSensitivity = 0.25f,
                              .currTime = 8,
                              .languageUsed = ChooseLanguage(),
                              .dailyQuestTimestamp = EarliestDate,
                              .activeDailyQuestIdx = -1,
                              .adLevel = 1,
                              .maxBagSlot = 50,
                              .unlockedBrellineBaseList = {"base-default"},
                              .equippedBrellineBase = "base-default",
                              .witchCurrRequestedIdx = -1};
    GraphicsOptions::TakePreset(player, Platform::isPhone ? LowQuality : HighQuality);
    return player;
}

void OfflineDataManager::OnSingletonReady()
{
    file = std::make_unique<StoredFile>(Platform::GetUserFolder() + "/BrellineMobile3.json");
    for (Event<>* end : {&GameWindow::closeRequested, &GameWindow::putAway})  // phones end what is away unasked
        end->Add(this, [this] { SaveAllData(); });
}

// The order matters: TakeOver falls back on the new player's values for some members that the file
// lacks.
void OfflineDataManager::OnStarted()
{
    // Saving here would be pointless, as SaveAllData refuses until the file has been read.
    ResetAllData(/*save*/ false);
    LoadDataOffline();
    if (localSaveOnly)
        return;
    // With localSaveOnly this stays null, which is why later uses test it first.
    cloud = std::make_unique<CloudSave>(*this);
    cloud->InitialLoadAfterLogin();
}

/// The player must not play in vain.
void OfflineDataManager::OnFrame()
{
    // The message waits until neither a scene change nor the loader hides it. It then comes once,
    // until a save with its icon allows it again.
    const bool canRead = !SceneLoadManager::IsInLoading() && !UIUtilityManager::IsLoaderShown();
    if (canRead && !isFailureTold && file->HasFailed())
    {
        isFailureTold = true;
        PopupTextManager::Instance()->Tell("save-failed");
    }
}

void OfflineDataManager::ResetAllData(bool save)
{
    ReplaceRecord(NewPlayer());
    activeEventsList.clear();
    lastVisitor.clear();
    lastTalk.clear();
    isBrellineOpen = false;
    if (!save)
        return;
    // ReplaceRecord has just forgotten all loaded managers, so none of them writes its old state
    // over the new player.
    SaveAllData();
    if (cloud)
        cloud->WriteCloudSave();
}

void OfflineDataManager::LogOut()
{
    // With true this would write the new player to the cloud, too. The plain save that follows has
    // toCloud off and stays on this device.
    ResetAllData(/*save*/ false);
    SaveAllData();
}

void OfflineDataManager::ReplaceRecord(PlayerData_Storage record)
{
    // Only the stored part is assigned. Events, the file, the cloud and the data of this run stay
    // as they are.
    static_cast<PlayerData_Storage&>(*this) = std::move(record);
    // These members belonged to the old record. TakeOver finds those of the new one afterwards.
    ofNewerVersion.clear();
    loadedManagers.clear();  // they still know what there was before
    // The values are there already; setting them again raises the events, so that listeners hear
    // the new volumes.
    SetBGMVol(bgmVol);
    SetSFXVol(sfxVol);
}

void OfflineDataManager::LoadDataOffline()
{
    const std::string json = file->Read();
    // A damaged file can still yield text. Then the player hears that it was replaced, otherwise
    // only that it was damaged.
    if (!file->GetDamaged().empty())
        damages.push_back({json.empty() ? "save-damaged" : "save-damaged-replaced", file->GetDamaged()});
    if (!json.empty())
        TakeOver(json);
    // Set even if there was no file, or a new player could never be saved.
    hasFinishedLoadSaveFile = true;
}

void OfflineDataManager::TakeOver(const std::string& json)
{
    // Read into a separate record, so that the current one still has its values for keepIfMissing.
    PlayerData_Storage read;
    const std::vector<std::string> misfits = FromStoredJson(read, json);
    if (!misfits.empty())
    {
        // The text is kept aside now, because the next save overwrites the file without the values
        // that did not fit.
        damages.push_back({"save-damaged-partly", file->KeepAside(json)});
        LogWarning("The save is read without {} and {} other things that do not fit; it is kept as {}", misfits.front(),
                   misfits.size() - 1, damages.back().keptAs);
    }
    read.KeepInRange();

    // Older versions wrote no such members. Whatever else is missing counts as nothing.
    const auto keepIfMissing = [&]<class T>(const char* name, T PlayerData_Storage::*member)
    {
        // A member that is there but did not fit counts as missing, too. At the start, a file
        // without bgmVol thus gives 0.75, the new player's volume.
        if (json.find(name) == json.npos || std::ranges::count(misfits, name) > 0)
            read.*member = this->*member;
    };
    keepIfMissing("bgmVol", &PlayerData_Storage::bgmVol);
    keepIfMissing("sfxVol", &PlayerData_Storage::sfxVol);
    keepIfMissing("graphicQuality", &PlayerData_Storage::graphicQuality);
    keepIfMissing("fullScreen", &PlayerData_Storage::fullScreen);
    keepIfMissing("resolution", &PlayerData_Storage::resolution);
    keepIfMissing("npcComplexity", &PlayerData_Storage::npcComplexity);
    keepIfMissing("dailyQuestTimestamp", &PlayerData_Storage::dailyQuestTimestamp);
    keepIfMissing("witchCurrRequestedIdx", &PlayerData_Storage::witchCurrRequestedIdx);
    // Comes after keepIfMissing, which may have just settled the quality that is used here.
    GraphicsOptions::TakePreset(read, read.graphicQuality);  // which may have changed since

    ReplaceRecord(std::move(read));
    // Must follow ReplaceRecord, which clears this text. It compares with the record itself, as
    // the local one has been moved from.
    ofNewerVersion = FindOtherMembers(json, ToJson<PlayerData_Storage>(*this));
}

// Raises the event even if the volume is the same, on which ReplaceRecord relies.
void OfflineDataManager::SetBGMVol(float volume)
{
    bgmVol = volume;
    onBGMValueChanged.Raise(volume);
}

void OfflineDataManager::SetSFXVol(float volume)
{
    sfxVol = volume;
    OnSFXValueChanged.Raise(volume);
}

void OfflineDataManager::SetLanguageUsed(Language language)
{
    languageUsed = language;
    onLanguagedChanged.Raise(language);
}

bool OfflineDataManager::IsRedeemCodeRewardIdExists(const std::string& rewardID) const
{
    return std::ranges::count(redeemedCodesList, rewardID) > 0;
}

// The counterpart of the steps in LoadOrder.cpp for managers that read the save themselves. Both
// note the manager in the same set.
void OfflineDataManager::GiveTo(ReadsSave& manager)
{
    const Entity& entity = AsEntity(manager);
    if (HasLoaded(entity) && !manager.ReadsInEachScene())
        return;
    manager.ReadSave(*this);
    NoteLoaded(entity);
}

void ReadSaveIfLate(ReadsSave& manager)
{
    if (GameManager::HasSceneLoaded())  // else its turn is still to come
        OfflineDataManager::Instance()->GiveTo(manager);
}

/// One that is going may have lost its things already.
bool OfflineDataManager::KnowsItsPart(const WritesSave& manager) const
{
    // The cast to a reference throws if a manager that writes is not an AnyManager.
    const auto& component = dynamic_cast<const AnyManager&>(manager);
    return HasLoaded(component) && !component.isMakeshift && !component.AwaitsDestruction();
}

// Can be called at any time: what must not be saved yet is turned away here, not by the callers.
void OfflineDataManager::SaveAllData(SaveSwitches switches)
{
    if (SavedAsOne::IsAny())
        return;  // it comes when all is done
    if (!hasFinishedLoadSaveFile)
        return;                         // a new player would take the place of the stored one
    // Without a loaded scene the record is still written, just as it stands and without the icon.
    if (GameManager::HasSceneLoaded())  // before that the managers know less than the record
    {
        for (const auto& place : GetSaveOrder())
            if (const WritesSave* const manager = place.find(); manager && KnowsItsPart(*manager))
                manager->WriteSave(*this);
        if (switches.showIcon)
        {
            UIUtilityManager::Instance()->ShowAutoSaveIcon();
            // The icon tells the player that the game was saved, so a failure after it must be
            // told anew.
            isFailureTold = false;
        }
    }
    RebindSaveLoad::OnSaveBindings();
    WriteLocalSave();
    // Comes after the local save, which has put the current day into timeStamp.
    if (switches.toCloud && cloud)
        cloud->SaveToCloud();
}

void OfflineDataManager::ManualSave()
{
    auto* const mode = GameInputManager::Instance();
    // Escape stays off until the loader has run its full duration, whose callback turns it on
    // again.
    mode->IsEscapeDisabled = true;
    UIUtilityManager::Instance()->StartLoaderScreen(
        {.duration = 2, .onFullDuration = {mode, [mode] { mode->IsEscapeDisabled = false; }}});
    SaveAllData({.toCloud = true, .showIcon = true});
}

static std::string TodaysDate()
{
    // The local time is passed off as system time, so that it is printed as it is, without another
    // shift of zone. Day and month have two digits, as in 05-03 for the fifth of March.
    return fmt::format("{:%d-%m-%Y}", std::chrono::sys_seconds(Platform::getLocalTime().time_since_epoch()));
}

void OfflineDataManager::WriteLocalSave()
{
    timeStamp = TodaysDate();
    // Members that only a newer version knows are put back, so that they survive a save by this
    // one.
    file->Write(WithMembers(ToJson<PlayerData_Storage>(*this), ofNewerVersion));
}

// What comes from a scene takes the place of what it had saved before, and stands last.

template <class T, class Key> static void PutLast(std::vector<T>& all, const T& entry, Key key)
{
    // The entry must not be an element of the same list, since erasing would shift it. With keys
    // 1, 2, 3, a new entry for 1 leaves 2, 3, 1.
    const auto before = std::ranges::find(all, entry.*key, key);
    if (before != all.end())
        all.erase(before);
    all.push_back(entry);
}

void OfflineDataManager::MergeChests(const std::vector<ChestSaveData>& chests)
{
    for (const ChestSaveData& chest : chests)
    {
        // A copy on purpose: PutLast erases the element it came from.
        ChestSaveData record = FindOrAdd<&ChestSaveData::ChestID>(chestDataList, chest.ChestID);
        ReplaceItems(record.ListChestItem, chest.ListChestItem);
        PutLast(chestDataList, record, &ChestSaveData::ChestID);
    }
}

void OfflineDataManager::MergeControls(const std::vector<ControlButtonSaveData>& controls)
{
    for (const ControlButtonSaveData& control : controls)
        PutLast(controlBtnSaveDataList, control, &ControlButtonSaveData::ControlID);
}

void OfflineDataManager::SaveListItemGround(const std::string& scene,
                                            const std::vector<ItemGroundedWithPropertiesSaveData>& items)
{
    ItemGroundedWithSceneName record = FindOrAdd<&ItemGroundedWithSceneName::sceneName>(groundItemsList, scene);
    ReplaceItems(record.groundItemList, items);
    PutLast(groundItemsList, record, &ItemGroundedWithSceneName::sceneName);
}

void OfflineDataManager::SaveSceneActiveEvents(const std::string& scene, const std::vector<std::string>& events)
{
    PutLast(activeEventsList, {scene, events}, &SceneActiveEventsData::sceneName);
}

// Unlike PutLast, this overwrites a known timer where it stands, so the order of the list stays.
void OfflineDataManager::SaveEventTimer(const std::vector<EventGroupTimerData>& timers)
{
    for (const EventGroupTimerData& timer : timers)
        FindOrAdd<&EventGroupTimerData::eventGroupID>(eventTimerList, timer.eventGroupID) = timer;
}

// Points into groundItemsList, so it must not be kept over a save or a new record. An empty list
// differs from null: the scene was saved with nothing on the ground.
const std::vector<ItemGroundedWithPropertiesSaveData>* OfflineDataManager::GetListItemGroundThisScene(
    const std::string& scene) const
{
    const auto* const record = FindSaved<&ItemGroundedWithSceneName::sceneName>(groundItemsList, scene);
    return record ? &record->groundItemList : nullptr;
}

// Gives a copy. A scene without a record and one saved without events both come back empty.
std::vector<std::string> OfflineDataManager::LoadSceneActiveEvents(const std::string& scene) const
{
    const auto* const record = FindSaved<&SceneActiveEventsData::sceneName>(activeEventsList, scene);
    return record ? record->activeEventsList : std::vector<std::string>();
}
