#pragma once
#include "engine/scene/Scene.h"

#include <optional>

class Collider;
struct Lump;

/// How a push acts. The first two are meant for every physics step, the others for a single moment.
enum class PushKind
{
    Force,
    Acceleration,  // whatever the mass
    Impulse,
    VelocityChange  // whatever the mass
};

/// Makes its object, with all colliders that belong to it, one thing that moves as a whole.
/// It is dynamic, moved by gravity, pushes and collisions, or kinematic and goes only where it is put.
class Body : public Component
{
public:
    Body();
    ~Body() override;
    void Describe(Description& description) override;

    bool IsKinematic() const { return isKinematic; }
    void SetKinematic(bool isKinematicNow);
    bool HasGravity() const { return hasGravity; }
    void SetGravity(bool hasGravityNow);
    void SetMass(float newMass);

    float drag = 0;  // the share of its speed that it loses in a second
    float spinDrag = 0.05f;
    glm::vec3 turning{1};  // 0 for each axis of the world about which it never turns
    bool isFast = false;   // thrown things are, so that they do not pass through thin walls and triggers

    /// It moves evenly at any frame rate, a physics step late: for what the camera follows. People do not plan their
    /// way over it.
    bool isSmooth = false;

    glm::vec3 GetVelocity() const { return velocity; }
    glm::vec3 GetVelocityAt(glm::vec3 point) const;
    void SetVelocity(glm::vec3 newVelocity);
    void Push(glm::vec3 push, PushKind kind = PushKind::Force);
    glm::vec3 TakePushes();  // the change of speed by all of them since the last call: for who sets the speed itself

    // Go there with the next physics step, or at once while switched off. What stands on a kinematic body goes along.
    void MoveTo(glm::vec3 position);
    void TurnTo(glm::quat rotation);

    // A body that has come to rest sleeps until something touches or pushes it.
    bool IsAsleep() const;
    void Sleep();
    void WakeUp();

protected:
    void OnEnabled() override;
    void OnMoved() override;
    void OnDisabled() override;

private:
    friend class PhysicsStep;
    friend class PhysicsWorld;

    bool isKinematic = false;
    bool hasGravity = true;
    float mass = 1;
    glm::vec3 velocity{0};
    glm::vec3 spin{0};  // about each axis, in radians a second
    glm::vec3 pushes{0};
    std::optional<glm::vec3> nextPosition;
    std::optional<glm::quat> nextRotation;

    std::vector<Collider*> colliders;
    std::unique_ptr<Lump> lump;  // of its solids, while it is dynamic
    glm::vec3 shownPosition{0};  // of its object, as physics has last put it
    glm::quat shownRotation{1, 0, 0, 0};

    struct Place
    {
        glm::vec3 position{0};
        glm::quat rotation{1, 0, 0, 0};
    };
    Place before, after;     // its last step, if it is kinematic
    bool isNoted = false;    // PhysicsWorld will look at it
    bool isOutdated = true;  // its lump has to be made anew
};
