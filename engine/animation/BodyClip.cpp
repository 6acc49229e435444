/*
 * Works out what a body clip shows at a given time: the pose from its tracks, with walking feet
 * added by formula, the face, and the moments passed between two times. Times may run on past the
 * length of a loop, as each method brings them back into a round itself.
 */
#include "engine/animation/BodyClip.h"

#include <glm/gtc/constants.hpp>

using namespace glm;

/// One foot of a walk. Phase 0 is the moment its heel comes down.
static void Step(const Steps& steps, float phase, vec3& place, vec3& turn)
{
    // With stride 0.4 and ground 0.6 the foot goes from 0.12 to -0.12 in 0.6 of a cycle, which is
    // 0.4 a cycle, just the stride.
    const float reach = steps.stride * steps.ground / 2;
    const float heelUp = steps.heelLift, toeUp = -0.5f * steps.heelLift;
    float forward, pitch;
    if (phase < steps.ground)
    {
        const float share = phase / steps.ground;
        forward = mix(reach, -reach, share);
        // Toes come down in the first fifth, the foot lies flat up to 0.6, then the heel rises.
        pitch = share < 0.2f ? mix(toeUp, 0.0f, share / 0.2f) : heelUp * smoothstep(0.6f, 1.0f, share);
    }
    else
    {
        // The swing starts and ends with the place and pitch of the ground phase, so nothing
        // jumps.
        const float share = (phase - steps.ground) / (1 - steps.ground);
        forward = mix(-reach, reach, smoothstep(0.0f, 1.0f, share));
        pitch = mix(heelUp, toeUp, smoothstep(0.1f, 0.9f, share));
        place.y += steps.lift * sin(pi<float>() * pow(share, 0.8f));
    }

    // The foot rolls over its heel or its toes, which stay where they are; the ankle moves round them.
    const float pivot = pitch > 0 ? 0.07f : -0.05f, ankle = 0.045f;
    const float angle = radians(pitch);
    // A pitch of 30 lifts the ankle by about 0.029 and moves it 0.032 forward. At pitch 0 both are
    // 0, so changing the pivot there makes no jump.
    place.y += ankle * (cos(angle) - 1) + pivot * sin(angle);
    place.z += forward + pivot * (1 - cos(angle)) + ankle * sin(angle);
    turn.x += pitch;
}

Pose BodyClip::PoseAt(float time) const
{
    if (isLoop)
        time -= std::floor(time / length) * length;

    Pose pose;
    for (size_t i = 0; i < tracks.size(); ++i)
    {
        if (tracks[i].keys.empty())
            continue;
        float late = time - lags[i];
        // One length is added, which suffices for lags up to a whole round.
        if (isLoop && late < 0)
            late += length;
        pose.values[i] = tracks[i].At(late, isLoop ? length : 0);
    }
    if (steps)
    {
        const float phase = time / length;
        Step(*steps, phase, pose[Channel::FootRight], pose[Channel::FootTurnRight]);
        // The left foot is half a cycle away: phase 0.75 gives 0.25.
        Step(*steps, phase < 0.5f ? phase + 0.5f : phase - 0.5f, pose[Channel::FootLeft], pose[Channel::FootTurnLeft]);
    }
    return pose;
}

const std::string& BodyClip::FaceAt(float time) const
{
    static const std::string own;
    if (isLoop)
        time -= std::floor(time / length) * length;
    const std::string* face = &own;
    // The last key not after `time` wins, which relies on keys in rising order; before the first
    // it is the person's own face.
    for (const FaceKey& key : faces)
        if (key.time <= time)
            face = &key.face;
    return *face;
}

std::vector<std::string> BodyClip::MomentsBetween(float from, float to) const
{
    std::vector<std::string> passed;
    for (const Moment& moment : moments)
    {
        float time = moment.time;
        // A moment at 0.2 in a loop of 1, asked from 2.5, gives ceil(2.3) = 3 rounds and so comes
        // at 3.2.
        if (isLoop)
            time += std::ceil((from - moment.time) / length) * length;  // the next time it comes
        if (time >= from && time < to)
            passed.push_back(moment.name);
    }
    return passed;
}

Pose Blend(const Pose& from, const Pose& to, float share)
{
    Pose pose;
    for (size_t i = 0; i < pose.values.size(); ++i)
        pose.values[i] = mix(from.values[i], to.values[i], share);
    return pose;
}
