/*
 * Keeps the current store and the pools of tabs and cards that are refilled as the player moves
 * through it. OpenShop has to come before any selection, because the other methods read the store
 * that it remembers.
 */
#pragma once
#include "engine/scene/Scene.h"
#include "game/canteen/UIBlueprintCard.h"
#include "game/ui/widgets/ComponentPool.h"

class CaseConfig;
class Image;
class LanguageText;
class LootboxController;
class LootboxOdds;
class LootboxStoreData;
class Tabs;

/// Shows the surprise boxes of a store, one of which is chosen.
class GenericShopLootboxScript : public Component
{
public:
    void Describe(Description& description) override;

    void OpenShop(const LootboxStoreData& store);
    void SelectLootboxCategory(int index);

    Ref<LootboxController> lootboxController;

private:
    void SelectLootboxCase(const CaseConfig& config);

    // Not owned; the store must outlive its display, as the cards' callbacks lead into it.
    const LootboxStoreData* storeData = nullptr;
    Ref<Image> storeIcon;
    Ref<LanguageText> storeName;
    const SceneObject *categoryTemplate = nullptr, *optionTemplate = nullptr;
    Ref<Tabs> categories;
    Ref<SceneObject> optionParent;
    Ref<LootboxOdds> odds;

    ComponentPool<Button> categoryTabPool;
    ComponentPool<UIBlueprintCard> caseOptionPool;
};
