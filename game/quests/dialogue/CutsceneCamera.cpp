#include "game/quests/dialogue/CutsceneCamera.h"

#include "engine/models/ModelView.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/scene/Describe.h"
#include "game/core/Layer.h"
#include "game/interaction/PickablesScript.h"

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
    const ViewPoint own = object->GetComponent<Camera>()->GetViewPoint();
    ClearView(own);
    if (way == CutsceneCameraSwitch::Cut)
        return;
    if (IsSomebodyInTheWay(before.eye, own.eye))
        return;
    Take(before);
    GlideTo(own, seconds[static_cast<int>(way)]);
}

static void SetSeen(const std::vector<Ref<ModelView>>& looks, bool isSeen)
{
    for (const Ref<ModelView>& look : looks)
        if (look)
            look->SetEnabled(isSeen);
}

/// Nobody sees the player's furniture meanwhile where it would cover the picture.
void CutsceneCamera::ClearView(const ViewPoint& view)
{
    constexpr float reach = 1.5f, breadth = 0.35f;
    const glm::vec3 ahead = view.rotation * glm::vec3(0, 0, reach);
    inTheWay.clear();
    for (const Collider* in : Physics::FindInCapsule({view.eye, view.eye + ahead, breadth}, Layers({Layer::Pickable})))
    {
        const auto* const thing = in->object->GetComponentInParents<PickablesScript>();
        if (!thing)
            continue;
        for (ModelView* look : thing->object->GetComponentsInChildren<ModelView>())
            inTheWay.push_back(look);
    }
    SetSeen(inTheWay, false);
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

void CutsceneCamera::OnLateFrame()
{
    SetSeen(inTheWay, false);  // the view before this one may have shown them again
    if (taken)
        Take(*taken);  // also if whoever carries it turns meanwhile, as the player does to a speaker
}

/// One that is still on its way is there when it is next shown.
void CutsceneCamera::OnDisabled()
{
    if (Tweens::IsRunning(glide))
        Take(goal);
    Tweens::Cancel(glide);
    taken.reset();
    SetSeen(inTheWay, true);
    inTheWay.clear();
}
