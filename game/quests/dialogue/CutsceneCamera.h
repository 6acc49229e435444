#pragma once
#include "engine/scene/Scene.h"

enum class CutsceneCameraSwitch;

/// A view of a cutscene. What is seen before glides over into it. It has to come before the camera on its object.
class CutsceneCamera : public Component
{
public:
    void Describe(Description& description) override;

    /// Says how the view comes there when the camera is next switched on.
    static void SetSwitch(SceneObject& camera, CutsceneCameraSwitch kind);

protected:
    void OnCreated() override;
    void OnEnabled() override;

private:
    glm::vec3 place{0};
    glm::quat view{1, 0, 0, 0};
};
