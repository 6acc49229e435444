/*
 * Chooses the clip that sways the camera and the width of its view, both from the state of
 * PlayerMovement. Jumps and landings come as events and set their triggers at once; all else is
 * looked up in each frame. The speed of the clips follows the length of her steps, which
 * PlayerFootsteps knows.
 */
#include "game/player/view/CameraBobAnims.h"

#include "engine/animation/Animator.h"
#include "engine/render/Camera.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "engine/tween/SmoothDamp.h"
#include "game/player/body/PlayerMovement.h"
#include "game/player/world/PlayerFootsteps.h"

DESCRIBE(CameraBobAnims)
{
    FIELDS(defaultFov, sprintFov, fovSmoothTime);
    OPERATION(SetExtraFov);
}

void CameraBobAnims::OnCreated()
{
    movement = object->GetComponentInParents<PlayerMovement>();
    footsteps = movement->object->GetComponentInChildren<PlayerFootsteps>();
    animator = object->GetComponent<Animator>();
    camera = object->GetComponent<Camera>();
    // Widen sets no goal while she walks, so without this a walk in the first frame would narrow
    // the view towards 0.
    nextFov = defaultFov;
    movement->OnJump.Add(this, [this] { animator->SetTrigger("Jump"); });
    movement->OnLand.Add(this, [this] { animator->SetTrigger("Land"); });
}

void CameraBobAnims::OnFrame()
{
    Step();
    Widen();
}

/// The states of the animator, each with a trigger of its name.
static const char* ChooseAnim(const PlayerMovement& movement)
{
    // The order decides: climbing comes before all else, and a crouched player in the air is Idle,
    // not Crouch.
    if (movement.climbing)
        return "Climbing";
    if (!movement.moving || !movement.grounded)
        return "Idle";
    if (movement.crouched)
        return "Crouch";
    return movement.IsRushing() ? "Sprint" : "Walk";
}

void CameraBobAnims::Step()
{
    if (const char* const anim = ChooseAnim(*movement); animator->GetState() != anim)
        animator->SetTrigger(anim);
    const float twoSteps = 2 * footsteps->GetStepLength();  // a round of the clips, so that she sways as she is heard
    // Rounds a second: at 3 metres a second with steps of 0.75 metres, 3 / 1.5 = 2.
    animator->Set("Steps", glm::length(movement->velocity) / twoSteps);
}

void CameraBobAnims::Widen()
{
    if (!movement->moving || movement->movementDisabled)
        nextFov = defaultFov;
    else if (movement->IsRushing())  // it stays wide until she stands still
        nextFov = sprintFov + extraFov;
    camera->fieldOfView = SmoothDamp(camera->fieldOfView, nextFov, fovVelocity, fovSmoothTime, Time::Delta());
}
