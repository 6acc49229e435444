/*
 * Fills the inventory screen each time it is enabled, either with the bag alone or with the bag
 * beside an open chest, so openChest has to be set before that. The tabs choose which part of the
 * bag the slot buttons show. For players without a pointer it also moves the focus: to a wanted
 * item at first, then to a likely goal once a thing is taken, and back after it is put down.
 */
#include "game/inventory/ui/InventoryUIScript.h"

#include "engine/input/Input.h"
#include "engine/scene/Describe.h"
#include "engine/ui/Focus.h"
#include "engine/ui/pieces/EmptyNote.h"
#include "engine/ui/pieces/Tabs.h"
#include "game/interaction/PickupPlaceScript.h"
#include "game/interaction/PlayerInteractScript.h"
#include "game/interaction/PlayerScript.h"
#include "game/inventory/InventoryManager.h"
#include "game/inventory/ui/UIItemSlots.h"
#include "game/inventory/ui/UISwapItemSlot.h"
#include "game/ui/localisation/LanguageText.h"

DESCRIBE(InventoryUIScript)
{
    FIELDS(tabs, tabTemplate, questTab, bagItems, handItems, chestItems, chestParent, sortingGroup, inventoryTitle,
           emptyNote, itemName, itemDescription);
    OPERATION(ChangeTab);
}

void InventoryUIScript::OnCreated()
{
    object->GetComponent<UISwapItemSlot>()->OnClicked.Add(this, &InventoryUIScript::LeadFocus);
}

void InventoryUIScript::OnEnabled()
{
    chestParent->SetActive(static_cast<bool>(openChest));
    sortingGroup->SetActive(!openChest);
    if (openChest)
        chestItems->Show(openChest->slots);
    handItems->Show(InventoryManager::Instance()->hand);
    ShowTabs();
    if (!openChest)
        BeginAtWantedItem();
}

/// Nothing goes from the quest bag into a chest, so there she has no tab for it.
void InventoryUIScript::ShowTabs()
{
    // With 45 places and 20 on a page there are 3 pages: tabs 0 to 2, and the quest tab gets index
    // 3.
    const int pages = bagItems->CountPages(InventoryManager::Instance()->globalBag);
    pageTabs.Prewarm(pages, *tabTemplate, tabs->object,
                     [](int page, Button& tab) { tab.text = std::to_string(page + 1); });
    questTab->SetSiblingIndex(pages);
    questTab->SetActive(!openChest);
    // If the quest tab was chosen last and a chest is open now, that tab is hidden, so the last
    // page seen takes its place.
    tabs->Choose(openChest && tabs->GetChosen() == pages ? currTab : tabs->GetChosen());
    ChangeTab(tabs->GetChosen());
}

void InventoryUIScript::ChangeTab(int tab)
{
    InventoryManager& inventory = *InventoryManager::Instance();
    const bool isPage = tab < pageTabs.ActiveCount();
    // The quest bag leaves currTab alone, so ShowTabs still knows which page to go back to.
    currTab = isPage ? tab : currTab;
    bagItems->Show(isPage ? inventory.globalBag : inventory.questBag, isPage ? tab : 0);
    inventoryTitle->text = isPage ? "🎒 <text=bag-title>" : "📜 <text=bag-quest-title>";
    emptyNote->text = isPage ? "<text=bag-empty>" : "<text=bag-quest-empty>";
}

void InventoryUIScript::BeginAtWantedItem()
{
    const ItemSlots& bag = InventoryManager::Instance()->globalBag;
    for (const BuildItem* item : PlayerScript::Instance()->playerInteractScript->FindWantedItems())
        if (const int slot = bag.FindItem(item); slot >= 0)
        {
            // The page comes first, as GetButton finds buttons of the shown page only. The first
            // wanted item that lies in the bag wins; if none does, the focus stays.
            tabs->Choose(bagItems->GetPage(slot));
            return Focus::Set(bagItems->GetButton(slot));
        }
}

void InventoryUIScript::LeadFocus(const ItemPlace& moving)
{
    // A click with the pointer leaves the focus where it is.
    if (!Input::WasReleasedThisFrame("Submit"))
        return;
    // Reads takenFrom before the next line overwrites it. With a thing in hand the goal is a
    // likely place for it; once it is put down, the goal is the button it was taken from.
    Control* const goal = moving.slots ? FindUsualGoal(*moving.slots) : takenFrom.Get();
    takenFrom = moving.slots ? Focus::Get() : nullptr;
    if (goal)
        Focus::Set(goal);
}

/// Things go out of the bag into the hand or the chest, and out of those back into the bag.
ItemSlotButton* InventoryUIScript::FindUsualGoal(const ItemSlots& from) const
{
    const ItemSlots &bag = bagItems->GetSlots(), &hand = InventoryManager::Instance()->hand;
    // Compared with the slots on show, so things from the quest bag also head for the hand while
    // that bag is shown.
    if (&from != &bag)
        return bagItems->GetButton(bag.FindItem(nullptr));
    if (openChest)
        return chestItems->GetButton(openChest->slots.FindItem(nullptr));
    const int held = PlayerScript::Instance()->pickupScript->GetSelected(), free = hand.FindItem(nullptr);
    const bool holdsNothing = !hand.GetItemRuntime(held)->ItemData;
    // An empty selected place is best, then any free one. If place 2 is held and full and 4 is
    // free, it is 4; if the hand is full, free is negative and it is 2, for a swap.
    return handItems->GetButton(holdsNothing || free < 0 ? held : free);
}

void InventoryUIScript::OnLateFrame()
{
    emptyNote->object->SetActive(bagItems->IsEmpty());

    // Null if nothing or another kind of control has the focus; the help texts then stand in, as
    // they do for an empty place.
    const auto* const button = dynamic_cast<const ItemSlotButton*>(Focus::Get());
    const ItemDataRuntime* const thing = button ? button->place.GetThing() : nullptr;
    itemName->StringID = thing ? thing->ItemData->itemNameID : "bag-help-title";
    itemDescription->StringID = thing ? thing->ItemData->itemDescriptionID : "bag-help";
}
