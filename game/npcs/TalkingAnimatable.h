#pragma once
#include <string>

/// Somebody who moves while they talk.
class TalkingAnimatable
{
public:
    virtual ~TalkingAnimatable() = default;
    virtual void SetTalkingAnim(bool isTalking) = 0;

    std::string voice = "Child";  // "Woman", "Man", "Old", "Whisper": see data/sound/effects/people.json
};
