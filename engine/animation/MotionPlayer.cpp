#include "engine/animation/MotionPlayer.h"

#include <cmath>

void MotionPlayer::Play(const Clip& next, float fadeSeconds)
{
    // The last pose is held while it fades: cheap, and nobody sees it in a fifth of a second.
    fadeFrom = CurrentPose();
    fadeTime = 0;
    fadeLength = clip ? fadeSeconds : 0;
    clip = &next;
    time = 0;
}

void MotionPlayer::Advance(float seconds, const std::function<void(const std::string&)>& onMoment)
{
    if (!clip)
        return;
    const float before = time;
    time += seconds * speed;
    fadeTime += seconds;
    const std::vector<std::string> moments = clip->MomentsBetween(before, time);
    if (clip->isLoop)
        time = std::fmod(time, clip->length);  // or it grows coarse after hours
    if (onMoment)
        for (const std::string& moment : moments)
            onMoment(moment);  // last, because it may play another clip
}

Pose MotionPlayer::CurrentPose() const
{
    if (!clip)
        return {};
    const Pose pose = clip->PoseAt(time);
    if (fadeTime >= fadeLength)
        return pose;
    return Blend(fadeFrom, pose, glm::smoothstep(0.0f, 1.0f, fadeTime / fadeLength));
}

const std::string& MotionPlayer::CurrentFace() const
{
    static const std::string own;
    return clip ? clip->FaceAt(time) : own;
}

bool IsBlinking(float seconds, unsigned personSeed)
{
    const float rhythm = 2.5f + (personSeed % 17) * 0.15f;
    return std::fmod(seconds + personSeed % 101, rhythm) < 0.12f;
}
