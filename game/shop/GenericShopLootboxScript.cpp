/*
 * Lets the player walk from a store to a category to a box. OpenShop fills the tabs and picks the
 * first category, SelectLootboxCategory picks its first box, and SelectLootboxCase redraws the
 * cards and passes the box on to the odds list and the LootboxController. A click on another card
 * enters at SelectLootboxCase again, so the three views always change together.
 */
#include "game/shop/GenericShopLootboxScript.h"

#include "engine/scene/Describe.h"
#include "engine/ui/pieces/Image.h"
#include "engine/ui/pieces/Tabs.h"
#include "game/core/GameManager.h"
#include "game/shop/CaseConfig.h"
#include "game/shop/LootboxController.h"
#include "game/shop/LootboxOdds.h"
#include "game/shop/LootboxStoreData.h"
#include "game/ui/localisation/LanguageText.h"

DESCRIBE(GenericShopLootboxScript)
{
    FIELDS(lootboxController, storeIcon, storeName, categoryTemplate, optionTemplate, categories, optionParent, odds);
    OPERATION(SelectLootboxCategory);
}

void GenericShopLootboxScript::OpenShop(const LootboxStoreData& store)
{
    storeData = &store;
    storeName->SetStringIDText(store.storeNameID);
    storeIcon->SetPicture(store.storeSprite);
    const int count = static_cast<int>(store.category.size());
    categoryTabPool.Prewarm(count, *categoryTemplate, categories->object,
                            [&](int index, Button& tab) { tab.picture = store.category[index].categorySprite; });
    // With a single category there is nothing to choose, so the tabs are hidden.
    categories->object->SetActive(count > 1);
    // The tab is chosen first because SelectLootboxCase asks categories which row of boxes to
    // show.
    categories->Choose(0);
    SelectLootboxCategory(0);
}

void GenericShopLootboxScript::SelectLootboxCategory(int index)
{
    // A category needs at least one box, since front() has no meaning on an empty list.
    SelectLootboxCase(*storeData->category[index].caseConfig.front());
}

void GenericShopLootboxScript::SelectLootboxCase(const CaseConfig& config)
{
    const auto& boxes = storeData->category[categories->GetChosen()].caseConfig;
    const auto show = [&](int index, UIBlueprintCard& card)
    {
        const CaseConfig& box = *boxes[index];
        // Compared by address, so config must be one of the store's own boxes for a card to appear
        // chosen.
        const bool isChosen = &box == &config;
        const auto choose = [this, &box] { SelectLootboxCase(box); };
        // The chosen card gets an empty callback, so a click on it does not rebuild and reshuffle
        // the reel.
        card.SetInfo({.picture = box.model,
                      .nameID = box.caseNameID,
                      .state = GameManager::Instance()->GetPriceTag(box.price.moneyType, box.price.GetBuyPrice()),
                      .isChosen = isChosen,
                      .onClick = isChosen ? Callback<>() : Callback<>(this, choose)});
    };
    caseOptionPool.Prewarm(static_cast<int>(boxes.size()), *optionTemplate, optionParent.Get(), show);
    odds->CreateInfoList(config);
    lootboxController->SetUpCase(config);
}
