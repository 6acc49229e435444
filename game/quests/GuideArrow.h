#pragma once
#include "engine/scene/Scene.h"

/// Shows the player where to go or what to take, until the quest is over.
class GuideArrow : public Component
{
public:
    void Describe(Description& description) override;
    void PointAt(Ref<SceneObject> newGoal);  // wherever that goes; null: at nothing

protected:
    void OnCreated() override;
    void OnLateFrame() override;

private:
    void Follow();

    Ref<SceneObject> mark;
    Ref<SceneObject> goal;
};
