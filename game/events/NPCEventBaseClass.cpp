/*
 * Leads a visitor through his visit, from one callback to the next. Come sends him to his place,
 * Wait lets him offer a talk or ask for his gift, Talk leads to the question or to the thanks, and
 * Leave ends the event and takes him away. What was agreed and given is kept by the VisitEvent
 * above him, so a visit that goes on later enters at the right step. While isBusy is set nobody
 * sends him off, and isTooLate makes him go after the talk. Walking out and vanishing both end in
 * DespawnNPC.
 */
#include "game/events/NPCEventBaseClass.h"

#include "engine/navigation/Navigation.h"
#include "engine/people/PersonView.h"
#include "engine/scene/Describe.h"
#include "engine/scene/World.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "game/core/items/BuildItem.h"
#include "game/events/EventManager.h"
#include "game/events/NPCEventCanvas.h"
#include "game/events/VisitEvent.h"
#include "game/interaction/OnTriggerGiveItem.h"
#include "game/interaction/OnTriggerPayMoney.h"
#include "game/interaction/PlayerScript.h"
#include "game/npcs/NPCControllerScript.h"
#include "game/npcs/NPCQuestMarks.h"
#include "game/npcs/NPCQuestUtility.h"
#include "game/quests/dialogue/QuestDialogScript.h"
#include "game/save/SavedAsOne.h"
#include "game/ui/localisation/CurrencyFormat.h"
#include "game/ui/popups/OneTimePopUpManagers.h"
#include "game/world/ChildRandomizer.h"
#include "game/world/MaterialRandomizer.h"

#include <glm/glm.hpp>
#include <utility>

DESCRIBE(NPCEventBaseClass)
{
    FIELDS(hairType, hairColor, skinColor, onGiven, onContent, onLeave, onTooLate, gifts, secondsToVanish,
           secondsToBeHeard, secondsToBeHelped);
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
    // The event has to be above him in the scene, which is where Bring puts its copies.
    ownerEvent = object->GetComponentInParents<VisitEvent>();
    controller = object->GetComponent<NPCControllerScript>();
    dialogScript = object->GetComponent<QuestDialogScript>();
    canvas = object->GetComponentInChildren<NPCEventCanvas>(/*alsoInactive*/ true);
}

void NPCEventBaseClass::OnFrame()
{
    // A talk sets the waiting back to nothing. Other interruptions, such as a player who is not
    // free, only hold it, and it goes on from there.
    if (isBusy)
        secondsAlone = 0;
    if (!IsLeftAlone())
        return;
    secondsAlone += Time::Delta();
    if (secondsAlone < GetPatience())
        return;
    // He may have to stay because the reward does not fit. Then he tries again after his whole
    // patience, and not in each frame.
    secondsAlone = 0;
    BackToSpawn();
}

/// Nobody gives up while the player brings what they want.
bool NPCEventBaseClass::IsLeftAlone() const
{
    constexpr float onHerWay = 20;  // metres
    const bool isWaiting = ownerEvent->NeedsPlayer() && controller->GetState() == NPCMoveState::Idle && !isBusy;
    return isWaiting && EventManager::IsPlayerFree()
           && !(IsPlayerWithin(onHerWay) && controller->questUtility->giveItemInteraction->CheckItem());
}

/// In seconds. Whoever has just come up to them may still speak.
float NPCEventBaseClass::GetPatience() const
{
    constexpr float beforeThem = 2.5f, aLittleLonger = 20;
    // With 60 seconds to be helped he waits for 60, or for 80 while the player is within 2.5
    // metres. If she steps back after 70, he goes at once.
    return (ownerEvent->HasPromise() ? secondsToBeHelped : secondsToBeHeard)
           + (IsPlayerWithin(beforeThem) ? aLittleLonger : 0);
}

bool NPCEventBaseClass::IsPlayerWithin(float metres) const
{
    return PlayerScript::Instance()->GetDistanceTo(object->GetPosition()) < metres;
}

void NPCEventBaseClass::Come(bool isThereAlready)
{
    ChooseLook();
    ShowGifts();
    // Whoever is there already gets the same order, which ArriveNow then cuts short.
    controller->MoveToTarget(ownerEvent->GetIdlePoint(),
                             {.appearsThere = false, .onArrive = {this, &NPCEventBaseClass::Wait}});
    if (!isThereAlready)
        return;
    controller->ArriveNow();
    constexpr float untilAllIsPlaced = 0.5f;  // seconds
    CallLater(this, untilAllIsPlaced, [this] { StandBesideFurniture(); });
}

/// By chance at first, and then the same one as long as the visit lasts.
void NPCEventBaseClass::ChooseLook()
{
    Visit& visit = ownerEvent->visit;
    // What was really applied is read back into the visit, so that the next call shows the same
    // again.
    if (hairType)
    {
        hairType->ApplyActiveChildIdx(visit.hair);
        visit.hair = hairType->childRandomIdx;
    }
    // The pairs point into the visit, so what is written through color stays there.
    for (auto [part, color] : {std::pair(hairColor, &visit.hairColor), std::pair(skinColor, &visit.skinColor)})
        if (part)
        {
            part->ApplyMaterialIdx(*color);
            *color = part->randomMatIdx;
        }
}

/// The player may have put a table on the very place.
void NPCEventBaseClass::StandBesideFurniture()
{
    constexpr float within = 2, atMostBeside = 0.1f;
    const glm::vec3 place = object->GetPosition();
    const auto floor = Navigation::FindNearest(place, within);
    // Less than 0.1 is no obstacle, only the floor being found a little beside him. If there is no
    // floor within reach, he stays where he is.
    if (floor && glm::distance(*floor, place) > atMostBeside)
        object->SetPosition(*floor);
}

void NPCEventBaseClass::Wait()
{
    // A visit that goes on may be at any step: nothing agreed yet leads to the question, an open
    // promise to the gift, and a fulfilled one to the thanks.
    if (ownerEvent->HasPromise() && !ownerEvent->IsContent())
        AwaitGift();
    else
        AwaitTalk();
}

void NPCEventBaseClass::AwaitTalk()
{
    controller->SetInteractionTriggerAndCanvas(true);
    // With a promise one gets here only once he is content, so the mark may show it as completed.
    for (NPCQuestMarks* marks : controller->questUtility->GetMarks())
        if (ownerEvent->HasPromise())
            marks->SetMiniQuestCompleted();
        else
            marks->SetQuestAvailable();
}

void NPCEventBaseClass::Talk()
{
    // Comes before anything is switched, so without room nothing has changed and she can come
    // again later.
    if (!ownerEvent->HasRoomForReward())
        return;
    isBusy = true;
    controller->SetInteractionTriggerAndCanvas(false);
    if (ownerEvent->HasPromise())
        return SayThanks();
    const Callback<> ask{this, &NPCEventBaseClass::Ask};
    OneTimePopUpManagers::Instance()->TryShowPopUp(OneTimePopUpType::Events, ask, ask);
}

void NPCEventBaseClass::Speak(const std::string& talk, void (NPCEventBaseClass::*next)())
{
    const Callback<> goOn{this, next};
    // A talk that is not found goes on as if it had ended. Otherwise he would stay busy, and so
    // would neither leave nor speak again.
    dialogScript->PlayTalk(talk, {.onNotFound = goOn,
                                  .onEnd = goOn,
                                  .substitutions = ownerEvent->GetSubstitutes(),
                                  .isOffer = !ownerEvent->HasPromise()});
}

void NPCEventBaseClass::Ask() { Speak(ownerEvent->GetTalk().startDialougeID, &NPCEventBaseClass::AfterTalk); }
void NPCEventBaseClass::Accept() { ownerEvent->StartEvent(); }

void NPCEventBaseClass::AfterTalk()
{
    // If Accept has been called during the talk, there is a promise now and he waits for his gift.
    // If not, or if his time ran out while they talked, he leaves.
    isBusy = false;
    ownerEvent->afterTalk.Raise();
    if (ownerEvent->HasPromise() && !isTooLate)
        AwaitGift();
    else
        Leave();
}

void NPCEventBaseClass::AwaitGift()
{
    NPCQuestUtility& triggers = *controller->questUtility;
    triggers.mapIcon->object->SetActive(true);  // she may have to go far for it
    triggers.mapIcon->SetMiniQuestOnProgress();
    // The wish is either for an item or for money, and the price counts only if there is no item.
    if (const BuildItem* const item = ownerEvent->GetItem())
    {
        triggers.giveItemInteraction->requiredItems = {item};
        triggers.SetActiveGiveItemInteraction(true);
        canvas->SetInfoPanel(ownerEvent->GetWishText(), item->itemSprite, ownerEvent->GetCounter(),
                             ownerEvent->GetSubstitutes());
        return;
    }
    triggers.payMoneyInteraction->valueNeeded = ownerEvent->GetPrice();
    triggers.SetActivePayMoneyInteraction(true);
    canvas->SetInfoPanel(ownerEvent->GetWishText(), "🪙", CurrencyFormat::FormatNumber(ownerEvent->GetPrice()));
}

void NPCEventBaseClass::TakeItem()
{
    secondsAlone = 0;
    // Counted first, because the gifts shown, the counter and the question whether he is content
    // come after it.
    ++ownerEvent->visit.given;
    ShowGifts();
    canvas->UpdateAmountText(ownerEvent->GetCounter());
    onGiven.Raise();
    // Until he has all, the trigger stays on for the next piece. Then he waits to be spoken to,
    // whereas TakeMoney goes on to the thanks by itself.
    if (!ownerEvent->IsContent())
        return;
    controller->questUtility->SetActiveGiveItemInteraction(false);
    canvas->Deactivate();
    AwaitTalk();
    onContent.Raise();
}

void NPCEventBaseClass::ShowGifts()
{
    if (!gifts)
        return;
    int number = 0;
    // With two given, the children 0 and 1 are shown and the others hidden. If more is given than
    // there are children, all are shown.
    for (const auto& gift : gifts->GetChildren())
        gift->SetActive(number++ < ownerEvent->visit.given);
}

void NPCEventBaseClass::TakeMoney()
{
    ++ownerEvent->visit.given;
    controller->questUtility->SetActivePayMoneyInteraction(false);
    onGiven.Raise();
    Talk();
}

void NPCEventBaseClass::SayThanks()
{
    canvas->Deactivate();
    Speak(ownerEvent->GetTalk().endingDialougeID, &NPCEventBaseClass::EndVisit);
}

void NPCEventBaseClass::EndVisit()
{
    // Lasts until the end of the method, so it spans the reward, the reputation and his leaving.
    const SavedAsOne changes;  // what she has given them has been saved, too
    ownerEvent->GiveReward();
    Please();
    Leave();
}

void NPCEventBaseClass::Please() { Change(ownerEvent->GetTalk().given); }
void NPCEventBaseClass::Refuse() { Change(ownerEvent->GetTalk().refused); }

void NPCEventBaseClass::Change(const ReputationReward& reputation)
{
    // Without a change there is nothing to show above him, either.
    if (reputation.student == 0 && reputation.teacher == 0)
        return;
    reputation.Give();
    canvas->ShowCanvasReputation(reputation.student, reputation.teacher);
}

/// Who has got everything owes her something, and has no time for many words. They stay until it fits into her bag.
void NPCEventBaseClass::BackToSpawn()
{
    // Set even if he is busy: he isn't interrupted, but AfterTalk sees it and lets him go.
    isTooLate = true;
    if (isBusy || !ownerEvent->NeedsPlayer())
        return;
    if (!ownerEvent->IsContent())
        SendAway();
    else if (ownerEvent->HasRoomForReward())
        EndVisit();
}

void NPCEventBaseClass::SendAway()
{
    canvas->Deactivate();
    Leave();
}

void NPCEventBaseClass::Leave()
{
    ownerEvent->EndEvent();
    onLeave.Raise();
    // Whoever goes late but has got everything has not been let down.
    if (isTooLate && !ownerEvent->IsContent())
        onTooLate.Raise();
    if (secondsToVanish > 0)
        Vanish();
    else
        WalkOut();
}

void NPCEventBaseClass::WalkOut()
{
    controller->MoveToTarget(ownerEvent->GetSpawnPoint(),
                             {.appearsThere = false, .onArrive = {this, &NPCEventBaseClass::GoUnseen}});
}

void NPCEventBaseClass::GoUnseen()
{
    // To have arrived does not mean to be near the way out, as something may block it. Then he
    // sets off again, until he is within 1.5 of it or out of view.
    if (EventBaseClass::MayVanish(*object, ownerEvent->GetSpawnPoint()))
        DespawnNPC();
    else
        WalkOut();
}

void NPCEventBaseClass::Vanish()
{
    // He can't be seen any more but exists until the delay is over, so the triggers have to go
    // now, or she could still talk to him or give him something.
    object->GetComponent<PersonView>()->SetEnabled(false);
    controller->SetInteractionTriggerAndCanvas(false);
    controller->questUtility->SetActiveGiveItemInteraction(false);
    CallLater(this, secondsToVanish, [this] { DespawnNPC(); });
}

void NPCEventBaseClass::DespawnNPC()
{
    // Destroyed before the event is told, because EventNembak asks there who still stands about
    // without awaiting destruction.
    World::Destroy(object);
    ownerEvent->EventCleared();
}
