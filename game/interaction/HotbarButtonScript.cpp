/*
 * Mirrors one place of the player's hand each frame and passes a tap on as a switch to that place.
 * Places are numbered from 1 on the bar but from 0 in the hand, so number 1 reads and selects
 * index 0.
 */
#include "game/interaction/HotbarButtonScript.h"

#include "engine/scene/Describe.h"
#include "game/interaction/PickupPlaceScript.h"
#include "game/interaction/PlayerScript.h"
#include "game/inventory/InventoryManager.h"

DESCRIBE(HotbarButtonScript) { HotbarSlot::Describe(description); }

void HotbarButtonScript::OnFrame()
{
    const BuildItem* const item = InventoryManager::Instance()->hand.GetItemRuntime(number - 1)->ItemData;
    // An empty place has no item data, and its picture is cleared.
    picture = item ? item->itemSprite : "";
    isChosen = PlayerScript::Instance()->pickupScript->GetSelected() == number - 1;
}

void HotbarButtonScript::Hear(PointerMoment, const Pointer&)
{
    PlayerScript::Instance()->pickupScript->TrySwitchItem(number - 1);
}
