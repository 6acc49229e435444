#pragma once
#include "engine/scene/Managers.h"
#include "game/inventory/ui/ItemSlotButton.h"

class Image;

/// Moves things between the bags and chests of a screen. What lies where the thing goes comes back in its place.
class UISwapItemSlot : public SceneInstance<UISwapItemSlot>
{
public:
    void Describe(Description& description) override;

    void OnBeginDrag(const ItemPlace& place);
    void OnDrag(glm::vec2 pixel);
    void OnDrop(const ItemPlace& place);
    void OnEndDrag();
    void OnClick(const ItemPlace& place);  // first on a thing, then where it goes, perhaps on another page
    Event<ItemPlace> OnClicked;            // what is to move now, if anything is

    bool IsDragged(const ItemPlace& place) const { return dragged == place; }
    bool IsClicked(const ItemPlace& place) const { return HasClicked() && clicked == place; }
    bool HasClicked() const { return clicked.GetThing(); }

protected:
    void OnDisabled() override;

private:
    Ref<Image> itemImgDragged;
    ItemPlace dragged, clicked;
};
