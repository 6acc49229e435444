#pragma once
#include "engine/scene/Managers.h"
#include "game/core/GameManager.h"
#include "game/quests/errands/MiniQuestData.h"
#include "game/save/SavedRecords.h"

/// An errand that the player is on. Without one it is false.
struct MiniQuestHolder
{
    const BaseMiniQuestData* MiniQuestData = nullptr;
    MiniQuestSaveData* saved = nullptr;  // in her record; the next errand can move it

    explicit operator bool() const { return MiniQuestData; }
    bool IsCompleted() const;
    float GetShareDone() const;         // 0 to 1
    ErrandPlace FindNextPlace() const;  // where it goes on: there, or back at who has asked her
    bool CanGoOn() const;               // whoever she needs there has time
};

/// Counts how far the player is with her errands. She has them wherever she goes: one of each who gives some.
class MiniQuestManager : public SceneInstance<MiniQuestManager>
{
public:
    void Describe(Description& description) override;

    std::vector<MiniQuestHolder> GetActiveMiniQuests() const;  // the oldest first
    MiniQuestHolder GetActiveMiniQuest(const std::string& npcID) const;
    MiniQuestHolder FindMiniQuest(const std::string& questID) const;

    bool IsMiniQuestAcceptable(const std::string& questID) const;  // else she is told why not
    void AddMiniQuest(const std::string& questID, const std::string& npcID);
    bool ClaimMiniQuest(const std::string& npcID);      // false: she has no room for its rewards, and knows
    void AbandonMiniQuest(const std::string& questID);  // she can ask for it again

    // What she carries for it.
    bool HasItemToCarry(const BaseMiniQuestData& quest) const;
    void HandOverItem(const BaseMiniQuestData& quest) const;  // and take what she has to bring back
    void ReplaceLostItem(const std::string& npcID);           // nothing is lost: the errand begins anew, if it must

    Event<> onMiniQuestsChanged;  // one has begun, got on or ended

    /// Calls the operation then, and before that once the scene has loaded.
    template <class T> void Follow(T* receiver, void (T::*operation)())
    {
        onMiniQuestsChanged.Add(receiver, operation);
        GameManager::WaitUntilInitialize(receiver, operation);
    }

protected:
    void OnCreated() override;

private:
    void TellOnTheWay() const;
    void AddProgressMiniQuest(Deed deed, const std::string& target);
};
