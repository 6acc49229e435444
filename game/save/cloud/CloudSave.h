#pragma once
#include "engine/base/Entity.h"
#include "engine/tween/Tween.h"

#include <optional>

class OfflineDataManager;
struct PlayerData_Storage;

/// The copy of the player's record that follows her to her other devices. If it has earned more than the record, or
/// there is none yet, it takes its place, but never while she plays.
class CloudSave : public Entity
{
public:
    explicit CloudSave(OfflineDataManager& save) : save(save) {}

    void InitialLoadAfterLogin();  // once in a run, when the record has been read
    void SaveToCloud();            // unless more has been earned there
    void WriteCloudSave();         // in any case

private:
    bool IsNewHere() const;  // nothing has been saved on this device
    void OnCloudSynchronized();
    std::optional<PlayerData_Storage> ReadCloudSave() const;
    void KeepAside(const std::string& json, const std::string& misfit) const;
    void TellOfDamage(const std::string& keptAs) const;
    void LoadFromCloudCallback(const PlayerData_Storage& copy);
    void LetPlayerWait();

    OfflineDataManager& save;
    TweenId waitStart = 0;
    bool isPlayerWaiting = false;
};
