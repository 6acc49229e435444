/*
 * Plays a boy's confession as a chain of steps: TakeItToHer sends him to her, Kneel begins AskHer
 * when he arrives, and AwaitAnswer and TakeItIn follow. Most waits are for animator states, so the
 * animations set the pace. The event decides what she answers, the girl plays it, and the pupils
 * near by react. The step under way is kept in moment, so that it can be started again after an
 * interruption.
 */
#include "game/events/NembakCowoNPCScript.h"

#include "engine/animation/Animator.h"
#include "engine/base/Chance.h"
#include "engine/models/ModelView.h"
#include "engine/people/PersonView.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "game/core/clock/DayNightManager.h"
#include "game/core/items/BuildItem.h"
#include "game/events/EventNembak.h"
#include "game/events/NPCEventBaseClass.h"
#include "game/events/NembakCeweNPCScript.h"
#include "game/interaction/PlayerScript.h"
#include "game/npcs/NPCControllerScript.h"
#include "game/npcs/Stroller.h"

#include <glm/glm.hpp>

DESCRIBE(NembakCowoNPCScript)
{
    FIELDS(secondsToTakeIn);
    OPERATION(TakeItToHer);
    OPERATION(GoHome);
}

void NembakCowoNPCScript::OnCreated()
{
    ownerEvent = object->GetComponentInParents<EventNembak>();
    visitor = object->GetComponent<NPCEventBaseClass>();
    controller = object->GetComponent<NPCControllerScript>();
    animator = object->GetComponent<Animator>();
    view = object->GetComponent<PersonView>();
}

/// A fight that has taken their place is over.
void NembakCowoNPCScript::OnEnabled()
{
    // The step starts again from its first line, not from where it was broken off.
    if (moment)
        Begin(moment);
}

void NembakCowoNPCScript::Begin(Routine (NembakCowoNPCScript::*newMoment)())
{
    // Kept before the routine starts: should that run straight on to a Begin of its own, the later
    // step has to be the one that stays.
    moment = newMoment;
    StartRoutine((this->*moment)());
}

// Has to come before TakeItToHer, which walks to confessPoint, and so before AskHer, which waits
// for the girl.
void NembakCowoNPCScript::Adore(NembakCeweNPCScript& girl, const SceneObject& beforeHer)
{
    cewe = &girl;
    confessPoint = &beforeHer;
}

void NembakCowoNPCScript::OnFrame()
{
    const bool isWaiting =
        controller->GetState() == NPCMoveState::Idle && !visitor->isBusy && ownerEvent->NeedsPlayer();
    animator->Set("isPractising", isWaiting);
}

// The girl's OnFrame asks this each time she chooses which way to turn.
bool NembakCowoNPCScript::IsLookingAtHer() const { return animator->GetState() == "peep"; }

void NembakCowoNPCScript::TakeItToHer()
{
    // This also ends his practising, which OnFrame allows only while he isn't busy.
    visitor->isBusy = true;
    ownerEvent->visit.given = 0;  // if the player leaves now, he has eaten it when she comes back
    HoldPresent(*view, Grip::Tray);
    animator->Set("WalkType", 1);
    controller->MoveToTarget(*confessPoint, {.appearsThere = false, .onArrive = {this, &NembakCowoNPCScript::Kneel}});
}

void NembakCowoNPCScript::HoldPresent(PersonView& who, Grip grip) const
{
    who.Hold(ownerEvent->GetItem()->GetTemplate()->GetComponent<ModelView>()->GetModel(), grip);
}

/// Whoever is near runs up to see that, but nobody gets between it and the player.
static void DrawCrowd(glm::vec3 scene)
{
    const bool isOnTheWayHome = !DayNightManager::IsDay();
    if (isOnTheWayHome)
        return;
    constexpr float wayToRun = 12, distance = 2.2f;
    const glm::vec3 toPlayer = glm::normalize(PlayerScript::Instance()->object->GetPosition() - scene);
    for (Stroller* pupil : Stroller::GetRunning())
    {
        const glm::vec3 way = pupil ? pupil->object->GetPosition() - scene : glm::vec3(0);
        const float length = glm::length(way);
        // The last test leaves out whoever stands within about 66 degrees of the direction to the
        // player: at 60 degrees the product is 0.5 and the pupil stays, at 90 it is 0 and he
        // comes. One who is 10 away stops at 2.2. Missing pupils have length 0 and fail the first
        // test, which also keeps the division from being by zero.
        if (length > distance && length < wayToRun && glm::dot(way / length, toPlayer) < 0.4f)
            pupil->LookIn(scene + way / length * distance);
    }
}

static void LetCrowd(const std::string& gesture, glm::vec3 scene)
{
    // Wider than the 2.2 at which DrawCrowd lets them stop, so those who have run up are among
    // them.
    constexpr float near = 4;
    for (const Stroller* pupil : Stroller::GetRunning())
        if (pupil && glm::distance(pupil->object->GetPosition(), scene) < near)
            pupil->object->GetComponent<Animator>()->SetTrigger(gesture);
}

void NembakCowoNPCScript::Kneel() { Begin(&NembakCowoNPCScript::AskHer); }

Routine NembakCowoNPCScript::AskHer()
{
    // He may be on his knees before she has reached her place.
    co_await Until([this] { return cewe->IsThere(); });
    DrawCrowd(object->GetPosition());
    animator->SetTrigger("Nembak");
    Begin(&NembakCowoNPCScript::AwaitAnswer);
}

Routine NembakCowoNPCScript::AwaitAnswer()
{
    co_await Until([this] { return animator->GetState() == "hold-breath"; });
    // Asked once and kept, for her gesture, the crowd and his own mood must all follow the same
    // answer.
    const bool isAccepted = ownerEvent->IsAccepted();
    cewe->Answer(isAccepted);
    co_await Until([this] { return cewe->HasAnswered(); });

    ownerEvent->EndEvent();
    LetCrowd(isAccepted ? "clap-1" : "sigh-1", object->GetPosition());
    if (isAccepted)
        BeAccepted();
    else
        HoldPresent(*view, Grip::Bowl);  // for she shakes the other hand
    animator->Set(isAccepted ? "Diterima" : "Ditolak", 1);
    Begin(&NembakCowoNPCScript::TakeItIn);
}

Routine NembakCowoNPCScript::TakeItIn()
{
    co_await Seconds(secondsToTakeIn);
    // No field of his keeps the answer, so it is read back from the animator, and that has to
    // happen before both values are cleared below.
    if (animator->Get("Ditolak") > 0)
        HoldPresent(*view, Grip::Cup);  // and eats it
    animator->Set("Diterima", 0);
    animator->Set("Ditolak", 0);
    co_await Until([this] { return animator->GetState() == "relieved"; });
    // Otherwise the next OnEnabled would play this step again while he is on his way out.
    moment = nullptr;
    view->Hold("", Grip::Cup);
    visitor->Leave();
}

void NembakCowoNPCScript::BeAccepted()
{
    constexpr int waysToRejoice = 3;
    // The upper bound is left out, as where VisitEvent draws an index, so this is 0, 1 or 2.
    animator->Set("DiterimaAnimType", static_cast<float>(Chance::Whole(0, waysToRejoice)));
    view->Hold("", Grip::Cup);
    HoldPresent(*cewe->object->GetComponent<PersonView>(), Grip::Cup);
    // Has to be done before GoHome, which sends her off by the way she has then, and lets him look
    // round only if she isn't with him.
    cewe->JoinHim(ownerEvent->GetSpawnPoint());
    visitor->Please();
}

void NembakCowoNPCScript::GoHome()
{
    if (!cewe)
        return;
    animator->Set("looksRound", !cewe->IsWithHim());
    cewe->Leave();
}
