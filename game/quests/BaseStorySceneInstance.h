#pragma once
#include "engine/scene/Scene.h"
#include "game/core/audio/AudioID.h"
#include "game/quests/ObjectsActivateDeactivateAfterQuest.h"
#include "game/quests/steps/QuestExecutions.h"
#include "game/ui/localisation/TextID.h"

class QuestDialogScript;
struct QuestData;
struct QuestNPC;
struct SceneName;

/// Directs a chain of quests in its scene: what changes with each of them, and how everything is when the player comes
/// back. All who belong to the story lie below it.
class BaseStorySceneInstance : public Component
{
public:
    void Describe(Description& description) override;

    std::string storyID;  // the file of the chain: "gorengan"
    const std::vector<QuestExecutions>& GetQuestExecutions() const { return questExecutions; }

    virtual void InitializeStory(const std::string& questID);  // which comes next or goes on; none: all are over
    const QuestData* GetOngoingQuest() const;                  // or the one to be had; null: all are over
    void StartStartingCutscene(const std::string& questID);
    void StartEndingCutscene(const std::string& questID);
    void ClaimQuest(const std::string& questID);        // as soon as there is room for its rewards
    bool BeginsAnew(const std::string& questID) const;  // with its first talk, if the player has left in the middle
    const QuestNPC* GetCurrentQuest() const;            // null: all are over

    // For data.
    void AddQuestProgress(const QuestID& questID);
    void AutoCompleteQuest(const QuestID& questID);
    void StartAndAutoCompleteQuest(const QuestID& questID);
    void StartQuestAndCutscene(const QuestID& questID);
    virtual void ActivateObjectsAfterChapterComplete(bool isDone);
    void SetPlayerCanMove(bool canMove);
    void SetPlayerLook(bool canLook);
    void SetHUD(bool isShown);  // and she can move
    void TeleportPlayer(Ref<SceneObject> place);
    void ShowPartCompleteImage();
    void MarkOnMap(const QuestID& questID);         // whoever gives that quest
    void ShowRewardScreen(const QuestID& questID);  // or a few lines, as the quest wants it
    void ShowRewardScreenForced(const QuestID& questID);
    void ShowPopUpNotice(const TextID& text);
    void ShowPopUpTutorial(const TextID& text);
    void ShowPopUpNoticeMobileOnly(const TextID& text);  // on phones
    void ShowPopUpTutorialMobileOnly(const TextID& text);
    void PlayBGM(const AudioID& music);
    void ChangeTime(float hour);
    void LetNightFall();  // so that nobody has to wait for it
    void SaveAllData();
    void GiveMoney(float lp);  // a coin in passing, of which no notice tells

protected:
    void OnCreated() override;
    void OnStarted() override;
    virtual bool IsChapterComplete() const { return currQuestID.empty(); }
    static void TakePlayerTo(const SceneName& place);  // with what she has put down here

    std::string currQuestID;

private:
    using Steps = QuestSteps QuestExecutions::*;
    const QuestExecutions* Find(const std::string& questID) const;
    void Run(Steps steps, const std::string& questID) const;
    bool IsOnlyTalk(const std::string& questID) const;

    void LoadCurrentQuest();
    void RestoreWorld() const;
    void InitializeCurrentQuest();
    void OnCurrentQuestLevelReached(const std::string& questID);
    void GoOn();  // with what comes next, if nobody has to give it
    void BeginByItself();
    void GoOnWithQuest(const std::string& questID);
    void LetSomebodyTake(const QuestNPC& quest) const;
    void EndByItself(const std::string& questID);
    void FinishQuest(const std::string& questID);
    void LeadOn(const QuestNPC& next);

    void OnDayStartEventCallback();
    void OnNightStartEventCallback();
    void FollowPhase();

    QuestSteps levelNotMetExecution;
    std::vector<QuestExecutions> questExecutions;  // in the order of the chain
    std::vector<Ref<SceneObject>> objectsToDeactivateOnInitialize;
    ObjectsActivateDeactivateAfterQuest objectsAfterFinalQuest;

    QuestDialogScript* dialogScript = nullptr;
    bool isInitialized = false;
    bool awaitsLevel = false;  // for the current quest
};
