#pragma once
#include "engine/scene/Scene.h"

/// Over the head of somebody who has been caught: how he feels about it.
class NPCObstacleCanvas : public Component
{
public:
    void Describe(Description& description) override;
    void SetScared() { scaredPanel->SetActive(true); }

private:
    Ref<SceneObject> scaredPanel;
};
