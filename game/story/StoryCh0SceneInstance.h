/*
 * Offers quest data the steps of the tutorial chapter and keeps the places, people and pages they
 * need. Operations with a bool switch objects to that state at once; those with a quest ID begin
 * or check something for that quest. The private routines run over many frames and share customer
 * and hold, so a change to either affects more than one step.
 */
#pragma once
#include "game/core/PlayerHold.h"
#include "game/core/items/StandID.h"
#include "game/quests/BaseStorySceneInstance.h"
#include "game/ui/popups/PopUpNotice.h"

class BuildItem;
class CustomerScript;
class GuideArrow;
class NPCControllerScript;
class NpcMovement;
class OnTriggerOpenCloseBrelline;
class SchoolDay;

/// The first day: Sari hands over the canteen. Until she has gone, time and customers wait for the player.
class StoryCh0SceneInstance : public BaseStorySceneInstance
{
public:
    void Describe(Description& description) override;
    void ActivateObjectsAfterChapterComplete(bool isDone) override;

    // For data. The number is that of the quest; what is told the quest ends it, too.
    void Q1SpawnCustomer(const QuestID& quest);
    void Q3DropLitter(const QuestID& quest);
    // Opens at once, unlike the lessons for quests 9 and 12, which come after a delay.
    void ShowPopUpQ4() { ShowLesson(tutorialQ4PopUpContent); }
    void ActivateObjectsAfterQ4(bool isDone) { objectsAfterQ4.ApplyAfterQuest(isDone); }
    void Q5OpenJuice(const QuestID& quest);
    void Q6StartMixer(const QuestID& quest);
    void ShowPopUpQ7() { ShowLesson(tutorialQ7PopUpContent); }
    void ActivateObjectsAfterQ7(bool isDone) { objectsAfterQ7.ApplyAfterQuest(isDone); }
    void Q8BuyFruit();
    void ShowPopUpQ9();
    void ShowPopUpQ10() { ShowLesson(tutorialQ10PopUpContent); }
    void Q11FillJuice(const QuestID& quest);
    void ShowPopUpQ12();
    void Q12SayGoodbye();
    void Q13EndLessons();
    void Q14SpawnGuru(const QuestID& quest);

protected:
    void OnCreated() override;
    bool IsChapterComplete() const override;

private:
    static void ShowLesson(const std::vector<PopUpWindowContent>& pages);
    bool IsGoingOn(const std::string& questID) const;
    void Spawn(const SceneObject* original);

    Routine BringFirstCustomer(QuestID quest);
    Routine AwaitCleanFloor(QuestID quest);
    // Holds the pupil by Ref because it runs on long after its caller has moved on.
    Routine PayAndLitter(Ref<NpcMovement> pupil, QuestID quest);
    void DropCup() const;
    Routine LetMixerRun(QuestID quest);
    Routine AwaitJuice(QuestID quest);
    SceneObject* FindFruit() const;
    Routine SayGoodbye();
    Routine BringGuru(QuestID quest);
    Routine MarkLunch(QuestID quest);

    Ref<GuideArrow> arrow;
    Ref<NPCControllerScript> sari, guru;
    // Empty before the first Spawn and again once he is gone or taken over, so check it after each
    // wait.
    Ref<CustomerScript> customer;  // whom the story has sent
    // In use while the first customer walks to the stand.
    PlayerHold hold;

    // The stand for the pupil and, much later, for the guru, whose lunch is this stand's food.
    StandID q1StandTarget;
    Ref<SceneObject> q1CustSpawnPos;
    // An original to spawn copies from, not somebody in the scene. The same goes for q13Customer
    // and q14Guru.
    const SceneObject* q1Customer = nullptr;
    Ref<SceneObject> q2Arrow;  // where she serves him
    const BuildItem* q3Litter = nullptr;
    Ref<SceneObject> q3LitterPos, q3Bin;
    Ref<SceneObject> q6Mixer, q6Plug;
    StandID q11Stand;
    const BuildItem* q11Fruit = nullptr;
    Ref<SceneObject> q11StandPos;
    // The gate is also where the littering pupil walks off to, and what the player looks at when
    // the bell rings.
    Ref<SceneObject> q12Chair, q12Gate;
    Ref<SceneObject> q13Corner;
    const SceneObject* q13Customer = nullptr;
    // May be left empty; the code checks it before use, as it does interactionOpenCloseBrelline.
    Ref<SchoolDay> q13School;
    const SceneObject* q14Guru = nullptr;
    Ref<SceneObject> q14StandPos, q14Aside;

    ObjectsActivateDeactivateAfterQuest objectsAfterQ4, objectsAfterQ7;
    Ref<OnTriggerOpenCloseBrelline> interactionOpenCloseBrelline;
    std::vector<PopUpWindowContent> tutorialQ1PopUpContent, tutorialQ3PopUpContent, tutorialQ4PopUpContent,
        tutorialQ7PopUpContent, tutorialQ9PopUpContent, tutorialQ10PopUpContent, tutorialQ12PopUpContent;
};
