#pragma once
#include "game/core/GameManager.h"
#include "game/inventory/ItemDataRuntime.h"

/// Shows what a bag or a chest holds, on a button for each of its places. T is the class of the list and U that of its
/// buttons, which lie below it in the order of the places.
template <class T, class U> class UIBaseListItemSlots : public SceneInstance<T>
{
public:
    void OnItemSlotChanged(int index, ItemSource) { RefreshItemSlot(index); }

protected:
    virtual const std::vector<ItemDataRuntime>& GetItemList() const = 0;
    virtual void SubscribeItemEvents() = 0;  // lets OnItemSlotChanged hear of them

    void OnStarted() override
    {
        listItemSlotButtons = this->object->template GetComponentsInChildren<U>(/*alsoInactive*/ true);
        SubscribeItemEvents();
        GameManager::WaitUntilInitialize(this, &UIBaseListItemSlots::Initialize);
    }

    virtual void Initialize() { ShowFrom(0); }

    /// The first button gets this place, and the others those behind it.
    void ShowFrom(int place)
    {
        firstShown = place;
        for (U* button : listItemSlotButtons)
        {
            button->ItemSlotIndex = place;
            RefreshItemSlot(place++);
        }
    }

    /// Does nothing for a place that no button has.
    void RefreshItemSlot(int index)
    {
        const std::vector<ItemDataRuntime>& items = GetItemList();
        const int button = index - firstShown;
        if (button >= 0 && button < static_cast<int>(listItemSlotButtons.size()))
            listItemSlotButtons[button]->SetData(index < static_cast<int>(items.size()) ? &items[index] : nullptr);
    }

    std::vector<U*> listItemSlotButtons;

private:
    int firstShown = 0;
};
