#pragma once
#include "engine/scene/Scene.h"

class NavAgent;
class Particles;

/// A light that runs ahead of the player to her mark, as people would walk, and leaves a trail on the ground. Soon it
/// sets out again, from where she is by then.
class MapMarkerPathAgentScript : public Component
{
public:
    void Describe(Description& description) override;

    void StartShowingDirection(const SceneObject& to);
    void StopShowingDirection();

    glm::vec3 GetGoal() const { return goal; }  // where people can stand, next to the mark

protected:
    void OnFrame() override;

private:
    void SetOut();

    Ref<NavAgent> nmAgent;
    Ref<Particles> trail;
    Ref<const SceneObject> target;
    glm::vec3 goal{0};
    bool hasWay = false;               // else it stays dark, for nobody gets near
    float restartFromPlayerDelay = 3;  // seconds
    float restartTimer = 0;
};
