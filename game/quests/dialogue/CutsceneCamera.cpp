#include "game/quests/dialogue/CutsceneCamera.h"

#include "engine/render/Camera.h"
#include "engine/scene/Describe.h"
#include "engine/tween/Tween.h"
#include "game/quests/dialogue/MultiNPCCutsceneStuff.h"

#include <algorithm>

namespace
{
struct Way
{
    const char* name;
    float seconds;
};
constexpr Way ways[] = {{"Cam Cutscene Cut", 0},
                        {"Cam Cutscene Tween 1s", 1},
                        {"Cam Cutscene Tween 2s", 2},
                        {"Cam Cutscene Tween 3s", 3},
                        {"Cam Cutscene Tween 5s", 5}};
}  // namespace

DESCRIBE(CutsceneCamera) {}

void CutsceneCamera::SetSwitch(SceneObject& camera, CutsceneCameraSwitch kind)
{
    camera.name = ways[static_cast<int>(kind)].name;
}

void CutsceneCamera::OnCreated()
{
    place = object->GetPosition();
    view = object->GetRotation();
}

void CutsceneCamera::OnEnabled()
{
    const auto* const way = std::ranges::find(ways, object->name, &Way::name);
    if (way == std::end(ways) || way->seconds == 0)
        return;
    const SceneObject& before = *Camera::GetActive()->object;
    object->SetPosition(before.GetPosition());
    object->SetRotation(before.GetRotation());
    const TweenCourse course{.seconds = way->seconds, .ease = EaseType::easeInOutSine};
    MoveTo(object, place, course);
    TurnTo(object, view, course);
}
