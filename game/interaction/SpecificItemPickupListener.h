#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"

class BuildItem;

/// Does what data says when the player takes one of some items into her hand, and when she holds none of them any more.
class SpecificItemPickupListener : public Component
{
public:
    void Describe(Description& description) override;

    std::vector<std::string> itemsList;  // their ids; without any, everything counts
    Event<> OnHoldingSpecifiedItem, OnNotHoldingSpecifiedItem;

protected:
    void OnStarted() override;

private:
    void OnHeldItemChanged(const BuildItem* held);
};
