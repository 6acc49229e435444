#pragma once
#include "game/core/items/ItemData.h"
#include "game/shop/CaseSkinItem.h"
#include "game/ui/widgets/ComponentPool.h"

class CaseConfig;
class Label;

/// How often something of that rarity is in the box.
class UIChanceCardEntry : public Component
{
public:
    void Describe(Description& description) override;

    Ref<Label> val;
    ItemRarity rarity = ItemRarity::Common;
};

/// Tells what can be in a surprise box, and how likely it is.
class LootboxOdds : public Component
{
public:
    void Describe(Description& description) override;

    void CreateInfoList(const CaseConfig& config);

private:
    std::vector<Ref<UIChanceCardEntry>> cardChances;
    const SceneObject* infoCellTemplate = nullptr;
    Ref<SceneObject> infoParent;
    ComponentPool<CaseSkinItem> infoItemPool;
};
