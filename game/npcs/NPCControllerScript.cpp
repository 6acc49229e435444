/*
 * Brings a story character to a target and sees to it that the journey ends. MoveToTarget stores
 * the target and an Arrival, and OnFrame steers until they are near, blocked or without a way;
 * then they glide, jump or stop, and each of these leads to OnArrived, which shows the interaction
 * if asked and tells the caller. The NavAgent is enabled only while they walk, so it does not work
 * against tweens and teleports. TeleportNPC and AppearAt move them without running a waiting
 * Arrival.
 */
#include "game/npcs/NPCControllerScript.h"

#include "engine/animation/Animator.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/Navigation.h"
#include "engine/render/Camera.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Heading.h"
#include "engine/time/Time.h"
#include "game/interaction/PlayerScript.h"
#include "game/npcs/NPCQuestScript.h"
#include "game/npcs/NPCQuestUtility.h"
#include "game/npcs/Saying.h"
#include "game/npcs/TalkingNPCScript.h"
#include "game/quests/dialogue/QuestDialogScript.h"

DESCRIBE(NPCControllerScript)
{
    FIELDS(tweenToIdlePosDur, targetMinDist, turnsToPlayer, voice);
    OPERATION(WalkTo);
    OPERATION(AppearAt);
    OPERATION(Say);
    OPERATION(SetDialogueText);
    OPERATION(RotateInPlace);
    OPERATION(LookAtPlayer);
    OPERATION(SetRotInPlaceDur);
}

void NPCControllerScript::OnCreated()
{
    agent = object->GetComponent<NavAgent>();
    agent->avoidancePriority = 99;
    agent->avoidsOthers = false;
    animator = object->GetComponent<Animator>();
    questUtility = object->GetComponent<NPCQuestUtility>();
    questScript = object->GetComponent<NPCQuestScript>();
    SetState(NPCMoveState::Idle);
}

void NPCControllerScript::SetState(NPCMoveState newState)
{
    state = newState;
    agent->SetEnabled(state == NPCMoveState::Walk);
    animator->Set("MoveState", 0);  // until they have set off
}

// A new order overwrites the Arrival of one still under way, whose onArrive is then lost. The
// timers start afresh, or old waiting would count against the new way.
void NPCControllerScript::MoveToTarget(const SceneObject& target, const Arrival& newArrival)
{
    moveTarget = const_cast<SceneObject*>(&target);
    arrival = newArrival;
    secondsStuck = secondsNear = 0;
    StopGliding();
    SetState(NPCMoveState::Walk);
    SetInteractionTriggerAndCanvas(false);
    questUtility->SetActiveGiveItemInteraction(false);
    questUtility->SetActivePayMoneyInteraction(false);
}

void NPCControllerScript::OnFrame()
{
    if (state != NPCMoveState::Walk || !moveTarget)
        return;
    // Set anew in each frame, so they follow a target that moves.
    agent->SetDestination(moveTarget->GetPosition());
    glm::vec3 way = moveTarget->GetPosition() - object->GetPosition();
    // Only the distance over the ground counts; a target placed a little higher could otherwise
    // never be reached.
    way.y = 0;
    constexpr float slow = 0.1f;
    const bool isStuck = glm::length(agent->GetVelocity()) < slow;
    secondsStuck = isStuck ? secondsStuck + Time::Delta() : 0;
    constexpr float running = 2.2f;
    animator->Set("MoveState", isStuck ? 0 : agent->speed < running ? 0.5f : 1);
    constexpr float near = 2;  // on the other side of a piano
    // This also catches those who keep walking round an obstacle and are never stuck. Leaving the
    // 2 metres starts the count again.
    secondsNear = glm::length(way) < near ? secondsNear + Time::Delta() : 0;
    if (glm::length(way) < targetMinDist || IsAsNearAsPossible(glm::length(way)))
        GlideToTarget();
    else if (MayAppearThere())
        arrival.appearsThere ? ArriveNow() : Stop();
}

/// Furniture may stand on the very place. Others would walk round it for ever.
bool NPCControllerScript::IsAsNearAsPossible(float distance) const
{
    constexpr float near = 1.2f, patience = 0.5f, longPatience = 5;
    // Stuck 1 metre away, they give up after half a second. Circling at 1.8 metres, they do so
    // after 5 seconds.
    return secondsNear > longPatience || (distance < near && secondsStuck > patience);
}

/// There is no way, but the player's quest must go on. Better when she does not look.
bool NPCControllerScript::MayAppearThere() const
{
    constexpr float patience = 1, longPatience = 5;
    // Both ends matter, as she could see them vanish here or appear there. Unseen they wait 1
    // second, seen 5.
    const bool isSeen = Camera::IsInView(object->GetPosition()) || Camera::IsInView(moveTarget->GetPosition());
    return secondsStuck > (isSeen ? longPatience : patience);
}

void NPCControllerScript::Stop()
{
    SetState(NPCMoveState::Idle);
    OnArrived();
}

/// Who only comes by does not walk through the player's furniture.
void NPCControllerScript::GlideToTarget()
{
    const glm::vec3 place = moveTarget->GetPosition();
    // Only for those who must not appear there: if no walkable ground lies within targetMinDist of
    // the place, they turn where they stand.
    const bool isTaken = !arrival.appearsThere && !Navigation::FindNearest(place, targetMinDist);
    SetState(NPCMoveState::Idle);
    isGliding = true;
    TweenCourse course{.seconds = tweenToIdlePosDur, .ease = EaseType::easeInOutSine};
    turn = TurnTo(object, moveTarget->GetRotation(), course);
    // Added after the turn has been started, so that the move alone reports the arrival and it
    // happens once. The move runs even if it leads nowhere, for the sake of this callback.
    course.onDone = [this] { OnArrived(); };
    glide = MoveTo(object, isTaken ? object->GetPosition() : place, course);
}

/// Else it would draw them back.
void NPCControllerScript::StopGliding()
{
    for (const TweenId tween : {glide, turn})
        Tweens::Cancel(tween);
    isGliding = false;
}

void NPCControllerScript::OnArrived()
{
    isGliding = false;
    // A copy, because onArrive may call MoveToTarget, which overwrites arrival.
    const Arrival now = arrival;
    if (now.showInteraction)
        SetInteractionTriggerAndCanvas(true);
    if (questScript)
        questScript->ShowQuestLook();
    if (now.refreshGiveItem)
        questScript->RefreshCurrOngoingQuestGiveItem();
    if (now.refreshPayMoney)
        questScript->RefreshCurrOngoingQuestPayMoney();
    // Comes last, so that it can send them on. Anything after it could show the prompt again on
    // somebody who is already walking.
    now.onArrive();
}

void NPCControllerScript::ArriveNow()
{
    // Whoever has arrived already must not arrive twice.
    if (state != NPCMoveState::Walk && !isGliding)
        return;
    PutAt(*moveTarget);
    OnArrived();
}

void NPCControllerScript::AppearAt(Ref<SceneObject> place)
{
    object->SetActive(true);
    TeleportNPC(*place, /*showInteraction*/ false, /*giveItem*/ false, /*payMoney*/ false);
}

void NPCControllerScript::Say(const TextID& text) { Saying::Show(*object, text); }

void NPCControllerScript::SetDialogueText(const TalkID& talk)
{
    if (auto* const dialog = object->GetComponentInParents<QuestDialogScript>())
        dialog->PlayTalk(talk, {});
}

void NPCControllerScript::PutAt(const SceneObject& target)
{
    StopGliding();
    SetState(NPCMoveState::Idle);
    object->SetPosition(target.GetPosition());
    object->SetRotation(target.GetRotation());
}

void NPCControllerScript::TeleportNPC(const SceneObject& target, bool showInteraction, bool giveItem, bool payMoney)
{
    PutAt(target);
    SetInteractionTriggerAndCanvas(showInteraction);
    if (questScript)
        questScript->ShowQuestLook();
    questUtility->SetActiveGiveItemInteraction(giveItem);
    questUtility->SetActivePayMoneyInteraction(payMoney);
    // Has to follow SetInteractionTriggerAndCanvas, which may just have switched it on. With
    // showInteraction and giveItem both true, the canvas stays and the ordinary trigger goes.
    if (giveItem || payMoney)
        questUtility->interactionTrigger->SetActive(false);
}

void NPCControllerScript::Turn(glm::quat rotation)
{
    turn = TurnTo(object, rotation, {.seconds = rotInPlaceDur, .ease = EaseType::easeInOutCubic});
}

void NPCControllerScript::RotateInPlace(Ref<SceneObject> target) { Turn(target->GetRotation()); }

void NPCControllerScript::LookAtPlayer(bool doesLook)
{
    if (!turnsToPlayer)
        return;
    if (!doesLook)
        return Turn(rotationBefore);
    // Each call with true stores the present rotation, so a call with false should come before the
    // next one, or the first direction is forgotten.
    rotationBefore = object->GetRotation();
    Turn(FacingAlong(PlayerScript::Instance()->object->GetPosition() - object->GetPosition()));
}

void NPCControllerScript::SetTalkingAnim(bool isTalking) { TalkingNPCScript::Talk(*object, isTalking); }

void NPCControllerScript::SetInteractionTriggerAndCanvas(bool isShown)
{
    questUtility->SetQuestCanvas(isShown);
    questUtility->interactionTrigger->SetActive(isShown);
}

bool NPCControllerScript::IsInteractionShown() const { return questUtility->interactionTrigger->IsActiveSelf(); }
