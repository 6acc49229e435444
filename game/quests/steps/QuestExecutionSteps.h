#pragma once
#include "engine/scene/Event.h"
#include "game/core/CurrencyType.h"
#include "game/quests/ItemToAddRemove.h"
#include "game/quests/steps/BaseQuestExecution.h"

#include <map>

class Animator;
class AnimatorMachine;
class BuildItem;
class NPCControllerScript;
class OnTriggerGiveItem;
class OnTriggerPayMoney;
class SceneObject;

class AddRemoveItemExecution : public BaseQuestExecution
{
public:
    void Describe(Description& description) override;
    void Execute(const QuestArguments& args) override;

private:
    std::vector<ItemToAddRemove> itemsToAdd, itemsToRemove;
};

class DayNightExecution : public BaseQuestExecution
{
public:
    void Describe(Description& description) override;
    void Execute(const QuestArguments& args) override;

private:
    QuestSteps allOtherTimeExecution;  // if there are none for the time
    QuestSteps dayExecution, nightExecution;
};

/// Calls anything.
class GenericEventExecution : public BaseQuestExecution
{
public:
    void Describe(Description& description) override;
    void Execute(const QuestArguments&) override { genericEvent.Raise(); }

private:
    Event<> genericEvent;
};

/// What somebody wants to have. With an NPC, the quest says whether they take it now.
class GiveItemInteractionChangeExecution : public BaseQuestExecution
{
public:
    void Describe(Description& description) override;
    void Execute(const QuestArguments& args) override;

private:
    Ref<NPCControllerScript> npcWithGiveItemInteraction;
    Ref<OnTriggerGiveItem> giveItemInteraction;
    bool isSetActiveStateInteractable = false, newActiveStateInteractableTo = false;
    bool changeRequiredItems = false;
    std::vector<const BuildItem*> requiredItems;
    bool changeRequiredItemProperties = false;  // else any will do from now on
    std::vector<std::string> requiredItemProperties;
};

class HaventStartedOrOnGoingExecution : public BaseQuestExecution
{
public:
    void Describe(Description& description) override;
    void Execute(const QuestArguments& args) override;

private:
    QuestSteps haventStartedExecution, onGoingExecution;
};

/// Only while nobody of the same story speaks.
class IsNotInCutsceneExecution : public BaseQuestExecution
{
public:
    void Describe(Description& description) override;
    bool CanExecute(const QuestArguments& args) const override;
    void Execute(const QuestArguments& args) override;

private:
    QuestSteps executions;
};

/// Somebody walks. If the player comes only later, they are there already.
class NPCMoveExecution : public BaseQuestExecution
{
public:
    void Describe(Description& description) override;
    void Execute(const QuestArguments& args) override;

private:
    Ref<NPCControllerScript> npc;
    Ref<SceneObject> moveToTrans;

    // What they have for the player then.
    bool reactivateInteractionTrigger = true;
    bool reactivateGiveItemInteraction = false, reactivatePayMoneyInteraction = false;
    Event<> onNPCArrived;
    QuestSteps onNPCArrivedExecution;
};

/// Somebody moves in another way.
class OverrideAnimatorControllerExecution : public BaseQuestExecution
{
public:
    void Describe(Description& description) override;
    void Execute(const QuestArguments& args) override;

private:
    Ref<Animator> animator;
    std::map<std::string, std::string> overrideController;  // clips in place of others
    const AnimatorMachine* animatorController = nullptr;    // if there are none
};

/// What somebody wants to be paid.
class PayMoneyInteractionChangeExecution : public BaseQuestExecution
{
public:
    void Describe(Description& description) override;
    void Execute(const QuestArguments& args) override;

private:
    Ref<NPCControllerScript> npcWithPayMoneyInteraction;
    Ref<OnTriggerPayMoney> payMoneyInteraction;
    bool isSetActiveStateInteractable = false, newActiveStateInteractableTo = false;
    bool changeMoneyValue = false;
    CurrencyType type = CurrencyType::Lp;
    float valueNeeded = 0;
};

/// Somebody or something is elsewhere, and there. The player is teleported by her own operations.
class TeleportObjectExecution : public BaseQuestExecution
{
public:
    void Describe(Description& description) override;
    void Execute(const QuestArguments& args) override;

private:
    Ref<SceneObject> objectTeleported, teleportTo;

    // What they have for the player there.
    bool activateQuestInteraction = true;
    bool activateGiveItemInteraction = false, activatePayMoneyInteraction = false;
};
