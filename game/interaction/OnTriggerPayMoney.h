#pragma once
#include "engine/scene/Event.h"
#include "game/interaction/TriggerEventBaseClass.h"

/// Takes money for something that is no item, such as a fee or a favour.
class OnTriggerPayMoney : public TriggerEventBaseClass
{
public:
    void Describe(Description& description) override;
    UseCondition GetCondition() const override { return {.currency = type, .price = valueNeeded}; }
    void Execute() override { CheckAndPayMoney(); }

    void CheckAndPayMoney();

    CurrencyType type = CurrencyType::Lp;
    float valueNeeded = 0;
    Event<> OnNotEnoughMoney, OnMoneyGiven;
    TextID notEnoughMoneyStringID{"pay-interaction-not-enough-money"};
};
