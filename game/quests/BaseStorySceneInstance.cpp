/*
 * Leads one story through its quests in the scene. Once initialized, it restores what claimed
 * quests left behind, then waits for the player's level or sets up the current quest. Starting
 * runs a cutscene, then the start steps and the ongoing steps; completion leads to the claim, the
 * ending cutscene and the finish steps, after which currQuestID moves to the next quest and the
 * round begins again. Events for progress, level, day and night drive it from outside, and
 * currQuestID is the state they share. Many of the remaining methods are small operations that
 * pass a request to a manager.
 */
#include "game/quests/BaseStorySceneInstance.h"

#include "engine/platform/Platform.h"
#include "engine/scene/Describe.h"
#include "engine/tween/Tween.h"
#include "game/core/GameInputManager.h"
#include "game/core/GameManager.h"
#include "game/core/SwitchObjects.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/clock/DayNightManager.h"
#include "game/core/items/DataManager.h"
#include "game/core/travel/SceneLoadManager.h"
#include "game/interaction/OnTriggerGiveItem.h"
#include "game/interaction/PlayerScript.h"
#include "game/inventory/PlacedObjectStorage.h"
#include "game/map/MapScreenScript.h"
#include "game/npcs/NPCControllerScript.h"
#include "game/npcs/NPCQuestScript.h"
#include "game/npcs/NPCQuestUtility.h"
#include "game/quests/QuestManager.h"
#include "game/quests/QuestThings.h"
#include "game/quests/StoryReferenceManager.h"
#include "game/quests/dialogue/QuestDialogScript.h"
#include "game/save/OfflineDataManager.h"
#include "game/ui/popups/UIUtilityManager.h"
#include "game/ui/screens/GameUIScreensManager.h"

#include <algorithm>
#include <utility>

DESCRIBE(QuestExecutions)
{
    FIELDS(questID, beginsByItself, endsByItself, startQuest, finishQuest, onGoingExecution,
           persistentAfterFinishExecution, initializeQuest, onDayStartExecution, onNightStartExecution);
}
DESCRIBE(BaseStorySceneInstance)
{
    FIELDS(storyID, levelNotMetExecution, questExecutions, objectsToDeactivateOnInitialize, objectsAfterFinalQuest);
    OPERATION(AddQuestProgress);
    OPERATION(AutoCompleteQuest);
    OPERATION(StartAndAutoCompleteQuest);
    OPERATION(StartQuestAndCutscene);
    OPERATION(ActivateObjectsAfterChapterComplete);
    OPERATION(SetPlayerCanMove);
    OPERATION(SetPlayerLook);
    OPERATION(SetHUD);
    OPERATION(TeleportPlayer);
    OPERATION(ShowPartCompleteImage);
    OPERATION(MarkOnMap);
    OPERATION(ShowRewardScreen);
    OPERATION(ShowRewardScreenForced);
    OPERATION(ShowPopUpNotice);
    OPERATION(ShowPopUpTutorial);
    OPERATION(ShowPopUpNoticeMobileOnly);
    OPERATION(ShowPopUpTutorialMobileOnly);
    OPERATION(PlayBGM);
    OPERATION(ChangeTime);
    OPERATION(LetNightFall);
    OPERATION(SaveAllData);
    OPERATION(GiveMoney);
}

static QuestManager& Quests() { return *QuestManager::Instance(); }

void BaseStorySceneInstance::OnCreated()
{
    dialogScript = object->GetComponent<QuestDialogScript>();
    // The dialogue component takes its story from here, so the ID is set in one place.
    dialogScript->storyID = storyID;
    objectsAfterFinalQuest.DeactivateAll();
}

void BaseStorySceneInstance::OnStarted()
{
    GameManager::WaitUntilInitialize(this, &BaseStorySceneInstance::LoadCurrentQuest);
}

void BaseStorySceneInstance::LoadCurrentQuest()
{
    const QuestData* const quest = GetOngoingQuest();
    // An empty ID says that no quest is ongoing.
    StoryReferenceManager::Instance()->SetStoryInitialize(storyID, quest ? quest->quest->QuestID : "");
}

const QuestData* BaseStorySceneInstance::GetOngoingQuest() const
{
    return Quests().GetQuestDataOngoingProgress(storyID + "-1");
}

void BaseStorySceneInstance::InitializeStory(const std::string& questID)
{
    // A second call changes nothing, so the listeners below are added just once.
    if (std::exchange(isInitialized, true))
        return;
    currQuestID = questID;
    ActivateObjectsAfterChapterComplete(IsChapterComplete());
    // A first entry without a quest ID means that steps place the people. They are all hidden
    // here, and RestoreWorld then runs that entry's persistent steps, whatever has been claimed.
    const bool doStepsPlaceThem = !questExecutions.empty() && questExecutions.front().questID.empty();
    for (NPCQuestScript* npc : object->GetComponentsInChildren<NPCQuestScript>())
        if (doStepsPlaceThem)
            npc->object->SetActive(false);
        else
            npc->RefreshCurrQuest();  // they stand where the template has them
    SwitchObjects(objectsToDeactivateOnInitialize, false);
    Quests().OnAddProgress.Add(this, &BaseStorySceneInstance::EndByItself);
    Quests().OnNewQuestLevelReached.Add(this, &BaseStorySceneInstance::OnCurrentQuestLevelReached);
    DayNightManager::Instance()->OnDayStartEvent.Add(this, &BaseStorySceneInstance::OnDayStartEventCallback);
    DayNightManager::Instance()->OnNightStartEvent.Add(this, &BaseStorySceneInstance::OnNightStartEventCallback);

    // The past is restored before the current quest's steps run, so these have the last word.
    RestoreWorld();
    // Remembered for OnCurrentQuestLevelReached: a quest that waits for the level has not had its
    // initializeQuest steps yet.
    awaitsLevel = !currQuestID.empty() && !Quests().IsQuestLevelRequirementMet(currQuestID);
    if (awaitsLevel)
        QuestExecutionRunner::RunQuestExecutions(levelNotMetExecution, {storyID, currQuestID});
    else if (!currQuestID.empty())
        InitializeCurrentQuest();
    // The people are looked up after the steps have run, so they are taken as those left them.
    for (auto* person : object->GetComponentsInChildren<NPCControllerScript>())
        person->ArriveNow();
}

const QuestExecutions* BaseStorySceneInstance::Find(const std::string& questID) const
{
    // An empty ID finds nothing, even though an entry without one may exist. So Run does nothing
    // once the last quest is over and currQuestID is empty.
    const auto isIt = [&](const QuestExecutions& quest) { return !questID.empty() && quest.questID == questID; };
    const auto found = std::ranges::find_if(questExecutions, isIt);
    return found != questExecutions.end() ? &*found : nullptr;
}

// Which list of steps runs is chosen by a pointer to a member of QuestExecutions. A quest without
// an entry has no steps, and that is no error.
void BaseStorySceneInstance::Run(Steps steps, const std::string& questID) const
{
    if (const QuestExecutions* const quest = Find(questID))
        QuestExecutionRunner::RunQuestExecutions(quest->*steps, {storyID, questID});
}

/// What the quests before have left behind.
void BaseStorySceneInstance::RestoreWorld() const
{
    for (const QuestExecutions& quest : questExecutions)
    {
        // The entries must stand in the order of the story. If the first and second are claimed
        // and the third is not, the steps of two are run, and a later one is not looked at.
        // Entries without an ID never stop the loop.
        if (!quest.questID.empty() && !Quests().IsCompletedQuestClaimed(quest.questID))
            break;
        QuestExecutionRunner::RunQuestExecutions(quest.persistentAfterFinishExecution, {storyID, currQuestID});
    }
}

// True if talking is all there is to the quest: its deed is Talk, it has no ongoing steps, and no
// QuestThings below this object belong to it. Inactive ones count too, since they may not have
// been switched on yet. The quest must be known to the manager, as its record is read without a
// check.
bool BaseStorySceneInstance::IsOnlyTalk(const std::string& questID) const
{
    const auto isOfQuest = [&](const QuestThings* things) { return things->questID == questID; };
    const QuestExecutions* const steps = Find(questID);
    return Quests().GetQuestNPC(questID)->deed == Deed::Talk && (!steps || steps->onGoingExecution.empty())
           && std::ranges::none_of(object->GetComponentsInChildren<QuestThings>(/*alsoInactive*/ true), isOfQuest);
}

const QuestNPC* BaseStorySceneInstance::GetCurrentQuest() const
{
    return currQuestID.empty() ? nullptr : Quests().GetQuestNPC(currQuestID);
}

// Such quests are not resumed halfway: GoOn sends them to BeginByItself, even if they were started
// before.
bool BaseStorySceneInstance::BeginsAnew(const std::string& questID) const
{
    return IsOnlyTalk(questID) || Quests().GetQuestNPC(questID)->deed == Deed::Fight;
}

void BaseStorySceneInstance::InitializeCurrentQuest()
{
    // These steps come before GoOn, which may start a cutscene or run the ongoing steps at once.
    Run(&QuestExecutions::initializeQuest, currQuestID);
    GoOn();
}

void BaseStorySceneInstance::GoOn()
{
    // A quest in progress skips its starting cutscene and goes straight to its ongoing steps.
    if (!currQuestID.empty() && Quests().IsQuestStarted(currQuestID) && !BeginsAnew(currQuestID))
        GoOnWithQuest(currQuestID);
    else
        BeginByItself();
}

void BaseStorySceneInstance::OnCurrentQuestLevelReached(const std::string& questID)
{
    if (questID != currQuestID)
        return;
    // On the first call after waiting, the quest is set up in full, which also tries to begin it.
    // Otherwise the setup has been done, and only the beginning is tried.
    if (std::exchange(awaitsLevel, false))
        InitializeCurrentQuest();
    else
        BeginByItself();
}

void BaseStorySceneInstance::BeginByItself()
{
    const QuestExecutions* const quest = Find(currQuestID);
    const bool isLeft = quest && quest->beginsByItself && Quests().IsQuestLevelRequirementMet(currQuestID);
    // A started quest begins again here only if it is nothing but talk; a started fight is left
    // for another caller.
    if (isLeft && (!Quests().IsQuestStarted(currQuestID) || IsOnlyTalk(currQuestID)))
        StartQuestAndCutscene(currQuestID);
}

void BaseStorySceneInstance::StartStartingCutscene(const std::string& questID)
{
    // The same steps follow whether or not a cutscene was found, so a quest without one still
    // starts. The copy of the ID keeps it valid until the callback comes.
    const auto begin = [this, questID](bool hasTalked)
    {
        Run(&QuestExecutions::startQuest, questID);
        // After a talk the steps for the present time of day run too, on top of the start steps.
        // They are those of currQuestID.
        if (hasTalked)
            FollowPhase();
        Quests().PlayQuestStartSFX(questID);
        GoOnWithQuest(questID);
    };
    dialogScript->StartStartingCutscene(
        questID, {.onNotFound = {this, [begin] { begin(false); }}, .onEnd = {this, [begin] { begin(true); }}});
}

void BaseStorySceneInstance::GoOnWithQuest(const std::string& questID)
{
    // The talk was the whole task, so the quest gets its progress and is claimed without any
    // ongoing steps.
    if (IsOnlyTalk(questID))
        return AutoCompleteQuest(questID);
    LetSomebodyTake(*Quests().GetQuestNPC(questID));
    Run(&QuestExecutions::onGoingExecution, questID);
    EndByItself(questID);  // she may have left when it was done
}

/// The first who is there takes what the quest wants her to give.
void BaseStorySceneInstance::LetSomebodyTake(const QuestNPC& quest) const
{
    auto* const person = object->GetComponentInChildren<NPCControllerScript>();
    if (quest.deed != Deed::Give || !person)
        return;
    // Replaces the whole list, so that a single kind of item is asked for. The refresh comes after
    // it, to work with the new list.
    person->questUtility->giveItemInteraction->requiredItems = {DataManager::GetBuildItemData(quest.of)};
    person->questScript->RefreshCurrOngoingQuestGiveItem();
}

// Called for each progress event and when a quest goes on. Nothing happens unless the quest's
// entry asks for it and the quest is complete.
void BaseStorySceneInstance::EndByItself(const std::string& questID)
{
    const QuestExecutions* const quest = Find(questID);
    if (quest && quest->endsByItself && Quests().IsQuestComplete(questID))
        ClaimQuest(questID);
}

/// Whoever asks twice gets no second reward.
void BaseStorySceneInstance::ClaimQuest(const std::string& questID)
{
    const QuestNPC* const quest = Quests().GetQuestNPC(questID);
    // This also ends a delayed try from below if the quest was claimed in the meantime.
    if (!quest || Quests().IsCompletedQuestClaimed(questID))
        return;
    constexpr float secondsToMakeRoom = 15;
    if (!RewardData::HaveRoom(quest->rewards))
    {
        // While there is no room, it asks again every 15 seconds. Nothing is claimed and no ending
        // is shown until the rewards fit.
        CallLater(this, secondsToMakeRoom, [this, questID] { ClaimQuest(questID); });
        return;
    }
    // Claimed before the cutscene, so that another request during the talk is turned away above.
    Quests().ClaimCompletedQuest(questID);
    StartEndingCutscene(questID);
}

void BaseStorySceneInstance::StartEndingCutscene(const std::string& questID)
{
    // Runs after the cutscene, or at once in its place if there is none. The order matters:
    // FinishQuest moves currQuestID on, and GoOn then deals with the quest that follows.
    const auto finish = [this, questID]
    {
        ShowRewardScreen(questID);  // first, for what the last steps show waits until she has claimed it
        FinishQuest(questID);
        Quests().PlayQuestFinishSFX(questID);
        GoOn();
    };
    dialogScript->StartEndingCutscene(questID, {.onNotFound = {this, finish}, .onEnd = {this, finish}});
}

/// A damaged save may say that those after it are over already.
void BaseStorySceneInstance::FinishQuest(const std::string& questID)
{
    Quests().OnQuestOver.Raise(questID);
    Run(&QuestExecutions::finishQuest, questID);
    // Sets the starting point of the walk below, even if another quest was current.
    currQuestID = questID;
    // If A is finished, B is claimed already and C is not, the persistent steps of A and B run and
    // C becomes current. At the end of the chain currQuestID is empty. The body runs at least
    // once, for the quest just finished.
    do
    {
        Run(&QuestExecutions::persistentAfterFinishExecution, currQuestID);
        currQuestID = Quests().GetQuestNPC(currQuestID)->NextQuestID;
    } while (!currQuestID.empty() && Quests().IsCompletedQuestClaimed(currQuestID));
    // Asked after the walk, which may have passed over several quests.
    if (IsChapterComplete())
        ActivateObjectsAfterChapterComplete(true);
    if (!currQuestID.empty())
        LeadOn(*Quests().GetQuestNPC(currQuestID));
}

/// Whoever stands so near that the player sees them anyway.
static bool IsAtHand(const QuestNPC& quest)
{
    constexpr float near = 8;  // metres
    // The target is looked up by the name of the enum value. If there is none, the person does not
    // count as near, and a marker may be set.
    const SceneObject* const target =
        StoryReferenceManager::Instance()->GetMarkablePos(NameOfValue(quest.markableTargetIDEnum));
    // The scene is compared first, for a distance means something only within the same one.
    // Somebody 5 metres away needs no marker; somebody 8 metres away does.
    return quest.sceneLocation.name == World::GetSceneName() && target
           && PlayerScript::Instance()->GetDistanceTo(target->GetPosition()) < near;
}

/// In the main story the way to whoever comes next is shown, unless the player has marked something else.
void BaseStorySceneInstance::LeadOn(const QuestNPC& next)
{
    // A quest that cannot begin yet is not pointed to, so the player isn't led to someone who has
    // nothing for her.
    const bool canBeShown = next.questType == QuestType::MainQuest && next.isMarkable && next.CanBegin();
    if (canBeShown && !MapScreenScript::HasMarker() && !IsAtHand(next))
        MarkOnMap(next.QuestID);
}

void BaseStorySceneInstance::OnDayStartEventCallback() { Run(&QuestExecutions::onDayStartExecution, currQuestID); }
void BaseStorySceneInstance::OnNightStartEventCallback() { Run(&QuestExecutions::onNightStartExecution, currQuestID); }

// Runs the steps of the present phase without waiting for the next change between day and night.
void BaseStorySceneInstance::FollowPhase()
{
    if (DayNightManager::IsDay())
        OnDayStartEventCallback();
    else
        OnNightStartEventCallback();
}

void BaseStorySceneInstance::ActivateObjectsAfterChapterComplete(bool isDone)
{
    objectsAfterFinalQuest.ApplyAfterQuest(isDone);
}

void BaseStorySceneInstance::AddQuestProgress(const QuestID& questID) { Quests().AddQuestProgress(questID, 1); }

void BaseStorySceneInstance::AutoCompleteQuest(const QuestID& questID)
{
    // Adding progress may already claim the quest through EndByItself. The call below then returns
    // without a second reward.
    AddQuestProgress(questID);
    ClaimQuest(questID);
}

void BaseStorySceneInstance::StartAndAutoCompleteQuest(const QuestID& questID)
{
    Quests().StartQuest(questID);
    AutoCompleteQuest(questID);
}

void BaseStorySceneInstance::StartQuestAndCutscene(const QuestID& questID)
{
    // Marked as started before the cutscene. The save below does not wait for the talk to end, so
    // a game loaded from it can find the quest started; GoOn then decides whether to resume it or
    // begin anew.
    Quests().StartQuest(questID);
    StartStartingCutscene(questID);
    SaveAllData();
}

void BaseStorySceneInstance::SetPlayerCanMove(bool canMove) { PlayerScript::Instance()->SetPlayerCanMove(canMove); }
void BaseStorySceneInstance::SetPlayerLook(bool canLook) { PlayerScript::Instance()->SetLook(canLook); }
// The meaning is turned round: hiding the display is the same as being in a dialogue cutscene.
void BaseStorySceneInstance::SetHUD(bool isShown) { GameInputManager::Instance()->SetInDialogueCutscene(!isShown); }

void BaseStorySceneInstance::TeleportPlayer(Ref<SceneObject> place)
{
    // The place must be set, as it is read without a check.
    PlayerScript::Instance()->TeleportPlayer(*place);
}

void BaseStorySceneInstance::TakePlayerTo(const SceneName& place)
{
    // Placed objects are packed up while their scene is still there, before the next one is
    // loaded.
    PlacedObjectStorage::Instance()->PackUp();
    SceneLoadManager::Instance()->LoadScene(place.name, /*teleportOnArrival*/ true);
}

void BaseStorySceneInstance::ShowPartCompleteImage() { StoryReferenceManager::Instance()->ShowPartCompleteImage(); }

void BaseStorySceneInstance::MarkOnMap(const QuestID& questID)
{
    // An unknown quest leaves the marker as it is. The marker takes the scene's name as well, so
    // it can point to another scene.
    if (const QuestNPC* const quest = Quests().GetQuestNPC(questID))
        MapScreenScript::Instance()->SetMapMarkerForQuest(NameOfValue(quest->markableTargetIDEnum),
                                                          quest->sceneLocation.name);
}

// Shows the rewards in one of two ways: on a screen that the player claims them from, or as one
// notice for each. A quest unknown to the manager shows nothing.
void BaseStorySceneInstance::ShowRewardScreen(const QuestID& questID)
{
    const QuestNPC* const quest = Quests().GetQuestNPC(questID);
    if (!quest)
        return;
    if (quest->useClaimRewardScreen)
        return ShowRewardScreenForced(questID);
    for (const RewardData& reward : quest->rewards)
        reward.NotifyRewardObtained();
}

// Opens the screen whatever useClaimRewardScreen says, but not for an empty list of rewards.
void BaseStorySceneInstance::ShowRewardScreenForced(const QuestID& questID)
{
    const QuestNPC* const quest = Quests().GetQuestNPC(questID);
    if (quest && !quest->rewards.empty())
        GameUIScreensManager::Instance()->OpenRewardScreen(quest->rewards);
}

// Both kinds of pop-up hold the game and its input while they are open.
static void ShowPopUp(PopUpWindowType type, const TextID& text)
{
    UIUtilityManager::Instance()->ShowPopUpWindow(
        {.type = type, .contents = {{.contentStringID = text}}, .lockInputAndPauseGame = true});
}

void BaseStorySceneInstance::ShowPopUpNotice(const TextID& text) { ShowPopUp(PopUpWindowType::Notice, text); }
void BaseStorySceneInstance::ShowPopUpTutorial(const TextID& text) { ShowPopUp(PopUpWindowType::Tutorial, text); }

void BaseStorySceneInstance::ShowPopUpNoticeMobileOnly(const TextID& text)
{
    // Elsewhere the call does nothing, so the same steps can serve all platforms.
    if (Platform::isPhone)
        ShowPopUpNotice(text);
}

void BaseStorySceneInstance::ShowPopUpTutorialMobileOnly(const TextID& text)
{
    if (Platform::isPhone)
        ShowPopUpTutorial(text);
}

void BaseStorySceneInstance::PlayBGM(const AudioID& music) { AudioManager::Instance()->PlayBGM(music); }
void BaseStorySceneInstance::ChangeTime(float hour) { DayNightManager::Instance()->timeOfDay = hour; }
void BaseStorySceneInstance::LetNightFall()
{
    constexpr float untilItIsDark = 1.5f;
    const DayNightManager& clock = *DayNightManager::Instance();
    // Moves the clock only by day, so a call at night does not set it back. If night starts at 19,
    // it becomes 20.5.
    if (DayNightManager::IsDay())
        ChangeTime(clock.nightStartsDayEnds + untilItIsDark);
}

void BaseStorySceneInstance::SaveAllData() { OfflineDataManager::Instance()->SaveAllData(); }

void BaseStorySceneInstance::GiveMoney(float lp) { GameManager::Instance()->AddCurrency(CurrencyType::Lp, lp); }
