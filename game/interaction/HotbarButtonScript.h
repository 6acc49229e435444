#pragma once
#include "engine/ui/Pointer.h"
#include "engine/ui/pieces/HotbarSlot.h"

/// A place of the hotbar: shows what the player has there. A tap chooses it.
class HotbarButtonScript : public HotbarSlot, public PointerListener
{
public:
    void Describe(Description& description) override;
    bool ListensFor(PointerMoment moment) override { return moment == PointerMoment::Down; }
    void Hear(PointerMoment moment, const Pointer& pointer) override;

protected:
    void OnFrame() override;
};
