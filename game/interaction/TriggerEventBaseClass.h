#pragma once
#include "engine/scene/Scene.h"
#include "game/core/CurrencyType.h"
#include "game/ui/localisation/TextID.h"

class BuildItem;

/// What somebody must have who wants to use something. The prompt tells it.
struct UseCondition
{
    CurrencyType currency = CurrencyType::Lp;
    float price = 0;
    int popularityLevel = 0;
    bool isForSale = false;  // then she reads the price even if it is 0

    bool HasPrice() const { return price > 0 || isForSale; }
};

/// Something that the player can use. While she looks at it or stands in it, a prompt says what it does.
class TriggerEventBaseClass : public Component
{
public:
    void Describe(Description& description) override;

    virtual void Execute() {}
    virtual bool IsOffered() const { return true; }  // else she looks and walks past it
    virtual UseCondition GetCondition() const { return {}; }
    virtual std::vector<const BuildItem*> GetRewardList() const { return {}; }  // what can be won there

    TextID interactionNameStringID;          // what the prompt says
    bool clearInteractionOnInteract = true;  // the prompt goes once it was pressed, until she looks or comes again

protected:
    void OnDisabled() override;
};
