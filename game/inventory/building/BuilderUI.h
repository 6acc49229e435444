#pragma once
#include "engine/scene/Event.h"
#include "engine/ui/pieces/Button.h"

class BuildItem;
class Image;
class Label;
class ObjectSelector;

/// One thing of the menu.
class BuilderObjectUI : public Button
{
public:
    void Describe(Description& description) override;
    void SetUp(const BuildItem& item);

private:
    Ref<Image> itemImage;
    Ref<Label> itemName;
};

/// The menu of free building. Folded up it lies at the edge, and the view is free.
class BuilderUI : public Component
{
public:
    void Describe(Description& description) override;

    void Populatemenu(const std::vector<const BuildItem*>& items, ObjectSelector& selector);
    void SetSelectedItem(int index);
    void ToggleMenu();
    void CollapseMenu();
    bool IsOpen() const { return object->IsActive(); }
    bool CoversView() const { return IsOpen() && !isCollapsed; }

    Event<bool> OnMenuToggle;    // told whether it is open now
    Event<bool> OnMenuCollapse;  // told whether the view is free now

private:
    void SetCollapsed(bool isCollapsedNow);

    Ref<SceneObject> ButtonsParent;
    const SceneObject* objTemplate = nullptr;
    Ref<Button> collapseButton;
    bool isCollapsed = false;
    std::vector<Ref<BuilderObjectUI>> buttons;
};
