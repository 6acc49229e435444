/*
 * Passes on the reward list of the PrizeGiver component on the linked object; without the object
 * or the component the list is empty.
 */
#include "game/minigames/InteractMinigame.h"

#include "engine/scene/Describe.h"

DESCRIBE(InteractMinigame)
{
    GenericInteractEventScript::Describe(description);
    FIELDS(prizeGiver);
}

std::vector<const BuildItem*> InteractMinigame::GetRewardList() const
{
    const auto* const giver = prizeGiver ? prizeGiver->GetComponent<PrizeGiver>() : nullptr;
    return giver ? giver->GetRewardList() : std::vector<const BuildItem*>();
}
