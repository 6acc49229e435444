/*
 * Keeps a copy of the record in the cloud store and decides by total rating which of the two wins.
 * At the start it asks the store to synchronize; the answer ends any waiting, reads the copy and,
 * in the menu only, lets a better one replace the record. Later saves go the other way, and first
 * read the copy again so as not to overwrite one that has earned more. A copy that can't be read
 * is put aside under another key and reported.
 */
#include "game/save/cloud/CloudSave.h"

#include "engine/base/Log.h"
#include "engine/data/Describe.h"
#include "engine/data/OtherMembers.h"
#include "engine/platform/CloudStore.h"
#include "engine/platform/Platform.h"
#include "game/core/menu/MainMenuManager.h"
#include "game/core/travel/SceneLoadManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/services/MobileAchievementManager.h"
#include "game/ui/popups/UIUtilityManager.h"

#include <fmt/chrono.h>
#include <utility>

// Copies already stored are found by this key, so changing it would lose sight of them.
static const std::string CloudDataKey = "VantrellBrellineSimulator";

/// The copy lacks what belongs to this device, and spells items in its own way.
static const Spelling CopySpelling = {{"isGuestSignIn", ""},
                                      {"npcComplexity", ""},
                                      {"randomizedRedeemCodesList", ""},
                                      {"ItemID", "itemID"},
                                      {"ItemSlot", "itemSlot"},
                                      {"ItemProperties", "itemProperties"},
                                      {"ItemPropeties", "itemProperties"}};

static bool IsMenuOpen() { return MainMenuManager::HasInstance() && !SceneLoadManager::IsInLoading(); }

void CloudSave::InitialLoadAfterLogin()
{
    constexpr float untilMenuShows = 0.5f;  // answers that come sooner keep nobody waiting
    LogNote("LOAD FROM {}", IsNewHere() ? "CLOUD" : "OFFLINE");
    // Both listeners are added before Synchronize, so that even an immediate answer reaches them.
    CloudStore::synchronized.Add(this, &CloudSave::OnCloudSynchronized);
    CloudStore::synchronized.Add(this, [] { MobileAchievementManager::Instance()->SignInPlayer(); });
    CloudStore::Synchronize();
    if (IsNewHere() || Platform::isPhone)
        waitStart = CallLaterInRealTime(&save, untilMenuShows, [this] { LetPlayerWait(); });
}

bool CloudSave::IsNewHere() const { return save.timeStamp.empty(); }

void CloudSave::LetPlayerWait()
{
    // After ten seconds the flag falls, and an answer that comes later no longer tries to close
    // the loader screen.
    constexpr float longest = 10;
    if (!IsMenuOpen())
        return;
    isPlayerWaiting = true;
    UIUtilityManager::Instance()->StartLoaderScreen(
        {.duration = longest, .onFullDuration = {this, [this] { isPlayerWaiting = false; }}});
}

void CloudSave::OnCloudSynchronized()
{
    // Cancelled first, or the loader screen could still open after the answer has come.
    Tweens::Cancel(waitStart);
    if (std::exchange(isPlayerWaiting, false))
        UIUtilityManager::Instance()->DoneLoaderScreen();
    if (const std::string keptAs = CloudStore::GetDamaged(); !keptAs.empty() && CloudStore::Read(CloudDataKey).empty())
        TellOfDamage(keptAs);
    // Once she has left the menu the copy is not taken in this answer, for the scene may already
    // run on the old record.
    if (!IsMenuOpen())
        return;
    if (const auto copy = ReadCloudSave())
        LoadFromCloudCallback(*copy);
}

std::optional<PlayerData_Storage> CloudSave::ReadCloudSave() const
{
    const std::string json = CloudStore::Read(CloudDataKey);
    // Starts from the record, so that members which the copy lacks keep the values of this device.
    PlayerData_Storage copy = save;
    const std::vector<std::string> misfits = FromStoredJson(copy, json, CopySpelling);
    if (!misfits.empty())
        KeepAside(json, misfits.front());
    if (json.empty() || !misfits.empty())
        return {};
    copy.KeepInRange();
    return copy;
}

/// What she has here goes on, and takes the place of the copy with the next save.
void CloudSave::KeepAside(const std::string& json, const std::string& misfit) const
{
    const std::string keptAs = CloudDataKey + "-unreadable";
    // This text has been put aside before. As each SaveToCloud reads the copy, she would otherwise
    // be told of the same damage again and again.
    if (CloudStore::Read(keptAs) == json)
        return;
    LogWarning("The copy in the cloud does not count, for {} does not fit; it is kept there as {}", misfit, keptAs);
    CloudStore::Store(keptAs, json);
    TellOfDamage(keptAs);
}

void CloudSave::TellOfDamage(const std::string& keptAs) const
{
    save.damages.push_back({"save-damaged-cloud", keptAs});
    if (IsMenuOpen())
        MainMenuManager::Instance()->TellOfDamages();
}

void CloudSave::LoadFromCloudCallback(const PlayerData_Storage& copy)
{
    // With 80 here, a copy with 80 is ignored and one with 81 is taken. On a new device even a
    // copy with 0 is taken.
    if (copy.brellineTotalRating <= save.brellineTotalRating && !IsNewHere())
        return;
    save.ReplaceRecord(copy);
    save.ofNewerVersion = FindOtherMembers(CloudStore::Read(CloudDataKey), ToJson(copy));
    save.SetLanguageUsed(copy.languageUsed);
    save.SaveAllData();
}

void CloudSave::SaveToCloud()
{
    const auto before = ReadCloudSave();
    // With 200 in the cloud and 150 here nothing is written; with equal ratings the record goes
    // up.
    if (before && before->brellineTotalRating > save.brellineTotalRating)
        return;  // it comes when the game is next started
    WriteCloudSave();
}

void CloudSave::WriteCloudSave()
{
    PlayerData_Storage copy = save;
    // The local time is passed off as system time so that its digits are printed unshifted. Only
    // the copy gets this stamp.
    copy.timeStamp =
        fmt::format("{:%d-%m-%Y %H:%M:%S}", std::chrono::sys_seconds(Platform::getLocalTime().time_since_epoch()));
    CloudStore::Store(CloudDataKey, WithMembers(ToJson(copy, CopySpelling), save.ofNewerVersion));
    CloudStore::Synchronize();
}
