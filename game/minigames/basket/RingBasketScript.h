#pragma once
#include "engine/physics/ContactListeners.h"
#include "engine/scene/Event.h"
#include "engine/scene/Listed.h"

/// The ring of a hoop, with a trigger in its net: thrown balls that fall through it count, each once.
class RingBasketScript : public Listed<RingBasketScript>, public TriggerListener
{
public:
    void Describe(Description& description) override;

    Event<> OnBasket;

protected:
    void OnTriggerEnter(Collider& other) override;

private:
    float netShare = 0.4f;  // of a ball's speed that the net leaves it
};
