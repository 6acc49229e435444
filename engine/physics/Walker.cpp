#include "engine/physics/Walker.h"

#include "engine/base/Log.h"
#include "engine/physics/Body.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"

#include <algorithm>
#include <cmath>
#include <utility>

DESCRIBE(Walker) { FIELDS(slopeLimit, stepHeight, groundLayers); }

void Walker::OnCreated()
{
    body = object->GetComponent<Body>();
    capsule = object->GetComponent<CapsuleCollider>();
    if (body && capsule)
        body->turning = glm::vec3(0);
    else
    {
        LogError("{} cannot walk without a Body and a CapsuleCollider", object->name);
        SetEnabled(false);
    }
}

void Walker::Jump(float speed)
{
    if (!IsStanding() || !body)
        return;
    isJumping = true;
    body->SetVelocity(body->GetVelocity() + glm::vec3(0, speed, 0));
}

static constexpr glm::vec3 up(0, 1, 0);

bool Walker::IsWalkable(glm::vec3 normal) const { return normal.y >= std::cos(glm::radians(slopeLimit)); }

/// On an edge the capsule leans against its corner, which says nothing about the ground behind it.
bool Walker::IsEdgeOfWalkable(const Hit& hit) const
{
    const glm::vec3 behind = hit.point - glm::vec3(hit.normal.x, 0, hit.normal.z) * 0.05f;
    const std::optional<Hit> top = Physics::CastRay(behind + up * 0.1f, -up, 0.12f, groundLayers);
    return top && IsWalkable(top->normal);
}

void Walker::FindGround()
{
    const Bounds bounds = capsule->GetBounds();
    radius = (bounds.high.x - bounds.low.x) / 2;
    feet = (bounds.low + bounds.high) * 0.5f;
    feet.y = bounds.low.y + radius;

    constexpr float lift = 0.1f, reach = 0.05f;
    const float slim = radius * 0.95f;  // so that it does not touch walls
    ground = Physics::CastBall(feet + up * lift, slim, -up, lift + radius - slim + reach, groundLayers);
    if (!ground)
        return;
    gap = ground->distance - lift - (radius - slim);
    isGroundWalkable = IsWalkable(ground->normal) || IsEdgeOfWalkable(*ground);
    const Body* const below = ground->collider->GetBody();
    rideVelocity = below && below->IsKinematic() ? below->GetVelocityAt(ground->point) : glm::vec3(0);
}

/// The part that does not lead into the slope or wall.
static glm::vec3 GoAlong(glm::vec3 way, glm::vec3 normal)
{
    const glm::vec3 away(normal.x, 0, normal.z);
    const float into = std::min(glm::dot(way, away), 0.0f);
    return way - away * (into / std::max(glm::dot(away, away), 1e-6f));
}

/// Downhill it keeps the speed that it has already, if that is more than it wants.
static glm::vec3 Slide(glm::vec3 way, glm::vec3 velocity, glm::vec3 normal)
{
    const glm::vec3 downhill = glm::normalize(glm::vec3(normal.x, 0, normal.z));
    return way + downhill * std::max(glm::dot(velocity - way, downhill), 0.0f);
}

/// What stops it at that height above its feet. It may be touching that already, so the search begins behind.
std::optional<Hit> Walker::FindWall(glm::vec3 way, float height) const
{
    constexpr float ahead = 0.1f;
    const glm::vec3 behind = feet + up * height - glm::normalize(way) * ahead;
    return Physics::CastBall(behind, radius * 0.95f, way, 2 * ahead, groundLayers);
}

/// How high it is, 0 if it is too high to climb, or one could not stand there.
float Walker::GetHeightOfStep(const Hit& wall, glm::vec3 way) const
{
    if (FindWall(way, stepHeight))
        return 0;
    glm::vec3 above = wall.point + glm::normalize(way) * 0.02f;
    above.y = feet.y - radius + stepHeight;
    const std::optional<Hit> top = Physics::CastRay(above, -up, stepHeight, groundLayers);
    return top && IsWalkable(top->normal) ? stepHeight - top->distance : 0;
}

/// Over the ground, without what walls and slopes do not allow.
glm::vec3 Walker::FindWay()
{
    const bool wasClimbing = std::exchange(step, 0.0f) > 0;
    glm::vec3 way(wanted.x, 0, wanted.z);
    const std::optional<Hit> wall = way == glm::vec3(0) ? std::nullopt : FindWall(way, 0.02f);
    if (wall && !IsWalkable(wall->normal))
    {
        if (IsStanding() || wasClimbing)
            step = GetHeightOfStep(*wall, way);
        if (step > 0)
            return way;
        way = GoAlong(way, wall->normal);
    }
    if (ground && !isGroundWalkable)
        way = Slide(GoAlong(way, ground->normal), body->GetVelocity(), ground->normal);
    return way;
}

float Walker::GetSpeedUpwards(glm::vec3 way) const
{
    if (step > 0)
        return std::min(step / Time::PhysicsStep, glm::length(way));
    if (IsStanding())
    {
        // Exactly as fast as the ground rises, else each ledge would be a ramp to fly from.
        const float rise = -glm::dot(ground->normal, way) / ground->normal.y;
        const float steepest = glm::length(way) * std::tan(glm::radians(slopeLimit));
        return rideVelocity.y + std::min(rise, steepest) - gap / Time::PhysicsStep / 2;
    }
    const float speed = body->GetVelocity().y;
    return isJumping ? speed : std::min(speed, rideVelocity.y);  // running into an edge does not throw it up
}

void Walker::OnPhysicsStep()
{
    if (!body || !capsule)
        return SetEnabled(false);
    FindGround();
    isJumping = isJumping && body->GetVelocity().y > rideVelocity.y;
    const glm::vec3 way = FindWay();
    body->SetVelocity({rideVelocity.x + way.x, GetSpeedUpwards(way), rideVelocity.z + way.z});
    const bool isIdle = IsStanding() && wanted == glm::vec3(0);
    capsule->friction = isIdle ? 2 : 0;  // it stands on slopes, and nothing holds it while it walks
}
