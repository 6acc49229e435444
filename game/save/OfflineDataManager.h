#pragma once
#include "engine/platform/StoredFile.h"
#include "engine/scene/Managers.h"
#include "game/save/PlayerData_Storage.h"
#include "game/save/SaveParts.h"
#include "game/save/cloud/CloudSave.h"

#include <map>
#include <set>

/// What a save does beside writing the record.
struct SaveSwitches
{
    bool toCloud = false;   // for her other devices, too
    bool showIcon = false;  // tells the player
};

/// What was found when a stored record could not be read as it is.
struct SaveDamage
{
    std::string textID;  // tells the player
    std::string keptAs;
};

/// What was going on in a scene when it was left, for this run only.
struct SceneActiveEventsData
{
    std::string sceneName;
    std::vector<std::string> activeEventsList;
};

/// Holds the record of the player for the whole run. Everybody reads its members, and changes those that are theirs;
/// each save writes all of them.
class OfflineDataManager : public Singleton<OfflineDataManager>, public PlayerData_Storage
{
public:
    void Describe(Description& description) override;

    bool hasFinishedLoadSaveFile = false;  // before that the record is worth nothing
    bool localSaveOnly = false;            // nothing goes to the cloud, nor comes from there
    std::vector<SaveDamage> damages;       // that she has not heard of yet
    std::string ofNewerVersion;            // members of the record that this version does not know, as text

    // Settings that others follow.
    void SetBGMVol(float volume);
    void SetSFXVol(float volume);
    void SetLanguageUsed(Language language);
    Event<float> onBGMValueChanged;
    Event<float> OnSFXValueChanged;
    Event<Language> onLanguagedChanged;

    // For this run only.
    std::vector<SceneActiveEventsData> activeEventsList;
    std::map<std::string, std::string> lastVisitor;  // of each group of events
    std::map<std::string, int> lastTalk;             // of each visitor
    bool isBrellineOpen = false;

    static PlayerData_Storage NewPlayer();  // on this platform
    void LoadDataOffline();
    void ResetAllData(bool save);                   // as a new player begins
    void LogOut();                                  // the same on this device only
    void ReplaceRecord(PlayerData_Storage record);  // all managers load again
    bool IsRedeemCodeRewardIdExists(const std::string& rewardID) const;

    // Saves. Only those managers are asked that have taken over what the record has for them; for all others it keeps
    // what it has.
    void SaveAllData(SaveSwitches switches = {});
    void ManualSave();  // the player waits for it

    void GiveTo(ReadsSave& manager);
    void NoteLoaded(const Entity& manager) { loadedManagers.insert(manager.id); }
    bool HasLoaded(const Entity& manager) const { return loadedManagers.contains(manager.id); }

    // What belongs to one scene each. Entries of other scenes stay.
    void MergeChests(const std::vector<ChestSaveData>& chests);
    void MergeControls(const std::vector<ControlButtonSaveData>& controls);  // others come with other scenes
    void SaveEventTimer(const std::vector<EventGroupTimerData>& timers);
    void SaveListItemGround(const std::string& scene, const std::vector<ItemGroundedWithPropertiesSaveData>& items);
    void SaveSceneActiveEvents(const std::string& scene, const std::vector<std::string>& events);
    std::vector<std::string> LoadSceneActiveEvents(const std::string& scene) const;

    /// Null if she has never left that scene, which is as it was made then.
    const std::vector<ItemGroundedWithPropertiesSaveData>* GetListItemGroundThisScene(const std::string& scene) const;

protected:
    void OnSingletonReady() override;
    void OnStarted() override;
    void OnFrame() override;

private:
    bool KnowsItsPart(const WritesSave& manager) const;
    void TakeOver(const std::string& json);
    void WriteLocalSave();

    std::unique_ptr<StoredFile> file;
    std::unique_ptr<CloudSave> cloud;  // null if everything stays here
    std::set<std::uint32_t> loadedManagers;
    bool isFailureTold = false;  // since the player last saw that the game was saved
};
