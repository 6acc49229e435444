#pragma once
#include "engine/scene/Managers.h"
#include "game/save/SaveParts.h"

#include <functional>

/// Knows the litter that lies in the canteen. The more there is, the less popular the canteen becomes.
class TrashManager : public SingletonSceneSpecific<TrashManager>, public ReadsSave
{
public:
    void Describe(Description& description) override;

    static constexpr int MAXIMUM_TRASH = 20;
    int GetCurrentTrash() const { return currentTrash; }
    float GetTrashPercentageExp() const;  // the share of a rating that the canteen gets
    Event<int> OnTrashChanged;            // told how much there is

    // Only in the canteen.
    void AddTrashGameobject(SceneObject& trash, int amount, bool showPopups);
    bool RemoveTrashGameobject(SceneObject& trash);  // false if it was not there
    using Choice = std::function<bool(const SceneObject& trash)>;
    SceneObject* GetTrashGameobject(const Choice& isWanted = {}) const;  // what has lain there for longest; or null
    Event<SceneObject*> OnTrashAdded, OnTrashRemoved;

    void Load();  // the litter tells of itself then
    void ReadSave(OfflineDataManager&) override { Load(); }
    bool ReadsInEachScene() const override { return true; }

protected:
    void OnSingletonReady() override;

private:
    void SetCurrentTrash(int count);
    void WarnOf(int count) const;
    bool IsInCanteen() const;

    SceneName brellineScene;
    int trashCountLowPenalty = 5, trashCountMedPenalty = 10, trashCountHighPenalty = 15;
    float lowPenalty = 0.1f, medPenalty = 0.4f, highPenalty = 0.75f;

    int currentTrash = 0;
    std::vector<Ref<SceneObject>> trashGameobjectList;  // the oldest first
};
