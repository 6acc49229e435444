/*
 * Declares a trigger that is offered only as long as the save does not list its unlockableID, and
 * that swaps two groups of scene objects once it does.
 */
#pragma once
#include "engine/scene/Event.h"
#include "game/core/items/ItemPrice.h"
#include "game/interaction/TriggerEventBaseClass.h"

/// Sells a change of its scene, once and for good.
class OnTriggerBuyUnlock : public TriggerEventBaseClass
{
public:
    void Describe(Description& description) override;
    bool IsOffered() const override;
    UseCondition GetCondition() const override { return {moneyType, price, popularityLevelRequirement}; }
    void Execute() override;

    Event<> OnUnlocked;

protected:
    void OnStarted() override;

private:
    // Made from the same two fields for the offer and for the payment, so both name one price.
    ItemPrice GetItemPrice() const { return {.moneyType = moneyType, .buyPriceProtected = price}; }
    void Buy();
    void RefreshUnlockedState();

    std::string unlockableID;  // that saves know
    CurrencyType moneyType = CurrencyType::Lp;
    float price = 0;
    int popularityLevelRequirement = 0;
    std::vector<Ref<SceneObject>> activeBeforeUnlocked, activeAfterUnlocked;
};
