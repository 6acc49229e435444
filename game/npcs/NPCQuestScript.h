#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"
#include "game/quests/QuestID.h"

class BaseStorySceneInstance;
class NPCQuestUtility;
struct QuestNPC;

/// Offers a chain of quests, one after the other: lets the player begin each, pay or hand over what it asks for, and
/// claims it. Below a story's director that chain is the story's.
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
    void ShowQuestLook();  // only the marker

    bool IsQuestStarted() const;
    std::string GetCurrQuestID() const;  // none: the chain is over

protected:
    void OnCreated() override;
    void OnStarted() override;

private:
    void LoadCurrentQuest();
    void GoOnWithChain(const std::string& claimed);
    void EndHandover(const std::string& finished);
    void BeginQuest();
    void ClaimQuest();
    void FindCurrentQuest();
    void SetTriggersForHandover(void (NPCQuestUtility::*setHandover)(bool));

    Ref<BaseStorySceneInstance> story;  // the director above them, if there is one
    QuestID startingQuestID;
    const QuestNPC* currentQuest = nullptr;  // null: the chain is over
    Event<> onFinishQuest;                   // told when a scene begins after that
    NPCQuestUtility* questUtility = nullptr;
};
