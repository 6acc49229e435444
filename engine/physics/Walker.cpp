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
    {
        body->turning = glm::vec3(0);
        capsule->friction = 0;  // it glides along walls
    }
    else
    {
        LogError("{} cannot walk without a Body and a CapsuleCollider", object->name);
        SetEnabled(false);
    }
}

void Walker::OnEnabled()
{
    Listed::OnEnabled();
    isJumping = true;  // until it is clear that it does not fly
    ground.reset();
    drift = rideVelocity = glm::vec3(0);
    body->TakePushes();
}

void Walker::Stop()
{
    wanted = drift = glm::vec3(0);
    body->TakePushes();
    body->SetVelocity(glm::vec3(0));
}

const Hit* Walker::GetGround() const { return ground && groundCollider ? &*ground : nullptr; }

void Walker::Jump(float speed)
{
    isJumping = true;
    glm::vec3 velocity = body->GetVelocity();
    velocity.y = rideVelocity.y + speed;
    body->SetVelocity(velocity);
}

static constexpr glm::vec3 up(0, 1, 0);

/// They carry it on for a while, and upwards until it comes down again.
void Walker::FollowPushes()
{
    const glm::vec3 push = body->TakePushes();
    const float drag = IsStanding() ? 4 : 1;
    drift = (drift + glm::vec3(push.x, 0, push.z)) * (1 - drag * Time::PhysicsStep);
    if (glm::length(drift) < 0.01f)
        drift = glm::vec3(0);
    isJumping = (isJumping || push.y > 0) && body->GetVelocity().y > rideVelocity.y;
}

bool Walker::IsWalkable(glm::vec3 normal) const { return normal.y >= std::cos(glm::radians(slopeLimit)); }

/// On an edge the capsule leans against its corner, which says nothing about the ground behind it.
bool Walker::IsEdgeOfWalkable(const Hit& hit) const
{
    const glm::vec3 behind = hit.point - glm::vec3(hit.normal.x, 0, hit.normal.z) * 0.05f;
    const std::optional<Hit> top = Physics::CastRay(behind + up * 0.1f, -up, 0.12f, groundLayers);
    return top && IsWalkable(top->normal);
}

/// Between slopes that hold it from all sides it could neither walk nor jump, so it may stand there.
bool Walker::IsCaught()
{
    if (glm::distance(feet, heldAt) > 0.05f)
    {
        heldAt = feet;
        heldUp = 0;
    }
    heldUp += Time::PhysicsStep;
    return heldUp > 0.3f;
}

static bool CanBePushed(const Hit& thing)
{
    const Body* const other = thing.collider->GetBody();
    return other && !other->IsKinematic();
}

void Walker::FindGround()
{
    const Bounds bounds = capsule->GetBounds();
    radius = (bounds.high.x - bounds.low.x) / 2;
    feet = (bounds.low + bounds.high) * 0.5f;
    feet.y = bounds.low.y + radius;
    head = {feet.x, std::max(bounds.high.y - radius, feet.y + stepHeight), feet.z};

    constexpr float lift = 0.1f;
    const float reach = IsStanding() ? stepHeight : 0.05f;
    const float slim = radius * 0.95f;  // so that it does not touch walls
    ground = Physics::CastBall(feet + up * lift, slim, -up, lift + radius - slim + reach, groundLayers);
    gap = ground ? ground->distance - lift - (radius - slim) : 0;
    if (ground && CanBePushed(*ground) && !IsWalkable(ground->normal))
    {
        ground = Physics::CastRay(feet, -up, radius + reach, groundLayers);  // a ball before its feet does not carry it
        gap = ground ? ground->distance - radius : 0;
    }
    groundCollider = ground ? ground->collider : nullptr;
    if (!ground)
        return;
    const Body* const below = ground->collider->GetBody();
    rideVelocity = below && below->IsKinematic() ? below->GetVelocityAt(ground->point) : glm::vec3(0);
    isGroundWalkable = IsWalkable(ground->normal) || IsEdgeOfWalkable(*ground) || IsCaught();
}

/// The part that does not lead into the slope or wall.
static glm::vec3 GoAlong(glm::vec3 way, glm::vec3 normal)
{
    const glm::vec3 away(normal.x, 0, normal.z);
    const float into = std::min(glm::dot(way, away), 0.0f);
    return way - away * (into / std::max(glm::dot(away, away), 1e-6f));
}

/// The speed downhill that it has beyond that way.
static glm::vec3 GetSlide(glm::vec3 way, glm::vec3 velocity, glm::vec3 normal)
{
    const glm::vec3 downhill = glm::normalize(glm::vec3(normal.x, 0, normal.z));
    return downhill * std::max(glm::dot(velocity - way, downhill), 0.0f);
}

/// What stops it, from that height above its feet upwards. The search begins behind, for it may be touching that.
std::optional<Hit> Walker::FindWall(glm::vec3 way, float height) const
{
    constexpr float ahead = 0.1f;
    if (glm::length(way) < 0.01f)
        return {};
    const glm::vec3 behind = -glm::normalize(way) * ahead;
    const Physics::Capsule above{feet + behind + up * height, head + behind, radius * 0.95f};
    const std::optional<Hit> wall = Physics::CastCapsule(above, way, 2 * ahead, groundLayers);
    const bool isInWay = wall && glm::dot(wall->normal, way) < 0 && !IsWalkable(wall->normal) && !CanBePushed(*wall);
    return isInWay ? wall : std::nullopt;
}

/// How high it is, 0 if it is too high to climb, or one could not stand there.
float Walker::GetHeightOfStep(const Hit& wall) const
{
    const glm::vec3 into = -glm::normalize(glm::vec3(wall.normal.x, 0, wall.normal.z));
    if (FindWall(into, stepHeight))
        return 0;
    glm::vec3 above = wall.point + into * 0.05f;  // behind a rounded edge
    above.y = feet.y - radius + stepHeight;
    const std::optional<Hit> top = Physics::CastRay(above, -up, stepHeight, groundLayers);
    return top && IsWalkable(top->normal) ? stepHeight - top->distance : 0;
}

/// Over the ground, without what walls and slopes do not allow.
glm::vec3 Walker::FindWay()
{
    const bool canClimb = std::exchange(step, 0.0f) > 0 || IsStanding();
    const glm::vec3 wish = glm::vec3(wanted.x, 0, wanted.z) + drift;
    glm::vec3 way = wish, before(0);
    for (int walls = 0; walls < 3; ++walls)
    {
        const std::optional<Hit> wall = FindWall(way, 0.02f);
        if (!wall)
            break;
        step = canClimb ? GetHeightOfStep(*wall) : 0;
        if (step > 0)
            return way;
        way = GoAlong(wish, wall->normal);
        if (glm::dot(way, std::exchange(before, wall->normal)) < 0)
            return glm::vec3(0);  // in a corner, where it would go from one wall to the other
    }
    if (!ground || isGroundWalkable)
        return way;
    way = GoAlong(way, ground->normal);
    const glm::vec3 slide = GetSlide(way, body->GetVelocity(), ground->normal);
    drift += slide;  // it goes on for a while at the foot of the slope
    return way + slide;
}

float Walker::GetSpeedUpwards(glm::vec3 way) const
{
    constexpr float hover = 0.01f;                                // else it would stumble over the seams of the floor
    constexpr float bend = 2;                                     // who crouches sinks without a way
    const float weight = Physics::gravity.y * Time::PhysicsStep;  // that it does not feel while something carries it
    const float speed = glm::length(way);
    if (step > 0)
        return std::min(step / Time::PhysicsStep, speed) - weight;
    if (IsStanding())
    {
        // Exactly as fast as the ground rises, else each ledge would be a ramp to fly from.
        const bool isWall = ground->normal.y <= 0;  // of a ledge that it stands on with its edge
        const float rise = isWall ? 0 : -glm::dot(ground->normal, way) / ground->normal.y;
        const float steepest = speed * std::tan(glm::radians(slopeLimit));
        const float toGround = (hover - gap) / Time::PhysicsStep / 2;
        return rideVelocity.y + std::max(std::min(rise, steepest) + toGround, -std::max(steepest, bend)) - weight;
    }
    const float flying = body->GetVelocity().y;
    return isJumping ? flying : std::min(flying, rideVelocity.y);  // running into an edge does not throw it up
}

void Walker::OnPhysicsStep()
{
    if (!body || !capsule)
        return SetEnabled(false);
    FindGround();
    FollowPushes();
    const glm::vec3 way = FindWay();
    body->SetVelocity({rideVelocity.x + way.x, GetSpeedUpwards(way), rideVelocity.z + way.z});
}
