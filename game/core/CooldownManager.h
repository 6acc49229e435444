#pragma once
#include "engine/scene/Managers.h"
#include "game/save/SaveParts.h"

struct CooldownSaveData;

/// One waiting time, for example until the fish bite again.
struct CooldownData
{
    std::string cooldownID;
    float cooldownDur = 0;
    float timer = 0;  // since it began

    void Describe(Description& description);
    bool IsDone() const { return timer >= cooldownDur; }
};

/// Counts the waiting times of things that may be repeated only after a while, in all scenes and runs.
class CooldownManager : public SingletonSceneSpecific<CooldownManager>, public ReadsSave, public WritesSave
{
public:
    void Describe(Description& description) override;

    // What it does not know is never done.
    bool IsCooldownDone(const std::string& id);
    void StartCooldown(const std::string& id);
    float GetRemainingCooldown(const std::string& id);  // -1 if it does not know it

    void LoadCooldowns(const std::vector<CooldownSaveData>& saved);
    std::vector<CooldownSaveData> SaveCooldowns() const;
    void ReadSave(OfflineDataManager& save) override;
    void WriteSave(OfflineDataManager& save) const override;

protected:
    void OnSingletonReady() override;

private:
    CooldownData* FindCooldown(const std::string& id);
    Routine TickCooldowns();

    float cooldownUpdateDelay = 0.5f;
    std::vector<CooldownData> cooldowns;
};
