/*
 * Small components that each work on their own object, or on a chosen target in the case of
 * dragging. The two with a delay wait once and then switch off or destroy their object. The
 * following and turning ones recompute a position or angles each frame. Dragging and the stick are
 * two sources of one movement in pixels, and both end in Turn.
 */
#include "game/ui/widgets/SceneWidgets.h"

#include "engine/input/Input.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "engine/scene/World.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "engine/ui/pieces/Image.h"

using glm::vec3;

DESCRIBE(AutomaticallyDeactivateObject) { FIELDS(deactivateDelay); }
DESCRIBE(DestroyAfter) { FIELDS(lifeTime); }
DESCRIBE(FollowObjectScript)
{
    FIELDS(objectToFollow, followPosX, followPosY, followPosZ, ThisRotXFollowObjRot, ThisRotYFollowObjRot,
           ThisRotZFollowObjRot);
}
DESCRIBE(ImageChangeColor)
{
    OPERATION(SetColor);
    OPERATION(SetAlpha);
}
DESCRIBE(Rotate) { FIELDS(speed); }
DESCRIBE(UIRotateOnDrag) { FIELDS(target, speed); }

void AutomaticallyDeactivateObject::OnEnabled() { StartRoutine(DeactivateAfterDelay()); }

Routine AutomaticallyDeactivateObject::DeactivateAfterDelay()
{
    co_await Seconds(deactivateDelay);
    object->SetActive(false);
}

void DestroyAfter::OnStarted()
{
    CallLater(this, lifeTime, [this] { World::Destroy(object); });
}

void FollowObjectScript::OnLateFrame()
{
    if (!objectToFollow)
        return;
    const glm::bvec3 follows{followPosX, followPosY, followPosZ};
    // With a vector of bools, mix picks instead of blending: true takes the other's coordinate,
    // false keeps the own. With X and Z following, (1, 2, 3) and (7, 8, 9) give (7, 2, 9).
    object->SetPosition(mix(object->GetPosition(), objectToFollow->GetPosition(), follows));

    const vec3 own = object->GetAngles(), others = objectToFollow->GetAngles();
    // The enumeration starts with none, so X, Y and Z are 1 to 3 and have to drop by one to index
    // the angles 0 to 2.
    const auto choose = [&](FollowRotationAxis axis, float angle)
    { return axis == FollowRotationAxis::none ? angle : others[static_cast<int>(axis) - 1]; };
    object->SetAngles({choose(ThisRotXFollowObjRot, own.x), choose(ThisRotYFollowObjRot, own.y),
                       choose(ThisRotZFollowObjRot, own.z)});
}

void ImageChangeColor::SetColor(const Color& color) { object->GetComponent<Image>()->color = color; }

void ImageChangeColor::SetAlpha(float alpha) { object->GetComponent<Image>()->color.a = glm::clamp(alpha, 0.0f, 1.0f); }

void Rotate::OnFrame() { object->SetAngles(object->GetAngles() + vec3(0, speed * Time::Delta(), 0)); }

void UIRotateOnDrag::OnFrame()
{
    constexpr float ofStick = 400;  // pixels a second
    // A stick gives a rate and a drag a distance, so the push is first turned into this frame's
    // pixels: a push of 1 for 0.02 seconds counts as 8.
    if (const float push = Input::GetDirection("Controller Look").x; push != 0)
        Turn(push * ofStick * Time::RealDelta());
}

void UIRotateOnDrag::Hear(PointerMoment, const Pointer& pointer) { Turn(pointer.moved.x); }

void UIRotateOnDrag::Turn(float pixels)
{
    if (target)
        target->SetLocalRotation(target->GetLocalRotation() * RotationOf({0, -speed * pixels, 0}));
}
