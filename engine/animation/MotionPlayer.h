#pragma once
#include "engine/animation/Clip.h"

#include <functional>

/// Plays one clip after another on one body and blends from each to the next.
class MotionPlayer
{
public:
    /// The clip must outlive the player. Playing the current clip again starts it anew.
    void Play(const Clip& next, float fadeSeconds = 0.2f);

    /// Times the usual speed. PlayingSpeed() knows it for walking.
    void SetSpeed(float newSpeed) { speed = newSpeed; }
    void Advance(float seconds, const std::function<void(const std::string& moment)>& onMoment = {});

    Pose CurrentPose() const;
    const std::string& CurrentFace() const;
    bool IsFinished() const { return clip && !clip->isLoop && time >= clip->length; }

private:
    const Clip* clip = nullptr;
    float time = 0;
    float speed = 1;
    Pose fadeFrom;
    float fadeTime = 0;
    float fadeLength = 0;
};

/// Eyes close for a moment every few seconds; everybody has another rhythm.
bool IsBlinking(float seconds, unsigned personSeed);
