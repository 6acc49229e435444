/*
 * Fills a food button from the bag and the purse. Food in the bag can be used whatever the
 * balance; otherwise the currency must cover the price. The result is a snapshot, so ShowFood has
 * to run again once either has changed.
 */
#include "game/pets/ui/PetFeedButton.h"

#include "engine/scene/Describe.h"
#include "engine/ui/pieces/Label.h"
#include "game/core/GameManager.h"
#include "game/pets/PetManager.h"

DESCRIBE(PetFeedButton)
{
    Button::Describe(description);
    FIELDS(priceTag, pointsTag, Dim);
}

void PetFeedButton::ShowFood(const PetFood& food)
{
    const float price = food.price.GetBuyPrice();
    const GameManager& purse = *GameManager::Instance();
    const bool isInBag = food.IsInBag();
    priceTag->text = isInBag ? "<text=pets-food-own>" : purse.GetPriceTag(food.price.moneyType, price);
    pointsTag->text = "+" + std::to_string(food.xpAddition);
    isInteractive = isInBag || purse.GetCurrency(food.price.moneyType) >= price;
    Dim->SetActive(!isInteractive);
}
