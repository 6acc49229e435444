/*
 * Works out a matrix for each part of a body from its joints, its size and a pose. Trunk, head and
 * arms follow from the hips outwards, each placed in the space of the one before. Legs are solved
 * from both ends: hip and ankle are set first and the knee is found between them, so the feet can
 * stay while the hips move. x points right, y up and z forwards; side 0 is the right one.
 * HeldPlace reads the hands from the finished skeleton.
 */
#include "engine/people/Skeleton.h"

#include "engine/models/Solid.h"

#include <glm/gtc/matrix_transform.hpp>

using namespace glm;

// Added before the turn is mirrored, so the two feet turn opposite ways.
static constexpr vec3 ToesOut{0, 8, 0};

static mat4 Move(vec3 by) { return translate(mat4(1), by); }

/// Poses describe the right side; the left one is its mirror image.
static vec3 TurnForSide(vec3 turn, int side) { return side == 0 ? turn : vec3(turn.x, -turn.y, -turn.z); }

static vec3 PlaceForSide(vec3 place, int side) { return side == 0 ? place : vec3(-place.x, place.y, place.z); }

/// A limb that hangs from `top` towards `end`. Its x axis stays as close to `right` as it can.
static mat4 LimbPlace(vec3 top, vec3 end, vec3 right)
{
    // `top` and `end` must lie apart and `right` must not run along the limb, or normalize divides
    // by zero. Taking from `right` its part along the limb leaves the axes square to each other.
    const vec3 up = normalize(top - end);
    right = normalize(right - up * dot(right, up));
    return {vec4(right, 0), vec4(up, 0), vec4(cross(right, up), 0), vec4(top, 1)};
}

/// Where the knee is when the leg reaches from the hip joint to the ankle. Knees bend forwards.
static vec3 KneeBetween(vec3 hip, vec3& ankle, float thigh, float shin, vec3 right)
{
    vec3 along = ankle - hip;
    float reach = length(along);
    along /= reach;
    // Just short of straight, so a trace of the bend remains. The ankle is a reference: the
    // caller's shin and foot follow when it is pulled in.
    const float longest = (thigh + shin) * 0.999f;
    if (reach > longest)
    {
        reach = longest;  // the foot cannot get there: it comes off the ground
        ankle = hip + along * reach;
    }
    // The knee lies `down` along the line from hip to ankle and `out` in front of it. Thigh and
    // shin of 0.4 with a reach of 0.64 give 0.32 and 0.24.
    const float down = (thigh * thigh - shin * shin + reach * reach) / (2 * reach);
    // When the ankle is closer than thigh and shin differ in length, `down` exceeds the thigh and
    // the root would be of a negative number.
    const float out = std::sqrt(std::max(thigh * thigh - down * down, 0.0f));
    return hip + along * down + normalize(cross(along, right)) * out;
}

namespace
{
/// The measures of one body, worked out from its size.
struct Build
{
    // Only a reference, so the joints must outlive the Build.
    const Joints& joints;
    float tall;
    float broad;
    float stepLength;
    vec3 grown;  // what the parts are scaled by

    // Width grows with the root of the height: tall 1.44 at wide 1 makes broad 1.2.
    Build(const Joints& joints, const BodySize& size)
        : joints(joints), tall(size.tall), broad(size.wide * std::sqrt(size.tall)), stepLength(size.stepLength),
          grown(broad, tall, broad)
    {
    }
};

/// How somebody sits: legs too short for the floor hang, others come forward until their feet stand on it.
struct Seat
{
    bool isHanging;
    float hipForward;
    vec3 ankle;  // of the right foot
};
}

static Seat SitDown(const Build& build, float hipHeight)
{
    const Joints& joints = build.joints;
    const float side = joints.leg.x * build.broad, knee = joints.thigh * build.tall;
    const float kneeHeight = (joints.shin + joints.ankle) * build.tall;
    // With a thigh of 0.2 and knees 0.2 above the floor, the legs hang once the hips are higher
    // than 0.34.
    if (hipHeight - kneeHeight > 0.7f * knee)
        return {true, 0, {side, hipHeight - joints.shin * build.tall * 0.97f, knee}};
    return {false, 0.045f * build.tall, {side + 0.02f, joints.ankle * build.tall, knee + 0.01f}};
}

static void PlaceArm(const Build& build, const mat4& body, vec3 shoulder, const Pose& pose, int side,
                     Skeleton& skeleton)
{
    const vec3 armTurn = pose[side == 0 ? Channel::ArmRight : Channel::ArmLeft];
    const vec3 foreTurn = pose[side == 0 ? Channel::ForeRight : Channel::ForeLeft];
    const mat4 arm = translate(body, PlaceForSide(shoulder, side)) * Turn(TurnForSide(armTurn, side));
    // Built on the arm before it is scaled; otherwise the forearm would be scaled twice.
    const mat4 fore = translate(arm, build.joints.elbow * build.grown) * Turn(TurnForSide(foreTurn, side));
    skeleton.arm[side] = scale(arm, build.grown);
    skeleton.fore[side] = scale(fore, build.grown);
}

static void PlaceLeg(const Build& build, const mat4& hips, vec3 ankle, vec3 footTurn, int side, Skeleton& skeleton)
{
    const Joints& joints = build.joints;
    const vec3 hip = vec3(hips * vec4(PlaceForSide(joints.leg * build.broad, side), 1));
    const vec3 right = normalize(vec3(hips[0]));
    const vec3 knee = KneeBetween(hip, ankle, joints.thigh * build.tall, joints.shin * build.tall, right);

    skeleton.leg[side] = scale(LimbPlace(hip, knee, right), build.grown);
    skeleton.shin[side] = scale(LimbPlace(knee, ankle, right), build.grown);
    // Turned from the object's axes and not from the shin's, so the sole keeps its angle however
    // the knee bends.
    skeleton.foot[side] = scale(Move(ankle) * Turn(TurnForSide(footTurn + ToesOut, side)), build.grown);
}

Skeleton PoseBody(const Joints& joints, const BodySize& size, const Pose& pose, float seatHeight)
{
    const Build build(joints, size);
    const float sitting = pose[Channel::Sitting].x;
    // At tall 1.2 and a seat of 0.3 the hips end at 0.36; values of `sitting` between 0 and 1 lie
    // on the way there.
    const float hipHeight = mix(joints.hip.y * build.tall, seatHeight + 0.05f * build.tall, sitting);
    // Worked out for those who stand as well; a `sitting` of 0 then takes its share out of hips
    // and ankles.
    const Seat seat = SitDown(build, hipHeight);

    const vec3 hipPlace = vec3(0, hipHeight, seat.hipForward * sitting) + pose[Channel::Hips] * build.tall;
    const mat4 hips = Move(hipPlace) * Turn(pose[Channel::HipsTurn]);
    const mat4 body = hips * Turn(pose[Channel::Body]);

    // What grows longer grows thinner.
    const float longer = pose[Channel::Stretch].y, thinner = 1 / std::sqrt(longer);
    // Height times both widths stays the same: 1.21 times as long is 0.909 times as wide. Neck and
    // shoulders move along, but head and arms keep their size.
    const vec3 stretched = build.grown * vec3(thinner, longer, thinner);

    Skeleton skeleton;
    skeleton.isSeated = sitting > 0.5f;
    skeleton.hips = scale(hips, build.grown);
    skeleton.body = scale(body, stretched);
    skeleton.head = scale(translate(body, joints.neck * stretched) * Turn(pose[Channel::Head]), vec3(size.head));
    for (int side = 0; side < 2; ++side)
    {
        PlaceArm(build, body, joints.shoulder * stretched, pose, side, skeleton);

        const vec3 standing{joints.leg.x * build.broad, joints.ankle * build.tall, 0};
        const bool isPlanted = skeleton.isSeated && !seat.isHanging;  // on the floor before the seat
        const vec3 step = pose[side == 0 ? Channel::FootRight : Channel::FootLeft];
        // Planted feet ignore the steps of the pose. Otherwise a step forward grows with tall and
        // stepLength, the two measures PersonView makes the animators' leg length from.
        const vec3 shift = isPlanted ? vec3(0) : step * build.tall * vec3(1, 1, build.stepLength);
        PlaceLeg(build, hips, PlaceForSide(mix(standing, seat.ankle, sitting) + shift, side),
                 pose[side == 0 ? Channel::FootTurnRight : Channel::FootTurnLeft], side, skeleton);
    }
    return skeleton;
}

mat4 HeldPlace(const Skeleton& skeleton, Grip grip)
{
    const vec3 right = vec3(skeleton.fore[0] * vec4(0, -0.14f, 0, 1));
    const vec3 left = vec3(skeleton.fore[1] * vec4(0, -0.14f, 0, 1));
    const vec3 front = vec3(skeleton.body[2]);
    // Takes only the direction the chest faces, so a cup or tray stays level when the body leans.
    const mat4 level = rotate(mat4(1), std::atan2(front.x, front.z), vec3(0, 1, 0));
    switch (grip)
    {
    case Grip::Cup: return Move(right + vec3(0, -0.05f, 0)) * level * Move({0, 0, 0.05f});
    case Grip::Tray: return Move((right + left) * 0.5f + vec3(0, 0.03f, 0)) * level * Move({0, 0, 0.07f});
    case Grip::Bowl: return Move(left + vec3(0, -0.05f, 0)) * level * Move({0, 0, 0.05f});
    case Grip::Stick: break;
    }
    const float size = length(vec3(skeleton.fore[0][1]));  // long handles for tall people
    // Starts in the right hand with its y axis towards the left one, so the hands must be apart.
    // The size is the forearm's scale in y, which is the person's tall.
    return LimbPlace(right, right + right - left, vec3(1, 0, 0)) * scale(mat4(1), vec3(size));
}
