#pragma once
#include "engine/physics/Layers.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Listed.h"

class Body;
class CapsuleCollider;

/// Walks where it is told, up and down slopes and steps, and rides on what moves below it.
/// Its object needs a Body and an upright CapsuleCollider; it never tips over.
class Walker : public Listed<Walker>
{
public:
    void Describe(Description& description) override;

    void Walk(glm::vec3 newVelocity) { wanted = newVelocity; }  // over the ground, until it is told otherwise
    void Stop();                                                // at once, whatever has pushed it
    void Jump(float speed);                                     // upwards, also in the air
    bool IsGrounded() const { return ground && isGroundWalkable; }
    const Hit* GetGround() const;  // also if it is too steep to stand on; null in the air

    float slopeLimit = 45;    // degrees; from there on it cannot climb and slides down
    float stepHeight = 0.3f;  // of what it climbs without a jump, and goes down without a fall
    LayerMask groundLayers = allLayers;

protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnPhysicsStep() override;

private:
    void FollowPushes();
    void FindGround();
    bool IsCaught();
    bool IsWalkable(glm::vec3 normal) const;
    bool IsEdgeOfWalkable(const Hit& hit) const;
    bool IsStanding() const { return IsGrounded() && !isJumping; }
    glm::vec3 FindWay();
    std::optional<Hit> FindWall(glm::vec3 way, float height) const;
    float GetHeightOfStep(const Hit& wall) const;
    float GetSpeedUpwards(glm::vec3 way) const;

    Ref<Body> body;
    Ref<CapsuleCollider> capsule;
    glm::vec3 wanted{0};
    glm::vec3 drift{0};      // from pushes and slopes
    bool isJumping = false;  // until it comes down again
    float step = 0;          // the height that it still has to climb

    // Of the capsule, in the world.
    glm::vec3 feet{0}, head{0};  // the middles of its ends
    float radius = 0;

    // On ground that is too steep.
    glm::vec3 heldAt{0};
    float heldUp = 0;  // seconds that it has not slid down from there

    std::optional<Hit> ground;
    Ref<Collider> groundCollider;
    bool isGroundWalkable = false;
    float gap = 0;              // between it and the capsule
    glm::vec3 rideVelocity{0};  // of the ground, also after a jump from there
};
