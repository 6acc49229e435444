#include "game/inventory/building/BuilderUI.h"

#include "engine/scene/Describe.h"
#include "engine/ui/pieces/Image.h"
#include "engine/ui/pieces/Label.h"
#include "game/core/items/BuildItem.h"
#include "game/inventory/building/ObjectSelector.h"
#include "game/ui/tween/AnimationOpenClose.h"

DESCRIBE(BuilderObjectUI)
{
    Button::Describe(description);
    FIELDS(itemImage, itemName);
}
DESCRIBE(BuilderUI)
{
    FIELDS(ButtonsParent, objTemplate, collapseButton, OnMenuToggle, OnMenuCollapse);
    OPERATION(CollapseMenu);
}

void BuilderObjectUI::SetUp(const BuildItem& item)
{
    itemImage->picture = item.itemSprite;
    itemName->text = item.itemID.substr(std::string("item-").size());
}

void BuilderUI::Populatemenu(const std::vector<const BuildItem*>& items, ObjectSelector& selector)
{
    for (int index = 0; index < std::ssize(items); ++index)
    {
        SceneObject* const made = World::Instantiate(*objTemplate, {.parent = ButtonsParent.Get()});
        auto* const button = made->GetComponent<BuilderObjectUI>();
        button->SetUp(*items[index]);
        button->OnClick.Add(&selector, [&selector, index] { selector.UseItem(index); });
        buttons.push_back(button);
    }
}

void BuilderUI::SetSelectedItem(int index)
{
    for (int other = 0; other < std::ssize(buttons); ++other)
        buttons[other]->isChosen = other == index;
}

void BuilderUI::ToggleMenu()
{
    const bool isOpening = !IsOpen();
    object->SetActive(isOpening);
    if (isOpening)
        SetCollapsed(false);
    else
        OnMenuCollapse.Raise(true);
    OnMenuToggle.Raise(isOpening);
}

void BuilderUI::CollapseMenu() { SetCollapsed(!isCollapsed); }

void BuilderUI::SetCollapsed(bool isCollapsedNow)
{
    isCollapsed = isCollapsedNow;
    collapseButton->text = isCollapsed ? ">>" : "<<";
    auto* const way = object->GetComponent<AnimationOpenClose>();
    isCollapsed ? way->AnimationClose() : way->AnimationOpen();
    OnMenuCollapse.Raise(isCollapsed);
}
