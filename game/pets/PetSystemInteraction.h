#pragma once
#include "game/interaction/TriggerEventBaseClass.h"

/// Where pets live the player can look after them. The first time she is told how.
class PetSystemInteraction : public TriggerEventBaseClass
{
public:
    void Describe(Description& description) override;
    void Execute() override;
};
