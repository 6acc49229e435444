#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Pointer.h"

/// Tells others what pointers do on its element. What nobody listens for goes on to the parent.
class PointerEvents : public Component, public PointerListener
{
public:
    void Describe(Description& description) override;
    bool ListensFor(PointerMoment moment) override { return EventOf(moment).HasListeners(); }
    void Hear(PointerMoment moment, const Pointer& pointer) override { EventOf(moment).Raise(pointer); }

    Event<Pointer> OnEnter, OnExit, OnMove, OnDown, OnUp, OnClick, OnBeginDrag, OnDrag, OnDrop, OnEndDrag, OnScroll;

private:
    Event<Pointer>& EventOf(PointerMoment moment);
};
