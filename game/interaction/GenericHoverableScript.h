#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"
#include "game/interaction/Hoverable.h"

/// Does what data says when the player looks at its object, and when she has looked away for a while.
class GenericHoverableScript : public Component, public Hoverable
{
public:
    void Describe(Description& description) override;
    void Hovered() override;
    void Unhovered() override;

    Event<> OnHovered, OnUnhovered;
    float unhoveredExecuteDelay = 0;  // seconds; a short look away changes nothing

private:
    void ExecuteUnhovered();

    bool isHovered = false;
};
