#pragma once
#include "engine/animation/BodyClip.h"
#include "engine/base/Entity.h"

#include <memory>

class SceneObject;

/// Moves one field over time. Its keys hold a number or three; switches are 0 and 1 and change at their keys.
struct FieldTrack : Track
{
    void Describe(Description& description);

    /// Goes that share of the way from what the field holds to what it shall hold. A clip that fades out switches
    /// nothing, or it would quarrel with the next one.
    void Apply(SceneObject& animated, float time, float loopLength, float share, bool canSwitch) const;

    std::string object;  // "Lid", below the animated one; empty = itself
    std::string field;   // its position, rotation, scale or isActive, or that of a component: "Lamp.power"
};

/// Calls an operation at one moment.
struct ClipCall
{
    void Describe(Description& description);
    void Call(SceneObject& animated) const;

    float at = 0;
    std::string object;              // as above
    std::string call;                // "Boss.BlowLands"
    std::shared_ptr<void> argument;  // "with"
};

/// What an Animator can play: a movement of the body, of fields and of objects, with calls at their moments.
struct Clip
{
    void Describe(Description& description);

    /// Says in the log which parts to move the object does not have.
    void Check(SceneObject& animated) const;

    const BodyClip* body = nullptr;  // one with a body lasts as long as that and loops if that does
    float length = 0;
    bool isLoop = false;
    std::vector<FieldTrack> tracks;
    std::vector<ClipCall> calls;
};

namespace Looks
{
/// The movements of the body in data/look/clips.json, read when they are first needed.
const std::map<std::string, Clip>& BodyClips();
}  // namespace Looks
