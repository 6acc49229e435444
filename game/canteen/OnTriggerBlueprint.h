#pragma once
#include "game/interaction/TriggerEventBaseClass.h"

class OpenClosePopUp;

/// Opens the plan of the canteen, or what the toy shop has.
class OnTriggerBlueprint : public TriggerEventBaseClass
{
public:
    void Describe(Description& description) override;
    void Execute() override;

private:
    Ref<OpenClosePopUp> bluePrintUI;
};
