/*
 * Asks the player's hand each frame what it aims at and holds, and switches names, buttons and
 * hints to match. The aimed-at item is remembered between frames, so its panel moves only on a
 * change; the rest is simply set again. While the hand is hidden, both items count as none.
 */
#include "game/interaction/HandDisplay.h"

#include "engine/scene/Describe.h"
#include "engine/ui/pieces/Box.h"
#include "engine/ui/pieces/KeyHints.h"
#include "engine/ui/pieces/Label.h"
#include "game/core/HiddenHand.h"
#include "game/core/SwitchObjects.h"
#include "game/core/items/BuildItem.h"
#include "game/interaction/PickablesScript.h"
#include "game/interaction/PickupPlaceScript.h"
#include "game/interaction/PlayerScript.h"
#include "game/inventory/InventoryManager.h"
#include "game/inventory/ObjectPlacer.h"
#include "game/quests/QuestManager.h"
#include "game/ui/tween/AnimationOpenClose.h"

#include <utility>

DESCRIBE(HandDisplay)
{
    FIELDS(crosshair, itemNameAnim, itemNameText, hotbarItemName, hotbarItemNameText, pickupButtonMobile,
           rotationMobile, throwUIMobile, holdingObjectHintPC, punchUIMobile, hotbar, firstKeys);
}

// Passes null on, so callers need not ask whether there is a thing at all.
static const BuildItem* ItemOf(const PickablesScript* thing) { return thing ? thing->itemToPlace : nullptr; }

// Wraps the name's ID in a text tag: an ID "chair" gives "<text=chair>".
static std::string TextOf(const BuildItem& item) { return "<text=" + std::string(item.itemNameID) + ">"; }

void HandDisplay::OnFrame()
{
    const PickupPlaceScript& hand = *PlayerScript::Instance()->pickupScript;
    const bool hasHand = !HiddenHand::IsAnyOn();
    ShowAimedAt(hasHand ? ItemOf(hand.FindAimedAt()) : nullptr);
    ShowHeld(hasHand ? ItemOf(hand.GetCurrHeldItem()) : nullptr);
    // Reads aimedAt, so it must come after ShowAimedAt has renewed it for this frame.
    SwitchObjects({pickupButtonMobile}, aimedAt || hand.objPlacerScript->CanPlace());
    SwitchObjects({rotationMobile}, hand.objPlacerScript->IsOnSurface());

    const bool hasThings = !InventoryManager::Instance()->hand.IsEmpty();
    hotbar->SetActive(hasThings && hasHand && hand.IsHotbarShown());
    firstKeys->SetActive(!hasThings);  // in its place
}

void HandDisplay::ShowAimedAt(const BuildItem* item)
{
    crosshair->color = item ? Color{0, 1, 0, 1} : Color();
    // Stores the new item and compares the old one with it. Without this the panel's animation
    // would be started every frame. Turning from one thing to another with the same item changes
    // nothing.
    if (std::exchange(aimedAt, item) == item)
        return;
    // The text is left as it is, so the panel does not go blank while it closes.
    if (!item)
        return itemNameAnim->ButtonAnimationClose();
    itemNameText->text = TextOf(*item);
    itemNameText->color = item->itemNameTextColor;
    itemNameAnim->ButtonAnimationOpen();
}

void HandDisplay::ShowHeld(const BuildItem* item)
{
    const bool mayThrow = !QuestManager::Instance()->isInTutorial;
    for (const Ref<SceneObject>& shown : {hotbarItemName, holdingObjectHintPC})
        shown->SetActive(item);
    SwitchObjects({throwUIMobile}, item && mayThrow);
    // A null item can also mean that the hand is hidden, so that is asked again before punching is
    // offered.
    SwitchObjects({punchUIMobile}, !item && !HiddenHand::IsAnyOn());
    // In the tutorial she may not throw, so the hint for "Drop" is held back while the others
    // stay.
    holdingObjectHintPC->GetComponent<KeyHints>()->notNow = mayThrow ? "" : "Drop";
    if (item)
        hotbarItemNameText->text = TextOf(*item);
}
