#pragma once
#include "engine/render/ViewPoint.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tween.h"

#include <optional>

class ModelView;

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

    /// In place of what is seen before, or gliding over from there if nobody is in the way.
    void Show(CutsceneCameraSwitch way);
    void Hide() { object->SetActive(false); }

    void Take(const ViewPoint& view);
    void GlideTo(const ViewPoint& view, float seconds);

protected:
    void OnLateFrame() override;
    void OnDisabled() override;

private:
    void ClearView(const ViewPoint& view);

    std::vector<Ref<ModelView>> inTheWay;  // of what the player has put before the lens
    ViewPoint goal;
    std::optional<ViewPoint> taken;
    TweenId glide = 0;
};
