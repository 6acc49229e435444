/*
 * Carries out the steps that quest data lists for moments in a story. RunQuestExecutions goes
 * through a list in order and asks each step whether it may run; several steps hold lists of their
 * own and call it again, so lists can nest. The same arguments go down through each level, which
 * lets inner steps ask about the same quest and story. Steps that change an interaction or move
 * someone act on scene objects named in their data, and a walk runs its further steps on arrival.
 */
#include "game/quests/steps/QuestExecutionSteps.h"

#include "engine/animation/Animator.h"
#include "engine/scene/Describe.h"
#include "game/core/clock/DayNightManager.h"
#include "game/core/items/BuildItem.h"
#include "game/interaction/OnTriggerGiveItem.h"
#include "game/interaction/OnTriggerPayMoney.h"
#include "game/interaction/PlayerScript.h"
#include "game/npcs/NPCControllerScript.h"
#include "game/npcs/NPCQuestScript.h"
#include "game/npcs/NPCQuestUtility.h"
#include "game/quests/QuestManager.h"
#include "game/quests/dialogue/DialogueSceneInstance.h"
#include "game/quests/dialogue/QuestDialogScript.h"

using QuestExecutionRunner::RunQuestExecutions;

void QuestExecutionRunner::RunQuestExecutions(const QuestSteps& steps, const QuestArguments& args)
{
    // Each step is asked right before it would run, so it sees what the earlier ones have changed.
    // One that refuses is skipped and the rest still run.
    for (const auto& step : steps)
        if (step->CanExecute(args))
            step->Execute(args);
}

DESCRIBE(AddRemoveItemExecution) { FIELDS(itemsToAdd, itemsToRemove); }

void AddRemoveItemExecution::Execute(const QuestArguments&)
{
    // Adding comes first, so an item in both lists is added and then taken away again.
    for (const ItemToAddRemove& item : itemsToAdd)
        item.AddTo(item.addItemTo);
    for (const ItemToAddRemove& item : itemsToRemove)
        item.Remove();
}

DESCRIBE(DayNightExecution) { FIELDS(allOtherTimeExecution, dayExecution, nightExecution); }

void DayNightExecution::Execute(const QuestArguments& args)
{
    // Only one list runs. The one for all other times stands in when the list for the present time
    // is empty; it is not run on top of it. At night with an empty nightExecution,
    // allOtherTimeExecution runs even if dayExecution has steps.
    const QuestSteps& steps = DayNightManager::IsDay() ? dayExecution : nightExecution;
    RunQuestExecutions(steps.empty() ? allOtherTimeExecution : steps, args);
}

DESCRIBE(GenericEventExecution) { FIELDS(genericEvent); }

/// The person's own trigger comes before that of the step.
template <class Trigger>
static Trigger* ChooseTrigger(const Ref<NPCControllerScript>& npc, Ref<Trigger> NPCQuestUtility::*ofNpc,
                              const Ref<Trigger>& ofStep)
{
    // The member pointer says which of the person's triggers is meant, so both kinds of
    // interaction share this. The result is null when neither the person nor the step has one, and
    // callers must check for that.
    Trigger* const own = npc ? (npc->questUtility->*ofNpc).Get() : nullptr;
    return own ? own : ofStep.Get();
}

DESCRIBE(GiveItemInteractionChangeExecution)
{
    FIELDS(npcWithGiveItemInteraction, giveItemInteraction, isSetActiveStateInteractable, newActiveStateInteractableTo,
           changeRequiredItems, requiredItems, changeRequiredItemProperties, requiredItemProperties);
}

void GiveItemInteractionChangeExecution::Execute(const QuestArguments&)
{
    const auto& npc = npcWithGiveItemInteraction;
    auto* const interaction = ChooseTrigger(npc, &NPCQuestUtility::giveItemInteraction, giveItemInteraction);
    if (!interaction)
        return;
    // With a person, the quest script settles the state and newActiveStateInteractableTo is not
    // read. That value counts only for a trigger without a person.
    if (isSetActiveStateInteractable && npc)
        npc->questScript->RefreshCurrOngoingQuestGiveItem();
    else if (isSetActiveStateInteractable)
        interaction->object->SetActive(newActiveStateInteractableTo);
    // Without the flag the trigger keeps the items it had.
    if (changeRequiredItems)
        interaction->requiredItems = requiredItems;
    // Unlike the items, the properties are written each time: without the flag they are emptied,
    // so those of an earlier step do not linger.
    interaction->requiredItemProperties =
        changeRequiredItemProperties ? requiredItemProperties : std::vector<std::string>();
}

DESCRIBE(HaventStartedOrOnGoingExecution) { FIELDS(haventStartedExecution, onGoingExecution); }

void HaventStartedOrOnGoingExecution::Execute(const QuestArguments& args)
{
    // Asked when the step runs, so the same step can take the other branch later in the quest.
    const bool isStarted = QuestManager::Instance()->IsQuestStarted(args.questID);
    RunQuestExecutions(isStarted ? onGoingExecution : haventStartedExecution, args);
}

DESCRIBE(IsNotInCutsceneExecution) { FIELDS(executions); }

bool IsNotInCutsceneExecution::CanExecute(const QuestArguments& args) const
{
    // Only a dialogue of the same story holds the steps back; one of another story does not. The
    // check covers the list as a whole, before its first step.
    const auto& running = DialogueSceneInstance::Instance()->currDialogueRunning;
    return !running || running->storyID != args.storyID;
}

void IsNotInCutsceneExecution::Execute(const QuestArguments& args) { RunQuestExecutions(executions, args); }

DESCRIBE(NPCMoveExecution)
{
    FIELDS(npc, moveToTrans, reactivateInteractionTrigger, reactivateGiveItemInteraction, reactivatePayMoneyInteraction,
           onNPCArrived, onNPCArrivedExecution);
}

void NPCMoveExecution::Execute(const QuestArguments& args)
{
    // The walk ends long after this call, so the arguments are copied. The lists are not: they are
    // read from this step on arrival, so it must still exist then.
    const auto arrive = [this, args]
    {
        // Listeners of the event hear of the arrival before the steps run, so the steps find
        // whatever those have changed.
        onNPCArrived.Raise();
        RunQuestExecutions(onNPCArrivedExecution, args);
    };
    // The person may have been switched off until now and has to be in the scene before the walk
    // starts.
    npc->object->SetActive(true);
    npc->MoveToTarget(*moveToTrans, {.showInteraction = reactivateInteractionTrigger,
                                     .refreshGiveItem = reactivateGiveItemInteraction,
                                     .refreshPayMoney = reactivatePayMoneyInteraction,
                                     .onArrive = {this, arrive}});
}

DESCRIBE(OverrideAnimatorControllerExecution) { FIELDS(animator, overrideController, animatorController); }

void OverrideAnimatorControllerExecution::Execute(const QuestArguments&)
{
    // The data means one of two things. Without replacement clips the whole machine is swapped and
    // the loop below has nothing to do; with some, the machine stays and only those clips change.
    if (overrideController.empty())
        animator->SetMachine(animatorController);
    for (const auto& [clip, other] : overrideController)
        animator->ReplaceClip(clip, other);
}

DESCRIBE(PayMoneyInteractionChangeExecution)
{
    FIELDS(npcWithPayMoneyInteraction, payMoneyInteraction, isSetActiveStateInteractable, newActiveStateInteractableTo,
           changeMoneyValue, type, valueNeeded);
}

void PayMoneyInteractionChangeExecution::Execute(const QuestArguments&)
{
    const auto& npc = npcWithPayMoneyInteraction;
    auto* const interaction = ChooseTrigger(npc, &NPCQuestUtility::payMoneyInteraction, payMoneyInteraction);
    if (!interaction)
        return;
    // As with giving items, the quest script decides for a person, and the step's own value is
    // used only without one.
    if (isSetActiveStateInteractable && npc)
        npc->questScript->RefreshCurrOngoingQuestPayMoney();
    else if (isSetActiveStateInteractable)
        interaction->object->SetActive(newActiveStateInteractableTo);
    // The kind of payment and its amount change together or not at all.
    if (!changeMoneyValue)
        return;
    interaction->type = type;
    interaction->valueNeeded = valueNeeded;
}

DESCRIBE(TeleportObjectExecution)
{
    FIELDS(objectTeleported, teleportTo, activateQuestInteraction, activateGiveItemInteraction,
           activatePayMoneyInteraction);
}

void TeleportObjectExecution::Execute(const QuestArguments&)
{
    // Comes before the move and applies to whatever the object is, so a hidden one appears in each
    // case.
    objectTeleported->SetActive(true);
    // A person is moved by their own controller, which also gets the choices about interactions.
    // Other objects are set down directly with the target's position and rotation, except the
    // player, whose place this step leaves alone.
    if (auto* const npc = objectTeleported->GetComponent<NPCControllerScript>())
        npc->TeleportNPC(*teleportTo, activateQuestInteraction, activateGiveItemInteraction,
                         activatePayMoneyInteraction);
    else if (!objectTeleported->GetComponent<PlayerScript>())
    {
        objectTeleported->SetPosition(teleportTo->GetPosition());
        objectTeleported->SetRotation(teleportTo->GetRotation());
    }
}
