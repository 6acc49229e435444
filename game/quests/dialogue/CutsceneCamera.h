#pragma once
#include "engine/render/ViewPoint.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tween.h"

/// How the view comes to a camera.
enum class CutsceneCameraSwitch
{
    Cut,
    Tween1s,
    Tween2s,
    Tween3s,
    Tween5s
};

/// A view of a cutscene: what the camera beside it sees.
class CutsceneCamera : public Component
{
public:
    void Describe(Description& description) override;

    bool isPlayers = false;  // she turns meanwhile, and takes it along unless it holds on

    void Show(CutsceneCameraSwitch way);  // in place of what is seen before, or gliding over from there
    void Hide() { object->SetActive(false); }

    void Take(const ViewPoint& view);
    void GlideTo(const ViewPoint& view, float seconds);

protected:
    void OnLateFrame() override;
    void OnDisabled() override;

private:
    void Put(const ViewPoint& view);

    ViewPoint goal;
    TweenId glide = 0;
};
