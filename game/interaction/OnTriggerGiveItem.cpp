#include "game/interaction/OnTriggerGiveItem.h"

#include "engine/scene/Describe.h"
#include "game/core/items/BuildItem.h"
#include "game/interaction/PickablesScript.h"
#include "game/interaction/PickupPlaceScript.h"
#include "game/interaction/PlayerScript.h"

#include <algorithm>

DESCRIBE(OnTriggerGiveItem)
{
    TriggerEventBaseClass::Describe(description);
    FIELDS(requiredItems, OnItemGiven);
}

bool OnTriggerGiveItem::IsOffered() const
{
    const PickablesScript* const held = PlayerScript::Instance()->pickupScript->GetCurrHeldItem();
    return held && std::ranges::count(requiredItems, held->itemToPlace) > 0;
}

void OnTriggerGiveItem::Execute()
{
    OnItemGiven.Raise();
    PlayerScript::Instance()->pickupScript->DestroyCurrHeldItem();
}
