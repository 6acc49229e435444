/*
 * Turns a thrown ball that enters the trigger on its way down into one basket: it takes the thrown
 * mark away, slows the ball and raises OnBasket.
 */
#include "game/minigames/basket/RingBasketScript.h"

#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Describe.h"
#include "game/minigames/basket/BolaBasketScript.h"

DESCRIBE(RingBasketScript) { FIELDS(OnBasket, netShare); }

void RingBasketScript::OnTriggerEnter(Collider& other)
{
    Body* const body = other.GetBody();
    auto* const ball = body ? body->object->GetComponent<BolaBasketScript>() : nullptr;
    const bool comesFromAbove = ball && body->GetVelocity().y < 0;
    if (!comesFromAbove || !ball->IsThrown())
        return;
    // Without this, a ball that bounces up and falls in again would count twice; only OnThrow sets
    // the mark again.
    ball->OnGetIntoRing();
    body->SetVelocity(body->GetVelocity() * netShare);
    OnBasket.Raise();
}
