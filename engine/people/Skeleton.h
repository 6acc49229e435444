#pragma once
#include "engine/animation/BodyClip.h"
#include "engine/people/PersonLook.h"

/// The moving parts of a body. Each has one mesh, and both sides share it; only the right foot may wear more.
enum class BodyPart
{
    Hips,
    Body,
    Head,
    Arm,
    Fore,
    Leg,
    Shin,
    Foot,
    RightFoot,
    Count
};

/// Where the parts turn, for somebody of tall 1: the hip from the floor, the knee and others from the part above.
struct Joints
{
    glm::vec3 hip{0, 0.385f, 0};
    glm::vec3 neck{0, 0.352f, 0};
    glm::vec3 shoulder{0.112f, 0.298f, 0};
    glm::vec3 elbow{0, -0.125f, 0};
    glm::vec3 leg{0.06f, 0, 0};
    float thigh = 0.17f;
    float shin = 0.17f;
    float ankle = 0.045f;  // above the sole
};

/// The places of all parts, from standing at the origin and looking along +z.
struct Skeleton
{
    glm::mat4 hips, body, head;
    glm::mat4 arm[2], fore[2], leg[2], shin[2], foot[2];  // right, left
    bool isSeated = false;
};

struct BodySize
{
    float tall = 1;
    float wide = 1;
    float head = 1;
    float stepLength = 1;  // long skirts make short steps
};

/// `seatHeight` matters only for poses that sit.
Skeleton PoseBody(const Joints& joints, const BodySize& size, const Pose& pose, float seatHeight = 0.3f);

/// How things are held.
enum class Grip
{
    Cup,    // upright in the right hand
    Tray,   // level on both hands
    Stick,  // along y, from the right hand through the left: broom, fishing rod
    Bowl,   // upright in the left hand, while the right one eats
};
glm::mat4 HeldPlace(const Skeleton& skeleton, Grip grip);
