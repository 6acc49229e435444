#pragma once
#include "engine/ui/pieces/Button.h"
#include "game/inventory/Chest.h"
#include "game/inventory/ui/ItemSlotButton.h"
#include "game/ui/widgets/ComponentPool.h"

class EmptyNote;
class Label;
class LanguageText;
class Tabs;
class UIItemSlots;

/// Shows what the player has in her bags and at hand, and what lies in the chest that she has opened.
class InventoryUIScript : public Component
{
public:
    void Describe(Description& description) override;

    Ref<Chest> openChest;  // none: the bag alone

    void ChangeTab(int tab);

protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnLateFrame() override;

private:
    void ShowTabs();

    // For keys and buttons, which need no way to what she most likely wants.
    void BeginAtWantedItem();
    void LeadFocus(const ItemPlace& moving);
    ItemSlotButton* FindUsualGoal(const ItemSlots& from) const;
    Ref<Control> takenFrom;  // where it goes back to

    Ref<Tabs> tabs;  // the pages of the bag, and the quest bag
    const SceneObject* tabTemplate = nullptr;
    ComponentPool<Button> pageTabs;
    Ref<SceneObject> questTab;
    int currTab = 0;  // the last page of the bag that she has seen

    Ref<UIItemSlots> bagItems, handItems, chestItems;
    Ref<SceneObject> chestParent, sortingGroup;  // one of them
    Ref<Label> inventoryTitle;
    Ref<EmptyNote> emptyNote;
    Ref<LanguageText> itemName, itemDescription;  // of what has the focus
};
