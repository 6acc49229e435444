#include "engine/animation/Clip.h"

#include <algorithm>
#include <glm/gtc/constants.hpp>

using namespace glm;

/// The slope with which a curve passes a key: none where it turns back, or it would swing too far.
static float SlopeThrough(float before, float after)
{
    if (before * after <= 0)
        return 0;
    return 2 * before * after / (before + after);
}

vec3 Track::At(float time, float loopLength) const
{
    const int count = static_cast<int>(keys.size());
    const bool loops = loopLength > 0 && count > 1;
    if (!loops && time <= keys.front().time)
        return keys.front().value;
    if (!loops && time >= keys.back().time)
        return keys.back().value;

    // Keys beyond the ends are those of the neighbouring rounds, or the end itself once more.
    const auto key = [&](int index)
    {
        if (!loops)
            return keys[clamp(index, 0, count - 1)];
        const int round = index < 0 ? -1 : index / count;
        Key shifted = keys[index - round * count];
        shifted.time += round * loopLength;
        return shifted;
    };
    const auto later = std::upper_bound(keys.begin(), keys.end(), time,
                                        [](float value, const Key& candidate) { return value < candidate.time; });
    const int next = static_cast<int>(later - keys.begin());
    const Key a = key(next - 2), b = key(next - 1), c = key(next), d = key(next + 1);

    // A cubic curve from b to c that leaves and arrives with these slopes.
    const float span = c.time - b.time;
    const float share = (time - b.time) / span;
    vec3 value;
    for (int axis = 0; axis < 3; ++axis)
    {
        const auto slope = [axis](const Key& from, const Key& to)
        { return to.time > from.time ? (to.value[axis] - from.value[axis]) / (to.time - from.time) : 0.0f; };
        const float start = SlopeThrough(slope(a, b), slope(b, c)) * span;
        const float end = SlopeThrough(slope(b, c), slope(c, d)) * span;
        const float s2 = share * share, s3 = s2 * share;
        value[axis] = b.value[axis] * (2 * s3 - 3 * s2 + 1) + start * (s3 - 2 * s2 + share)
                      + c.value[axis] * (3 * s2 - 2 * s3) + end * (s3 - s2);
    }
    return value;
}

/// One foot of a walk. Phase 0 is the moment its heel comes down.
static void Step(const Steps& steps, float phase, vec3& place, vec3& turn)
{
    const float reach = steps.stride * steps.ground / 2;
    const float heelUp = steps.heelLift, toeUp = -0.5f * steps.heelLift;
    float forward, pitch;
    if (phase < steps.ground)
    {
        const float share = phase / steps.ground;
        forward = mix(reach, -reach, share);
        pitch = share < 0.2f ? mix(toeUp, 0.0f, share / 0.2f) : heelUp * smoothstep(0.6f, 1.0f, share);
    }
    else
    {
        const float share = (phase - steps.ground) / (1 - steps.ground);
        forward = mix(-reach, reach, smoothstep(0.0f, 1.0f, share));
        pitch = mix(heelUp, toeUp, smoothstep(0.1f, 0.9f, share));
        place.y += steps.lift * sin(pi<float>() * pow(share, 0.8f));
    }

    // The foot rolls over its heel or its toes, which stay where they are; the ankle moves round them.
    const float pivot = pitch > 0 ? 0.07f : -0.05f, ankle = 0.045f;
    const float angle = radians(pitch);
    place.y += ankle * (cos(angle) - 1) + pivot * sin(angle);
    place.z += forward + pivot * (1 - cos(angle)) + ankle * sin(angle);
    turn.x += pitch;
}

Pose Clip::PoseAt(float time) const
{
    if (isLoop)
        time -= std::floor(time / length) * length;

    Pose pose;
    for (size_t i = 0; i < tracks.size(); ++i)
    {
        if (tracks[i].keys.empty())
            continue;
        float late = time - lags[i];
        if (isLoop && late < 0)
            late += length;
        pose.values[i] = tracks[i].At(late, isLoop ? length : 0);
    }
    if (steps)
    {
        const float phase = time / length;
        Step(*steps, phase, pose[Channel::FootRight], pose[Channel::FootTurnRight]);
        Step(*steps, phase < 0.5f ? phase + 0.5f : phase - 0.5f, pose[Channel::FootLeft], pose[Channel::FootTurnLeft]);
    }
    return pose;
}

const std::string& Clip::FaceAt(float time) const
{
    static const std::string own;
    if (isLoop)
        time -= std::floor(time / length) * length;
    const std::string* face = &own;
    for (const FaceKey& key : faces)
        if (key.time <= time)
            face = &key.face;
    return *face;
}

std::vector<std::string> Clip::MomentsBetween(float from, float to) const
{
    std::vector<std::string> passed;
    for (const Moment& moment : moments)
    {
        float time = moment.time;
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
