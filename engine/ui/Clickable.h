/*
 * Turns pointer clicks into an event: ListensFor accepts the Click moment alone, so Hear raises
 * OnClick without looking at its arguments.
 */
#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Pointer.h"

/// Tells of clicks on its element.
class Clickable : public Component, public PointerListener
{
public:
    void Describe(Description& description) override;
    bool ListensFor(PointerMoment moment) override { return moment == PointerMoment::Click; }
    void Hear(PointerMoment, const Pointer&) override { OnClick.Raise(); }

    Event<> OnClick;
};
