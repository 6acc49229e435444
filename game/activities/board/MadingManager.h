#pragma once
#include "engine/scene/Managers.h"
#include "game/quests/QuestID.h"
#include "game/save/SaveParts.h"
#include "game/ui/localisation/TextID.h"

class BuildItem;
struct PlayerData_Storage;

/// A poster for the wall boards. The model that shows it has its id.
struct MadingData
{
    std::string id;
    TextID nameID;
    TextID riddleID;        // tells where to look for it
    QuestID sinceQuest;     // nobody has it before that is over; empty: it can always be found
    bool isUnlock = false;  // each player has it from the beginning

    void Describe(Description& description);
};

/// Knows all posters. Which of them the player has, and which hang on a board, stands in her record.
class MadingManager : public SingletonSceneSpecific<MadingManager>, public ReadsSave
{
public:
    void Describe(Description& description) override;

    const std::vector<MadingData>& GetAll() const { return listData; }
    const MadingData* GetMadingData(const std::string& id) const;  // null if there is none
    bool IsUnlocked(const std::string& id) const;
    bool IsUsed(const std::string& id) const;
    void UnlockMading(const std::string& id);
    void UseMading(const std::string& id, bool isUsed);

    /// The posters of a board that got lost are free again, and all that she has count.
    void ReadSave(OfflineDataManager& save) override;
    bool ReadsInEachScene() const override { return true; }

protected:
    void OnSingletonReady() override { ReadSaveIfLate(*this); }

private:
    void HandleAchievement() const;
    std::string ReadBoards(const PlayerData_Storage& record) const;

    std::vector<MadingData> listData;
    std::vector<TextID> achievements;      // that count them
    std::vector<const BuildItem*> boards;  // all kinds
};
