#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tween.h"

/// Comes flying to its place in a high arc whenever it is switched on, for somebody has thrown or lost it.
class FliesHere : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void Land();

    Ref<SceneObject> from;  // where that is then
    float height = 2.5f;    // of the arc, in metres
    float seconds = 1.2f;
    Event<> onLanded;

    glm::vec3 place{0}, angles{0};
    TweenId flight = 0;
};
