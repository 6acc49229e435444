#include "game/core/items/ItemDropChances.h"

#include "engine/base/Chance.h"
#include "engine/data/Describe.h"
#include "game/core/items/BuildItem.h"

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
    const Chances* const entry = FindEntry(Chance::Number(0, GetTotalChances()));
    return entry ? Chance::OneOf(entry->item) : nullptr;
}

float ItemDropChances::GetTotalChances() const { return Chance::SumOf(itemChances, &Chances::chance); }

const Chances* ItemDropChances::FindEntry(float roll) const
{
    return itemChances.empty() ? nullptr : &Chance::OneByShare(itemChances, &Chances::chance, roll);
}

std::vector<const BuildItem*> ItemDropChances::GetAllItems() const
{
    std::vector<const BuildItem*> items;
    for (const Chances& entry : itemChances)
        items.insert(items.end(), entry.item.begin(), entry.item.end());
    return items;
}

bool SpecialItemDropChances::ComesNow() const { return Chance::Happens(static_cast<float>(chances) / 100); }
