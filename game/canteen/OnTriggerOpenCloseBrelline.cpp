/*
 * Lets the player open or close the canteen with one trigger, whose prompt names what it would do
 * next. After loading, the state is announced through the AtStart events; later changes go through
 * the Toggle events and end in TurnSign. The state itself is read from and set through
 * CustomerSpawnerScript, not kept here.
 */
#include "game/canteen/OnTriggerOpenCloseBrelline.h"

#include "engine/scene/Describe.h"
#include "game/canteen/CustomerSpawnerScript.h"
#include "game/core/Deed.h"
#include "game/core/GameManager.h"
#include "game/core/audio/AudioManager.h"
#include "game/events/EventManager.h"
#include "game/quests/QuestManager.h"
#include "game/ui/notify/PopupTextManager.h"
#include "game/ui/popups/UIUtilityManager.h"

DESCRIBE(OnTriggerOpenCloseBrelline)
{
    TriggerEventBaseClass::Describe(description);
    FIELDS(OnOpenedAtStart, OnClosedAtStart, OnToggleToOpened, OnToggleToClosed, openNameStringID, closeNameStringID);
}

void OnTriggerOpenCloseBrelline::OnStarted()
{
    GameManager::WaitUntilInitialize(this, &OnTriggerOpenCloseBrelline::ApplySavedOpenState);
}

void OnTriggerOpenCloseBrelline::ApplySavedOpenState()
{
    const bool isOpen = CustomerSpawnerScript::Instance()->IsBrellineOpen();
    (isOpen ? OnOpenedAtStart : OnClosedAtStart).Raise();
    OfferNext();
}

void OnTriggerOpenCloseBrelline::OfferNext()
{
    const bool isOpen = CustomerSpawnerScript::Instance()->IsBrellineOpen();
    interactionNameStringID = isOpen ? closeNameStringID : openNameStringID;
}

bool OnTriggerOpenCloseBrelline::IsOffered() const { return !QuestManager::Instance()->isInTutorial; }

void OnTriggerOpenCloseBrelline::Execute()
{
    // Refused here as well, though IsOffered already says no during the tutorial.
    if (QuestManager::Instance()->isInTutorial)
        return PopupTextManager::Instance()->Refuse("finish-tutorial-first");
    if (!CustomerSpawnerScript::Instance()->IsBrellineOpen())
        return OpenBrelline();
    // Without an active event the canteen closes at once. Otherwise the window asks first, and Yes
    // leads to CloseBrelline, which finishes all events.
    if (!EventManager::HasInstance() || !EventManager::Instance()->HasActiveEvent())
        return CloseBrelline();
    UIUtilityManager::Instance()->ShowPopUpWindow2Btns(
        {.titleStringID = "ui-close-brelline-warning-title",
         .titleColor = Color{1, 0, 0, 1},
         .contentStringID = "ui-close-brelline-warning-desc",
         .OnYesBtnClicked = {this, &OnTriggerOpenCloseBrelline::CloseBrelline},
         .lockInputAndPauseGame = true});
}

void OnTriggerOpenCloseBrelline::OpenBrelline()
{
    OnToggleToOpened.Raise();
    CustomerSpawnerScript::Instance()->SetBrellineOpen(true);
    Deeds::done.Raise(Deed::Open, "");
    TurnSign();
}

void OnTriggerOpenCloseBrelline::CloseBrelline()
{
    OnToggleToClosed.Raise();
    // Only those still walking to their stand turn back; whoever queues already keeps the place.
    CustomerSpawnerScript::Instance()->UsirSemuaCustomerBelomSampeStand();
    if (EventManager::HasInstance())
        EventManager::Instance()->FinishAllEvent();
    CustomerSpawnerScript::Instance()->SetBrellineOpen(false);
    TurnSign();
}

// Has to come after SetBrellineOpen, as OfferNext reads the new state to name the opposite.
void OnTriggerOpenCloseBrelline::TurnSign()
{
    OfferNext();
    AudioManager::Instance()->PlaySFX("Papan");
}
