#pragma once
#include "engine/scene/Scene.h"
#include "game/quests/errands/MiniQuestData.h"

class NPCQuestUtility;
class QuestDialogScript;

/// Gives out errands, one at a time, and says thank you. What is said of "mini-tooth" is in data/LanguageLibrary:
/// "mini-tooth-start" to offer it, "-reminder" as long as it is not done, and "-finish".
class NPCMiniQuest : public Component
{
public:
    void Describe(Description& description) override;

    void InteractMiniQuest();
    void AcceptMiniQuest();  // said with the line that hands it out

    /// While a story has him, he still says thank you when she comes by.
    void MeetPlayer(SceneObject& himself);

protected:
    void OnCreated() override;
    void OnStarted() override;

private:
    std::vector<MiniQuestID> FindPossible() const;
    void AcceptAvailableQuest();
    void ClaimRewardQuestID();
    void RefreshMiniQuestState();

    std::vector<MiniQuestID> QuestIDs;

    std::string offeredQuestID;
    bool isPlayerNear = false;
    NPCQuestUtility* questUtility = nullptr;
    QuestDialogScript* dialogScript = nullptr;
};
