/*
 * Picks the currencies to show before the opening animation starts, so that the panel comes in
 * with the right ones. Closing leaves that choice as it is.
 */
#include "game/ui/screens/MoneyHUDDisplayScript.h"

#include "engine/scene/Describe.h"
#include "game/ui/tween/AnimationOpenClose.h"

#include <algorithm>

DESCRIBE(MoneyHUDDisplayScript) { FIELDS(moneyDisplay, crystelDisplay, ticketDisplay, anim); }

void MoneyHUDDisplayScript::AnimOpen(const std::vector<CurrencyType>& types)
{
    const auto showIfAskedFor = [&](const Ref<SceneObject>& display, CurrencyType type)
    {
        if (display)
            display->SetActive(std::ranges::count(types, type) > 0);
    };
    // With {Lp, Ticket} the crystal display goes off and the other two on.
    showIfAskedFor(moneyDisplay, CurrencyType::Lp);
    showIfAskedFor(crystelDisplay, CurrencyType::Crystal);
    showIfAskedFor(ticketDisplay, CurrencyType::Ticket);
    anim->AnimationOpen();
}

void MoneyHUDDisplayScript::AnimClose() { anim->AnimationClose(); }
