#pragma once
#include "engine/base/Callback.h"
#include "engine/scene/Managers.h"
#include "game/save/SaveParts.h"

class StandScript;
struct StandSaveData;

/// Knows the stands of the canteen, which lie below it.
class StandManager : public SceneInstance<StandManager>, public ReadsSave, public WritesSave
{
public:
    void Describe(Description& description) override;

    std::vector<Ref<StandScript>> standsList;                 // as the plan board shows them
    StandScript* GetStand(const std::string& standID) const;  // null if there is none
    StandScript* GetRandomStandEmptyQueue() const;            // one that takes customers; null if none does
    StandScript* GetRandomStandNotUnlimitedStock() const;     // one whose food can run out; null if there is none

    /// For a film that the player watches. Without staff who could stay longer there is none.
    void GajiAllStaff(const Callback<>& onPaid);

    static void TellOfNewPlans();  // once the player has time, wherever she is then

    Ref<SceneObject> staffNightPos;  // where all who work there go home

    void Load(const std::vector<StandSaveData>& saved);
    std::vector<StandSaveData> Save() const;
    void ReadSave(OfflineDataManager& save) override;
    void WriteSave(OfflineDataManager& save) const override;

protected:
    void OnCreated() override;
    void OnStarted() override;

private:
    void FollowLevel();
};
