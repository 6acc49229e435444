#pragma once
#include "engine/scene/Scene.h"
#include "engine/tween/Ease.h"

/// Leads its object round through the places of others, as long as it is active.
class TweenWaypointMovement : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    /// A place, and how to go on from there.
    struct Waypoint
    {
        Ref<SceneObject> target;
        bool alsoRotateToTarget = true;  // the next one
        float duration = 0;              // seconds
        EaseType easing = EaseType::easeInOutSine;

        void Describe(Description& description);
    };
    void MoveToNextWaypoint();

    std::vector<Waypoint> waypoints;
    std::size_t currentIndex = 0;
};
