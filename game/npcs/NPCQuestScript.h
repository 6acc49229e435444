#pragma once
#include "engine/scene/Scene.h"

class BaseStorySceneInstance;
class NPCQuestUtility;
struct QuestData;

/// Speaks and listens for the director above them: shows what there is for the player, tells her what is still missing,
/// and takes what a quest asks for.
class NPCQuestScript : public Component
{
public:
    void Describe(Description& description) override;

    bool HasSomethingToSay() const;  // else they wait until the player has done what they asked for
    void InteractQuestNPC();         // she talks to them

    // For their triggers.
    void ProgressQuestPayMoney();
    void ProgressQuestGiveItem();

    // Show what they have for her now.
    void RefreshCurrQuest();
    void RefreshCurrOngoingQuestGiveItem();  // and take things, until it is enough
    void RefreshCurrOngoingQuestPayMoney();
    void ShowQuestLook();  // only the marker; nothing at all when the chain is over

    bool IsQuestStarted() const;
    std::string GetCurrQuestID() const;  // none: the chain is over

protected:
    void OnCreated() override;

private:
    const QuestData* FindQuest() const;
    void FollowQuests(const std::string&);
    void TakeWhatSheHas() const;
    void SetTriggersForHandover(void (NPCQuestUtility::*setHandover)(bool));

    Ref<BaseStorySceneInstance> story;
    NPCQuestUtility* questUtility = nullptr;
};
