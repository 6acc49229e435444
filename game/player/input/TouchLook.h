#pragma once
#include "game/player/input/OnScreenControlHandler.h"

/// The part of the screen where a thumb looks around, below all else that is there.
class TouchLook : public OnScreenControlHandler
{
public:
    void Describe(Description& description) override;

protected:
    void Follow(const Finger& finger) override;
    bool TakesWaitingFingers() const override { return true; }

private:
    float speed = 1.6f;  // pixels of a mouse for each unit; a thumb has less room
};
