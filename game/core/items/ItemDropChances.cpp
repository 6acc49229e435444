/*
 * Draws random items in two steps: first an entry by its share of the total, then one of its items
 * with equal likelihood.
 */
#include "game/core/items/ItemDropChances.h"

#include "engine/base/Chance.h"
#include "engine/data/Describe.h"
#include "game/core/items/BuildItem.h"

#include <algorithm>

DESCRIBE(Chances)
{
    FIELDS(item, chance);
    if (item.empty())
        description.ReportFault("has no item");
}
DESCRIBE(ItemDropChances) { FIELDS(itemChances); }
DESCRIBE(SpecialItemDropChances) { FIELDS(itemChances, chances); }

const BuildItem* ItemDropChances::GetRandomItem() const
{
    // With chances 1 and 3 the roll goes from 0 to 4, so the second entry comes three times out of
    // four.
    const Chances* const entry = FindEntry(Chance::Number(0, GetTotalChances()));
    return entry ? Chance::OneOf(entry->item) : nullptr;
}

float ItemDropChances::GetTotalChances() const { return Chance::SumOf(itemChances, &Chances::chance); }

const Chances* ItemDropChances::FindEntry(float roll) const
{
    return itemChances.empty() ? nullptr : &Chance::OneByShare(itemChances, &Chances::chance, roll);
}

void ItemDropChances::AddTo(std::vector<const BuildItem*>& list) const
{
    // Things already in the caller's list are skipped too, so several tables can be gathered into
    // one list.
    for (const Chances& entry : itemChances)
        for (const BuildItem* const thing : entry.item)
            if (std::ranges::count(list, thing) == 0)
                list.push_back(thing);
}

bool SpecialItemDropChances::ComesNow() const { return Chance::Happens(static_cast<float>(chances) / 100); }
