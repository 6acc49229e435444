#pragma once
#include "game/interaction/TriggerEventBaseClass.h"

/// A place where the player can save.
class OnTriggerSave : public TriggerEventBaseClass
{
public:
    void Describe(Description& description) override;
    void Execute() override;
};
