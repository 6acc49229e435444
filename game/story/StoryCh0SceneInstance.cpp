#include "game/story/StoryCh0SceneInstance.h"

#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "engine/tween/Tween.h"
#include "game/canteen/CustomerScript.h"
#include "game/canteen/CustomerSpawnerScript.h"
#include "game/canteen/OnTriggerOpenCloseBrelline.h"
#include "game/canteen/StandManager.h"
#include "game/core/GameInputManager.h"
#include "game/core/items/BuildItem.h"
#include "game/extensions/SpawnTrashScript.h"
#include "game/extensions/TrashManager.h"
#include "game/inventory/InventoryManager.h"
#include "game/quests/QuestManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/ui/popups/OneTimePopUpManagers.h"
#include "game/ui/popups/UIUtilityManager.h"
#include "game/ui/screens/GameUIScreensManager.h"

DESCRIBE(StoryCh0SceneInstance)
{
    BaseStorySceneInstance::Describe(description);
    FIELDS(q1CustSpawnPos, q2Arrow, q1StandTarget, q1Customer, q14Guru, q11Fruit, objectsAfterQ4, objectsAfterQ7,
           objectsAfterQ10, interactionOpenCloseBrelline, tutorialQ1PopUpContent, tutorialQ4PopUpContent,
           tutorialQ7PopUpContent, tutorialQ10PopUpContent, tutorialQ12PopUpContent);
    OPERATION(Q1SpawnCustomer);
    OPERATION(Q3DropLitter);
    OPERATION(ShowPopUpQ4);
    OPERATION(ActivateObjectsAfterQ4);
    OPERATION(Q5AutoLanjutQ6);
    OPERATION(ShowPopUpQ7);
    OPERATION(ActivateObjectsAfterQ7);
    OPERATION(ShowPopUpQ10);
    OPERATION(ActivateObjectsAfterQ10);
    OPERATION(Q11GiveFruit);
    OPERATION(ShowPopUpQ12);
    OPERATION(Q14SpawnGuru);
    OPERATION(SetIsInTutorial);
    OPERATION(ToggleOpenBrelline);
}

void StoryCh0SceneInstance::InitializeStory(const std::string& questID)
{
    for (const auto* objects : {&objectsAfterQ4, &objectsAfterQ7, &objectsAfterQ10})
        objects->ApplyAfterQuest(false);
    BaseStorySceneInstance::InitializeStory(questID);
}

bool StoryCh0SceneInstance::IsChapterComplete() const
{
    return QuestManager::Instance()->IsCompletedQuestClaimed("Story0-12");
}

void StoryCh0SceneInstance::ActivateObjectsAfterChapterComplete(bool isDone)
{
    BaseStorySceneInstance::ActivateObjectsAfterChapterComplete(isDone);
    SetIsInTutorial(!isDone);
    OfflineDataManager::Instance()->isTutorialFinished = isDone;
}

void StoryCh0SceneInstance::SetIsInTutorial(bool isIn) { QuestManager::Instance()->isInTutorial = isIn; }

static void ShowLesson(const std::vector<PopUpWindowContent>& pages)
{
    UIUtilityManager::Instance()->ShowPopUpWindow(
        {.type = PopUpWindowType::Tutorial, .contents = pages, .lockInputAndPauseGame = true});
}

void StoryCh0SceneInstance::ShowPopUpQ4() { ShowLesson(tutorialQ4PopUpContent); }
void StoryCh0SceneInstance::ShowPopUpQ7() { ShowLesson(tutorialQ7PopUpContent); }
void StoryCh0SceneInstance::ShowPopUpQ10() { ShowLesson(tutorialQ10PopUpContent); }
void StoryCh0SceneInstance::ShowPopUpQ12()
{
    CallLater(this, 0.5f, [this] { ShowLesson(tutorialQ12PopUpContent); });
    OneTimePopUpManagers::NoteAsShown(OneTimePopUpType::Respect);  // that is one of its pages
}

void StoryCh0SceneInstance::ActivateObjectsAfterQ4(bool isDone) { objectsAfterQ4.ApplyAfterQuest(isDone); }
void StoryCh0SceneInstance::ActivateObjectsAfterQ7(bool isDone) { objectsAfterQ7.ApplyAfterQuest(isDone); }
void StoryCh0SceneInstance::ActivateObjectsAfterQ10(bool isDone) { objectsAfterQ10.ApplyAfterQuest(isDone); }

CustomerScript* StoryCh0SceneInstance::Spawn(const SceneObject* original) const
{
    StandScript& stand = *StandManager::Instance()->GetStand(q1StandTarget);
    return &CustomerSpawnerScript::Instance()->ForceSpawnCustomer(*original, stand, q1CustSpawnPos->GetPosition());
}

void StoryCh0SceneInstance::Q1SpawnCustomer() { StartRoutine(BringFirstCustomer()); }

Routine StoryCh0SceneInstance::BringFirstCustomer()
{
    customer = Spawn(q1Customer);
    hold.Set(true);
    GameInputManager::Instance()->SetHUDDisabled(true);
    co_await Until([this] { return !customer || customer->state == CustomerState::IdleInQueue; });
    hold.Set(false);
    GameInputManager::Instance()->SetHUDDisabled(false);
    ShowLesson(tutorialQ1PopUpContent);
    q2Arrow->SetActive(true);
}

void StoryCh0SceneInstance::Q3DropLitter()
{
    if (TrashManager::Instance()->GetCurrentTrash() == 0)
        SpawnTrashScript::Instance()->SpawnTrash();
}

void StoryCh0SceneInstance::Q5AutoLanjutQ6()
{
    GameUIScreensManager::Instance()->CloseCurrOpenedScreen();
    StartAndAutoCompleteQuest("Story0-6");
}

void StoryCh0SceneInstance::Q11GiveFruit()
{
    InventoryManager& inventory = *InventoryManager::Instance();
    if (!inventory.globalBag.HasItem(q11Fruit->itemID) && !inventory.hand.HasItem(q11Fruit->itemID))
        inventory.globalBag.AddItem(*q11Fruit, {.notify = true});
}

void StoryCh0SceneInstance::Q14SpawnGuru() { StartRoutine(BringGuru()); }

/// Other customers may be in her way, or she may lose her patience: then she tries again.
Routine StoryCh0SceneInstance::BringGuru()
{
    while (true)
    {
        customer = Spawn(q14Guru);
        co_await Until([this] { return !customer || customer->state == CustomerState::WalkToChair; });
        if (customer)
            co_return AddQuestProgress("Story0-14");
    }
}

void StoryCh0SceneInstance::ToggleOpenBrelline()
{
    if (interactionOpenCloseBrelline && !OfflineDataManager::Instance()->isBrellineOpen)
        interactionOpenCloseBrelline->Execute();
}
