#pragma once
#include "engine/scene/Scene.h"

#include <glm/vec2.hpp>
#include <optional>

class Route;

/// Walks its object over the floor, round furniture and other agents.
/// Switched off it neither moves nor holds it, and others walk through it. Switched on beside the floor it is put onto
/// it at once, so whoever gets up from a chair first moves back beside it.
class NavAgent : public Component
{
public:
    NavAgent();
    ~NavAgent() override;
    void Describe(Description& description) override;

    float speed = 1.4f;
    float acceleration = 12;
    float turningSpeed = 360;  // degrees a second
    float radius = 0.2f;
    float stoppingDistance = 0;
    int avoidancePriority = 50;  // 0 to 99: gives way to those with the same number or a lower one
    bool avoidsOthers = true;

    /// Forgotten when it is switched off. Setting it again in every frame costs next to nothing.
    /// One that cannot be reached is approached as far as possible.
    void SetDestination(glm::vec3 destination);
    void Stop();

    void TurnTo(glm::vec3 direction);  // a little in each frame, while it stands

    /// Also while it is off. Placing the object itself does the same.
    void Warp(glm::vec3 position);

    float GetRemainingDistance();                                            // along the way
    bool HasArrived();                                                       // or is as near as it can get
    std::optional<glm::vec3> FindNearest(glm::vec3 to, float within) const;  // where it can walk from here
    glm::vec3 GetVelocity() const { return velocity; }

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class Traffic;

    bool IsPlaced() const;  // on the mesh
    void FindPlace();
    glm::vec2 GetWantedVelocity();
    void Walk(glm::vec2 chosenVelocity, glm::vec2 wantedVelocity);
    void PutObject(glm::vec3 position);
    glm::vec3 GetNextPlace() const;

    // Soon it squeezes through, and at last nobody is in its way any more.
    static constexpr float Patience = 0.5f, LongPatience = 3;  // seconds
    float GetSlimness() const { return glm::clamp(heldUp / Patience, 0.0f, 0.95f); }
    bool HasLostPatience() const { return heldUp > LongPatience; }

    std::unique_ptr<Route> route;
    std::optional<glm::vec3> destination;
    std::optional<glm::vec3> placed;  // where it has put its object
    glm::vec3 velocity{0};
    bool isOnStep = false;  // going up or down
    float heldUp = 0;       // seconds, by others
};
