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

    virtual void Initialize()
    {
        for (int index = 0; index < static_cast<int>(listItemSlotButtons.size()); ++index)
        {
            listItemSlotButtons[index]->ItemSlotIndex = index;
            RefreshItemSlot(index);
        }
    }

    /// Things beyond the last button are not shown.
    virtual void RefreshItemSlot(int index)
    {
        const std::vector<ItemDataRuntime>& items = GetItemList();
        if (index < static_cast<int>(listItemSlotButtons.size()))
            listItemSlotButtons[index]->SetData(index < static_cast<int>(items.size()) ? &items[index] : nullptr);
    }

    std::vector<U*> listItemSlotButtons;
};
