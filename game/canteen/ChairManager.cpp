/*
 * Finds a guest a chair among the placed ones. It gathers those with a free seat and draws at
 * random from the highest rated; a chair the guest cannot sit on is struck out before the next
 * draw.
 */
#include "game/canteen/ChairManager.h"

#include "engine/base/Chance.h"
#include "engine/scene/Describe.h"
#include "game/canteen/ChairPickableScript.h"
#include "game/npcs/NpcMovement.h"

#include <algorithm>

DESCRIBE(ChairManager) {}

static std::vector<ChairPickableScript*> FindBest(const std::vector<ChairPickableScript*>& chairs)
{
    // Needs at least one chair, as an empty range has no maximum; GetEmptyChair's loop sees to
    // that.
    const float highest = std::ranges::max(chairs, {}, &ChairPickableScript::chairRatingIncrease)->chairRatingIncrease;
    std::vector<ChairPickableScript*> best = chairs;
    std::erase_if(best, [highest](const ChairPickableScript* chair) { return chair->chairRatingIncrease < highest; });
    return best;
}

ChairPickableScript* ChairManager::GetEmptyChair(const NpcMovement& guest) const
{
    std::vector<ChairPickableScript*> empty;
    for (const Ref<ChairPickableScript>& chair : placedChairsList)
        if (chair && chair->FindFreeSeat())
            empty.push_back(chair.Get());
    // Each round returns or removes a chair, so it ends. With ratings 3, 3 and 1, both threes are
    // tried before the one.
    while (!empty.empty())
    {
        const std::vector<ChairPickableScript*> best = FindBest(empty);
        ChairPickableScript* const chair = Chance::OneOf(best);
        if (guest.CanSitOn(*chair->FindFreeSeat()))
            return chair;
        std::erase(empty, chair);
    }
    return nullptr;
}

void ChairManager::AddPlacedChair(ChairPickableScript& chair)
{
    // A second entry would double the chair's odds in the draw.
    if (std::ranges::count(placedChairsList, Ref(&chair)) == 0)
        placedChairsList.push_back(&chair);
}

void ChairManager::RemovePlacedChair(ChairPickableScript& chair) { std::erase(placedChairsList, Ref(&chair)); }
