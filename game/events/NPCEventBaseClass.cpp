#include "game/events/NPCEventBaseClass.h"

#include "engine/navigation/Navigation.h"
#include "engine/people/PersonView.h"
#include "engine/render/Camera.h"
#include "engine/scene/Describe.h"
#include "engine/scene/World.h"
#include "engine/tween/Tween.h"
#include "game/core/items/BuildItem.h"
#include "game/events/NPCEventCanvas.h"
#include "game/events/VisitEvent.h"
#include "game/interaction/OnTriggerGiveItem.h"
#include "game/interaction/OnTriggerPayMoney.h"
#include "game/npcs/NPCControllerScript.h"
#include "game/npcs/NPCQuestMarks.h"
#include "game/npcs/NPCQuestUtility.h"
#include "game/quests/dialogue/QuestDialogScript.h"
#include "game/ui/localisation/CurrencyFormat.h"
#include "game/ui/popups/OneTimePopUpManagers.h"
#include "game/world/ChildRandomizer.h"
#include "game/world/MaterialRandomizer.h"

DESCRIBE(NPCEventBaseClass)
{
    FIELDS(hairType, hairColor, skinColor, onAccepted, onGiven, onContent, onLeave, onTooLate, gifts, secondsToVanish);
    OPERATION(Talk);
    OPERATION(Accept);
    OPERATION(Refuse);
    OPERATION(Please);
    OPERATION(TakeItem);
    OPERATION(TakeMoney);
    OPERATION(SendAway);
}

void NPCEventBaseClass::OnCreated()
{
    controller = object->GetComponent<NPCControllerScript>();
    dialogScript = object->GetComponent<QuestDialogScript>();
    canvas = object->GetComponentInChildren<NPCEventCanvas>(/*alsoInactive*/ true);
}

void NPCEventBaseClass::Spawned(VisitEvent& event, const SceneObject& from, const SceneObject& to)
{
    ownerEvent = &event;
    spawnPoint = &from;
    if (hairType)
        event.visit.hair = hairType->childRandomIdx;
    if (hairColor)
        event.visit.hairColor = hairColor->randomMatIdx;
    if (skinColor)
        event.visit.skinColor = skinColor->randomMatIdx;
    controller->MoveToTarget(to, {.appearsThere = false, .onArrive = {this, &NPCEventBaseClass::AwaitTalk}});
}

void NPCEventBaseClass::Return(VisitEvent& event, const SceneObject& from, const SceneObject& to)
{
    ownerEvent = &event;
    spawnPoint = &from;
    if (hairType)
        hairType->ApplyActiveChildIdx(event.visit.hair);
    if (hairColor)
        hairColor->ApplyMaterialIdx(event.visit.hairColor);
    if (skinColor)
        skinColor->ApplyMaterialIdx(event.visit.skinColor);
    ShowGifts();
    controller->TeleportNPC(to, /*showInteraction*/ false, /*giveItem*/ false, /*payMoney*/ false);
    constexpr float untilAllIsPlaced = 0.5f;  // seconds
    CallLater(this, untilAllIsPlaced, [this] { StandBesideFurniture(); });
    if (event.eventStart && !event.IsContent())
        AwaitGift();
    else
        AwaitTalk();
}

/// The player may have put a table on the very place.
void NPCEventBaseClass::StandBesideFurniture()
{
    constexpr float within = 2;
    if (const auto floor = Navigation::FindNearest(object->GetPosition(), within))
        object->SetPosition(*floor);
}

void NPCEventBaseClass::AwaitTalk()
{
    controller->SetInteractionTriggerAndCanvas(true);
    for (NPCQuestMarks* marks : controller->questUtility->GetMarks())
        if (ownerEvent->eventStart)
            marks->SetMiniQuestCompleted();
        else
            marks->SetQuestAvailable();
}

void NPCEventBaseClass::Talk()
{
    if (!ownerEvent->HasRoomForReward())
        return;
    controller->SetInteractionTriggerAndCanvas(false);
    if (ownerEvent->eventStart)
        return SayThanks();
    const Callback<> ask{this, &NPCEventBaseClass::Ask};
    OneTimePopUpManagers::Instance()->TryShowPopUp(OneTimePopUpType::Events, ask, ask);
}

void NPCEventBaseClass::Ask()
{
    isBusy = true;
    const Callback<> goOn{this, &NPCEventBaseClass::AfterTalk};
    dialogScript->StartStartingCutscene(
        ownerEvent->GetTalk().startDialougeID,
        {.onNotFound = goOn, .onEnd = goOn, .substitutions = ownerEvent->GetSubstitutes(), .isOffer = true});
}

void NPCEventBaseClass::Accept()
{
    ownerEvent->StartEvent();
    onAccepted.Raise();
}

void NPCEventBaseClass::AfterTalk()
{
    isBusy = false;
    ownerEvent->afterTalk.Raise();
    if (ownerEvent->eventStart && !isTooLate)
        AwaitGift();
    else
        Leave();
}

static std::string GetCounter(const Visit& visit)
{
    return std::to_string(visit.given) + '/' + std::to_string(visit.amount);
}

void NPCEventBaseClass::AwaitGift()
{
    NPCQuestUtility& triggers = *controller->questUtility;
    if (const BuildItem* const item = ownerEvent->GetItem())
    {
        triggers.giveItemInteraction->requiredItems = {item};
        triggers.SetActiveGiveItemInteraction(true);
        canvas->SetInfoPanel(ownerEvent->GetWishText(), item->itemSprite, GetCounter(ownerEvent->visit),
                             ownerEvent->GetSubstitutes());
        return;
    }
    triggers.payMoneyInteraction->valueNeeded = ownerEvent->GetPrice();
    triggers.SetActivePayMoneyInteraction(true);
    canvas->SetInfoPanel(ownerEvent->GetWishText(), "🪙", CurrencyFormat::FormatNumber(ownerEvent->GetPrice()));
}

void NPCEventBaseClass::ShowGifts()
{
    if (!gifts)
        return;
    int number = 0;
    for (const auto& gift : gifts->GetChildren())
        gift->SetActive(number++ < ownerEvent->visit.given);
}

void NPCEventBaseClass::TakeItem()
{
    ++ownerEvent->visit.given;
    ShowGifts();
    canvas->UpdateAmountText(GetCounter(ownerEvent->visit));
    onGiven.Raise();
    if (!ownerEvent->IsContent())
        return;
    controller->questUtility->SetActiveGiveItemInteraction(false);
    canvas->Deactivate();
    AwaitTalk();
    onContent.Raise();
}

void NPCEventBaseClass::TakeMoney()
{
    ++ownerEvent->visit.given;
    controller->questUtility->SetActivePayMoneyInteraction(false);
    onGiven.Raise();
    SayThanks();
}

void NPCEventBaseClass::SayThanks()
{
    isBusy = true;
    canvas->Deactivate();
    const Callback<> end{this, &NPCEventBaseClass::EndVisit};
    dialogScript->StartEndingCutscene(ownerEvent->GetTalk().endingDialougeID, {.onNotFound = end, .onEnd = end});
}

void NPCEventBaseClass::EndVisit()
{
    ownerEvent->GiveReward();
    Please();
    Leave();
}

void NPCEventBaseClass::Change(const ReputationReward& reputation)
{
    if (reputation.student == 0 && reputation.teacher == 0)
        return;
    reputation.Give();
    canvas->ShowCanvasReputation(reputation.student, reputation.teacher);
}
void NPCEventBaseClass::Please() { Change(ownerEvent->GetTalk().given); }
void NPCEventBaseClass::Refuse() { Change(ownerEvent->GetTalk().refused); }

void NPCEventBaseClass::BackToSpawn()
{
    isTooLate = true;
    if (!isBusy)
        SendAway();
}

void NPCEventBaseClass::SendAway()
{
    canvas->Deactivate();
    Leave();
}

void NPCEventBaseClass::Leave()
{
    if (ownerEvent->eventComplete)
        return;
    ownerEvent->EndEvent();
    onLeave.Raise();
    if (isTooLate && !ownerEvent->IsContent())
        onTooLate.Raise();
    if (secondsToVanish > 0)
    {
        object->GetComponent<PersonView>()->SetEnabled(false);
        controller->SetInteractionTriggerAndCanvas(false);
        controller->questUtility->SetActiveGiveItemInteraction(false);
        CallLater(this, secondsToVanish, [this] { DespawnNPC(); });
    }
    else
        WalkOut();
}

void NPCEventBaseClass::WalkOut()
{
    controller->MoveToTarget(*spawnPoint, {.appearsThere = false, .onArrive = {this, &NPCEventBaseClass::GoUnseen}});
}

/// She may have built a wall before the way out. Nobody vanishes before her eyes.
void NPCEventBaseClass::GoUnseen()
{
    constexpr float near = 1.5f;
    const bool isOut = glm::distance(object->GetPosition(), spawnPoint->GetPosition()) < near;
    if (isOut || !Camera::IsInView(object->GetPosition()))
        DespawnNPC();
    else
        WalkOut();
}

void NPCEventBaseClass::DespawnNPC()
{
    World::Destroy(object);
    ownerEvent->EventCleared();
}
