/*
 * Moves a stand's worker between a day place and a night place, at once or on foot, and takes the
 * cart along if there is one. A walk runs as a routine, and Begin stops the one before it.
 * isStaffOnSite turns true on arrival and false as soon as the way home begins, and only in
 * between does a worker without a cart step aside for the player. Stepping aside moves the day
 * place itself, so whatever sends the worker there later uses the shifted place.
 */
#include "game/canteen/StandStaffScript.h"

#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "engine/tween/Tween.h"
#include "game/canteen/StandManager.h"
#include "game/interaction/PlayerScript.h"
#include "game/npcs/NPCIconData.h"
#include "game/npcs/NpcMovement.h"

#include <cmath>
#include <utility>

DESCRIBE(StandStaffScript) { FIELDS(NPCData, staffDayPos, cart, standModelParent); }

void StandStaffScript::OnCreated()
{
    movement = object->GetComponent<NpcMovement>();
    animator = object->GetComponent<Animator>();
    if (cart)
        placeOfCart = cart->GetParent();
    // Kept before MakeRoom shifts staffDayPos, or there would be no place to come back to.
    usualPost = staffDayPos->GetLocalPosition();
}

void StandStaffScript::OnFrame()
{
    if (isStaffOnSite && !cart && PlayerScript::HasInstance())
        MakeRoom();
}

/// At the other end of the counter, or a hat would be all that she sees.
void StandStaffScript::MakeRoom()
{
    constexpr float near = 1.1f, away = 1.3f, toTheEnd = 0.85f, elbowRoom = 0.6f;  // metres
    // In the space of the day place's parent, for usualPost is a local position as well.
    const glm::vec3 her = staffDayPos->GetParent()->ToLocal(PlayerScript::Instance()->object->GetPosition());
    // Two distances keep the worker from going to and fro at the border: they step aside below 1.1
    // and come back only from 1.3 on, so at 1.2 nothing changes.
    const bool needsRoom = std::hypot(her.x - usualPost.x, her.z - usualPost.z) < (isAside ? away : near);
    const bool isFollowed = isAside && std::abs(her.x - staffDayPos->GetLocalPosition().x) < elbowRoom;
    // The exchange stores the new state and gives back the old one, so the movement gets a new
    // order only after a change or when she has come after the worker, not in each frame.
    if (std::exchange(isAside, needsRoom) == needsRoom && !isFollowed)
        return;
    // The end on the other side from her: at x = 0.3 the worker goes to -0.85. If she follows to x
    // = -0.4, she is 0.45 away, less than the elbow room, and they change to 0.85.
    const float end = her.x < 0 ? toTheEnd : -toTheEnd;
    staffDayPos->SetLocalPosition(isAside ? glm::vec3(end, usualPost.y, usualPost.z) : usualPost);
    movement->StandAt(*staffDayPos);
}

void StandStaffScript::Begin(Routine next)
{
    // Two walks at once would both steer the movement and the cart.
    if (walk)
        walk->Stop();
    walk = StartRoutine(std::move(next));
}

void StandStaffScript::Teleport(bool isDay)
{
    const SceneObject& place = isDay ? *staffDayPos : *StandManager::Instance()->staffNightPos;
    object->SetActive(true);
    object->SetPosition(place.GetPosition());
    object->SetRotation(place.GetRotation());
    isStaffOnSite = isDay;
    if (isDay)
        return;
    // The cart must hang on this object before that is switched off, so that it vanishes with its
    // owner.
    TakeCart();
    object->SetActive(false);
}

void StandStaffScript::WalkToDayPos(const Callback<>& onArrived)
{
    object->SetActive(true);
    Begin(GoToWork(onArrived));
}

Routine StandStaffScript::GoToWork(Callback<> onArrived)
{
    movement->StandAt(*staffDayPos);
    // Arriving is not enough: while the worker is cut off, the cart stays in hand and onArrived
    // waits.
    co_await Until([this] { return movement->HasArrived() && !movement->IsCutOff(); });
    PutCartBack();
    isStaffOnSite = true;
    onArrived();
}

void StandStaffScript::WalkToNightPos()
{
    // Cleared before the walk, or OnFrame could still call the worker back to the post.
    isStaffOnSite = false;
    Begin(GoHome());
}

Routine StandStaffScript::GoHome()
{
    TakeCart();
    movement->WalkTo(StandManager::Instance()->staffNightPos->GetPosition());
    co_await Until([this] { return movement->HasLeft(); });
    object->SetActive(false);
}

void StandStaffScript::TakeCart()
{
    if (cart)
        MoveCart(*standModelParent, /*isInTheWay*/ false);
}

void StandStaffScript::PutCartBack()
{
    if (cart)
        MoveCart(*placeOfCart, /*isInTheWay*/ true);
}

void StandStaffScript::MoveCart(SceneObject& newPlace, bool isInTheWay)
{
    const TweenCourse course{.seconds = 0.6f, .ease = EaseType::easeInOutSine};
    animator->Set("WalkType", isInTheWay ? 0 : 1);  // with the hands in front
    // The parent comes first, since both tweens end at the origin of its space, without any turn.
    cart->SetParent(&newPlace);
    MoveLocallyTo(cart.Get(), glm::vec3(0), course);
    TurnLocallyTo(cart.Get(), glm::quat(1, 0, 0, 0), course);
    for (Collider* collider : cart->GetComponentsInChildren<Collider>(/*alsoInactive*/ true))
        collider->SetEnabled(isInTheWay);
}

void StandStaffScript::SetAnim(StaffAnimState state)
{
    animator->Set("isServing", state == StaffAnimState::Serving);
    animator->Set("IdleIsInactive", state == StaffAnimState::Inactive);
}
