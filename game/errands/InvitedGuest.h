#pragma once
#include "game/errands/FollowsErrand.h"

/// Somebody who has got a message comes at once, and is there before the player. What he brings is what she has told
/// him: the child of that name.
class InvitedGuest : public FollowsErrand
{
public:
    void Describe(Description& description) override;

protected:
    void ShowShareDone(float share) override;
};
