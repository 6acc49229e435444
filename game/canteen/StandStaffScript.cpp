#include "game/canteen/StandStaffScript.h"

#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "engine/tween/Tween.h"
#include "game/npcs/NPCIconData.h"
#include "game/npcs/NpcMovement.h"

DESCRIBE(StandStaffScript) { FIELDS(NPCData, staffDayPos, staffNightPos, cart, standModelParent); }

void StandStaffScript::OnCreated()
{
    movement = object->GetComponent<NpcMovement>();
    animator = object->GetComponent<Animator>();
    if (cart)
        placeOfCart = cart->GetParent();
}

void StandStaffScript::Teleport(bool isDay)
{
    const SceneObject& post = isDay ? *staffDayPos : *staffNightPos;
    object->SetPosition(post.GetPosition());
    object->SetRotation(post.GetRotation());
    isStaffOnSite = isDay;
    if (!isDay)
        TakeCart();
}

void StandStaffScript::WalkToDayPos(const Callback<>& onArrived)
{
    if (goingToWork)
        goingToWork->Stop();
    goingToWork = StartRoutine(GoToWork(onArrived));
}

Routine StandStaffScript::GoToWork(Callback<> onArrived)
{
    const auto hasArrived = [this] { return movement->HasArrived(); };
    movement->StandAt(*staffDayPos);
    co_await Until(hasArrived);
    PutCartBack();
    isStaffOnSite = true;
    onArrived();
}

void StandStaffScript::WalkToNightPos()
{
    isStaffOnSite = false;
    TakeCart();
    movement->StandAt(*staffNightPos);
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
