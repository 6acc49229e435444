#pragma once
#include "engine/animation/Pose.h"
#include "engine/animation/Track.h"

#include <map>
#include <optional>
#include <string>

class DataNode;

/// Feet that walk by themselves: on the ground they move back exactly as fast as the body goes forward.
struct Steps
{
    float stride = 0.4f;  // metres a cycle (two steps), for somebody of tall 1
    float lift = 0.05f;
    float ground = 0.6f;  // share of the cycle that a foot is down; under a half is running
    float heelLift = 30;  // degrees, as the foot leaves
};

/// Something that happens during a clip, for the game to act on: "step", "hit".
struct Moment
{
    float time;
    std::string name;
};

/// A movement of the whole body.
struct BodyClip
{
    struct FaceKey
    {
        float time;
        std::string face;  // empty = the person's own
    };

    float length = 1;
    bool isLoop = false;
    std::array<Track, static_cast<size_t>(Channel::Count)> tracks;
    std::array<float, static_cast<size_t>(Channel::Count)> lags{};  // seconds that a part comes behind
    std::optional<Steps> steps;
    std::vector<FaceKey> faces;
    std::vector<Moment> moments;

    Pose PoseAt(float time) const;
    const std::string& FaceAt(float time) const;

    /// The moments from `from` on and before `to`; each at most once, however long the step,
    /// for a slow frame must not play ten footsteps at once.
    std::vector<std::string> MomentsBetween(float from, float to) const;
};

using BodyClipBook = std::map<std::string, BodyClip>;
BodyClipBook ReadBodyClips(const DataNode& data);
