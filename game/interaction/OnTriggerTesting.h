#pragma once
#include "game/interaction/TriggerEventBaseClass.h"

/// To try out whether the player gets at a place: the log tells when she uses it.
class OnTriggerTesting : public TriggerEventBaseClass
{
public:
    void Describe(Description& description) override;
    void Execute() override;
};
