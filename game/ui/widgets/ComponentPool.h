#pragma once
#include "engine/scene/World.h"

/// The entries of a list on a screen, all copies of one template. They are made when they are first needed and belong
/// to the screen; those that are not in use are switched off.
template <class T> class ComponentPool
{
public:
    /// Exactly that many are in use then, in the order of their making. `prepare` gets the number and the entry.
    template <class Prepare>
    void Prewarm(int count, const SceneObject& original, SceneObject* parent, const Prepare& prepare)
    {
        activeItems.clear();
        freeItems = allItems;
        for (int index = 0; index < count; ++index)
            prepare(index, Get(original, parent));
        for (const Ref<T>& item : freeItems)
            item->object->SetActive(false);
    }

    /// One more: the one that has been free for longest, or a new one.
    T& Get(const SceneObject& original, SceneObject* parent)
    {
        if (freeItems.empty())
        {
            allItems.push_back(World::Instantiate(original, {.parent = parent})->template GetComponent<T>());
            freeItems.push_back(allItems.back());
        }
        activeItems.push_back(freeItems.front());
        freeItems.erase(freeItems.begin());
        activeItems.back()->object->SetActive(true);
        return *activeItems.back();
    }

    void Release(int index)
    {
        T* const item = GetActiveItem(index);
        if (!item)
            return;
        item->object->SetActive(false);
        freeItems.push_back(item);
        activeItems.erase(activeItems.begin() + index);
    }
    void ReleaseAll()
    {
        for (int index = ActiveCount() - 1; index >= 0; --index)
            Release(index);
    }

    int ActiveCount() const { return static_cast<int>(activeItems.size()); }
    T* GetActiveItem(int index) const  // null if there is none
    {
        return index >= 0 && index < ActiveCount() ? activeItems[index].Get() : nullptr;
    }

private:
    std::vector<Ref<T>> allItems, activeItems, freeItems;
};
