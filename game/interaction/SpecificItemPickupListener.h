#pragma once
#include "game/interaction/PickupListener.h"

/// Does what data says when the player takes one of some items into her hand, and when she holds none of them any more.
class SpecificItemPickupListener : public PickupListener
{
public:
    void Describe(Description& description) override;

    std::vector<std::string> itemsList;  // their ids
    Event<> OnHoldingSpecifiedItem, OnNotHoldingSpecifiedItem;

protected:
    void OnHeldItemChanged(const BuildItem* held) override;
};
