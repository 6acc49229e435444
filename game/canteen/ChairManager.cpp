#include "game/canteen/ChairManager.h"

#include "engine/base/Chance.h"
#include "engine/scene/Describe.h"
#include "game/canteen/ChairPickableScript.h"

#include <algorithm>

DESCRIBE(ChairManager) {}

ChairPickableScript* ChairManager::GetEmptyChair() const
{
    std::vector<ChairPickableScript*> best;
    for (const Ref<ChairPickableScript>& chair : placedChairsList)
    {
        if (!chair || !chair->FindFreeSeat())
            continue;
        if (!best.empty() && chair->chairRatingIncrease > best.front()->chairRatingIncrease)
            best.clear();
        if (best.empty() || chair->chairRatingIncrease == best.front()->chairRatingIncrease)
            best.push_back(chair.Get());
    }
    return best.empty() ? nullptr : Chance::OneOf(best);
}

void ChairManager::AddPlacedChair(ChairPickableScript& chair)
{
    if (std::ranges::count(placedChairsList, Ref(&chair)) == 0)
        placedChairsList.push_back(&chair);
}

void ChairManager::RemovePlacedChair(ChairPickableScript& chair) { std::erase(placedChairsList, Ref(&chair)); }
