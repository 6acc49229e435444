#pragma once

/// Somebody who moves while they talk.
class TalkingAnimatable
{
public:
    virtual ~TalkingAnimatable() = default;
    virtual void SetTalkingAnim(bool isTalking) = 0;
};
