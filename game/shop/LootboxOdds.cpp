/*
 * Lists the chances of a box by rarity and, below its own parent, one card for each prize that can
 * be in it.
 */
#include "game/shop/LootboxOdds.h"

#include "engine/scene/Describe.h"
#include "engine/ui/pieces/Label.h"
#include "game/shop/CaseConfig.h"

#include <algorithm>

DESCRIBE(UIChanceCardEntry) { FIELDS(val, rarity); }
DESCRIBE(LootboxOdds) { FIELDS(cardChances, infoCellTemplate, infoParent); }

void LootboxOdds::CreateInfoList(const CaseConfig& config)
{
    const auto& groups = config.probabilityGroups;
    for (const Ref<UIChanceCardEntry>& card : cardChances)
    {
        // The chance cards are fixed and each stands for one rarity. A rarity without a group in
        // this box has its card hidden, and if two groups shared one, the first would be shown.
        const auto group = std::ranges::find(groups, card->rarity, &ProbabilityGroup::rarity);
        card->object->SetActive(group != groups.end());
        if (group != groups.end())
            card->val->text = std::to_string(group->probability) + '%';
    }
    // The list holds pointers into config, and each cell keeps its prize, so config has to outlive
    // the cells' use.
    const std::vector<const RewardData*> items = config.GetItemList();
    infoItemPool.Prewarm(static_cast<int>(items.size()), *infoCellTemplate, infoParent.Get(),
                         [&](int index, CaseSkinItem& cell) { cell.Setup(*items[index]); });
}
