#pragma once
#include "game/interaction/TriggerEventBaseClass.h"

class TimedGame;

/// Where the player can give up a game while it runs. It asks her first.
class OnTriggerAbortGame : public TriggerEventBaseClass
{
public:
    void Describe(Description& description) override;
    void Execute() override;
    bool IsOffered() const override;

private:
    Ref<TimedGame> system;
};
