#pragma once
#include "engine/base/Callback.h"
#include "engine/scene/Scene.h"

#include <glm/vec3.hpp>

class Animator;
class NPCIconData;
class NpcMovement;
class Routine;
class RunningRoutine;

enum class StaffAnimState
{
    Idle,
    Serving,
    Inactive  // nobody pays them
};

/// Who works at a stand, and makes room for the player behind the counter. The owner of a cart brings it along, and
/// takes it home.
class StandStaffScript : public Component
{
public:
    void Describe(Description& description) override;

    const NPCIconData* NPCData = nullptr;  // who it is
    Ref<SceneObject> staffDayPos;          // where they work

    void Teleport(bool isDay);  // to work, or home
    void WalkToDayPos(const Callback<>& onArrived);
    void WalkToNightPos();
    bool isStaffOnSite = false;  // from the moment when they have come until they go

    void SetAnim(StaffAnimState state);

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    void MakeRoom();
    Routine GoToWork(Callback<> onArrived);
    Routine GoHome();
    void Begin(Routine next);
    void TakeCart();
    void PutCartBack();
    void MoveCart(SceneObject& newPlace, bool isInTheWay);

    Ref<SceneObject> cart;              // none if the stand stays where it is
    Ref<SceneObject> standModelParent;  // on this object: where the cart is while it is pushed

    glm::vec3 usualPost{0};  // on the stand
    bool isAside = false;

    Ref<SceneObject> placeOfCart;
    Ref<RunningRoutine> walk;
    NpcMovement* movement = nullptr;
    Animator* animator = nullptr;
};
