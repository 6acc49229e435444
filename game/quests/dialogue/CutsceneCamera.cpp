#include "game/quests/dialogue/CutsceneCamera.h"

#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/scene/Describe.h"
#include "game/core/Layer.h"

DESCRIBE(CutsceneCamera) {}

/// So near that a head would fill the picture.
static bool IsSomebodyInTheWay(glm::vec3 from, glm::vec3 to)
{
    constexpr float tooNear = 0.45f;
    const glm::vec3 way = to - from;
    const float length = glm::length(way);
    return length > 0 && Physics::CastBall(from, tooNear, way / length, length, Layers({Layer::Character}));
}

void CutsceneCamera::Show(CutsceneCameraSwitch way)
{
    constexpr float seconds[] = {0, 1, 2, 3, 5};
    const ViewPoint before = Camera::GetActive()->GetViewPoint();
    object->SetActive(true);
    if (way == CutsceneCameraSwitch::Cut)
        return;
    const ViewPoint own = object->GetComponent<Camera>()->GetViewPoint();
    if (IsSomebodyInTheWay(before.eye, own.eye))
        return;
    Take(before);
    GlideTo(own, seconds[static_cast<int>(way)]);
}

void CutsceneCamera::Take(const ViewPoint& view)
{
    taken = view;
    object->SetPosition(view.eye);
    object->SetRotation(view.rotation);
    object->GetComponent<Camera>()->fieldOfView = view.fieldOfView;
}

void CutsceneCamera::GlideTo(const ViewPoint& view, float seconds)
{
    goal = view;
    const auto goOn = [this, before = object->GetComponent<Camera>()->GetViewPoint()](float share)
    {
        ViewPoint now = goal;
        now.eye = glm::mix(before.eye, goal.eye, share);
        now.rotation = glm::slerp(before.rotation, goal.rotation, share);
        now.fieldOfView = glm::mix(before.fieldOfView, goal.fieldOfView, share);
        Take(now);
    };
    Tweens::Cancel(glide);
    glide = Tweens::Run(this, {.seconds = seconds, .ease = EaseType::easeInOutSine}, goOn);
}

/// Also if whoever carries it turns meanwhile, as the player does to a speaker.
void CutsceneCamera::OnLateFrame()
{
    if (taken)
        Take(*taken);
}

/// One that is still on its way is there when it is next shown.
void CutsceneCamera::OnDisabled()
{
    if (Tweens::IsRunning(glide))
        Take(goal);
    Tweens::Cancel(glide);
    taken.reset();
}
