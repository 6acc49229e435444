/*
 * Reads the contents of a surprise box from data and draws prizes from it. The pointers and
 * references handed out lead into probabilityGroups itself, so they hold only as long as those
 * vectors stay unchanged, and callers can recognise a prize by its address.
 */
#include "game/shop/CaseConfig.h"

#include "engine/base/Chance.h"
#include "engine/data/Describe.h"

#include <algorithm>

DESCRIBE(ProbabilityGroup)
{
    FIELDS(rarity, probability, items);
    // The rarity is written once for the group and copied to its prizes, which are later shown
    // without their group.
    for (RewardData& item : items)
        item.itemRarity = rarity;
    if (items.empty())
        description.ReportFault("has no prize");
}

DESCRIBE(CaseConfig)
{
    FIELDS(caseNameID, model, price, spinDur, isGetAchievement, probabilityGroups);
    if (Chance::SumOf(probabilityGroups, &ProbabilityGroup::probability) != 100)
        description.ReportFault("has chances that do not add up to 100 percent");
}

std::vector<const RewardData*> CaseConfig::GetItemList() const
{
    std::vector<const RewardData*> items;
    for (const ProbabilityGroup& group : probabilityGroups)
        for (const RewardData& item : group.items)
            items.push_back(&item);
    return items;
}

const RewardData& CaseConfig::PickReward() const
{
    // Draws in two steps, first a group by its percentage, then one of its prizes evenly. Two
    // prizes in a group of 5 percent thus have 2.5 percent each.
    return Chance::OneOf(Chance::OneByShare(probabilityGroups, &ProbabilityGroup::probability).items);
}

int CaseConfig::GetPlacesNeeded() const
{
    // One box yields one prize, so the largest amount counts and not the sum: items of 1 and 3
    // need 3 places.
    int places = 0;
    for (const RewardData* const item : GetItemList())
        if (item->type == RewardType::Item)
            places = std::max(places, static_cast<int>(item->amount));
    return places;
}
