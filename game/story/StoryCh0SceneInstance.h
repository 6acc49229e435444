#pragma once
#include "game/core/PlayerHold.h"
#include "game/core/items/StandID.h"
#include "game/quests/BaseStorySceneInstance.h"
#include "game/ui/popups/PopUpNotice.h"

class BuildItem;
class CustomerScript;
class OnTriggerOpenCloseBrelline;

/// The first days: Sari hands over the canteen. Until she has gone, time and customers wait for the player.
class StoryCh0SceneInstance : public BaseStorySceneInstance
{
public:
    void Describe(Description& description) override;
    void InitializeStory(const std::string& questID) override;
    void ActivateObjectsAfterChapterComplete(bool isDone) override;

    // For data; the number is that of the quest.
    void Q1SpawnCustomer();
    void Q3DropLitter();
    void ShowPopUpQ4();
    void ActivateObjectsAfterQ4(bool isDone);
    void Q5AutoLanjutQ6();
    void ShowPopUpQ7();
    void ActivateObjectsAfterQ7(bool isDone);
    void ShowPopUpQ10();
    void ActivateObjectsAfterQ10(bool isDone);
    void Q11GiveFruit();  // unless she has some
    void ShowPopUpQ12();
    void Q14SpawnGuru();
    void SetIsInTutorial(bool isIn);
    void ToggleOpenBrelline();

protected:
    bool IsChapterComplete() const override;

private:
    Routine BringFirstCustomer();
    Routine BringGuru();
    CustomerScript* Spawn(const SceneObject* original) const;

    Ref<SceneObject> q1CustSpawnPos, q2Arrow;
    StandID q1StandTarget;
    const SceneObject* q1Customer = nullptr;
    const SceneObject* q14Guru = nullptr;
    const BuildItem* q11Fruit = nullptr;
    ObjectsActivateDeactivateAfterQuest objectsAfterQ4, objectsAfterQ7, objectsAfterQ10;
    Ref<OnTriggerOpenCloseBrelline> interactionOpenCloseBrelline;
    std::vector<PopUpWindowContent> tutorialQ1PopUpContent, tutorialQ4PopUpContent, tutorialQ7PopUpContent,
        tutorialQ10PopUpContent, tutorialQ12PopUpContent;

    Ref<CustomerScript> customer;
    PlayerHold hold;
};
