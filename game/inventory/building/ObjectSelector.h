#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"

class BuilderUI;
class BuildItem;
class ObjectPlacer;
class ObjectRemover;

/// Free building: of all things it offers, the chosen one follows the player's eyes until she puts it there.
class ObjectSelector : public Component
{
public:
    void Describe(Description& description) override;

    void UseItem(int index);
    void Toggle(bool isOpen);  // the menu, and with it whether the chosen thing is shown
    bool IsMenuOpen() const;
    void SetPlacing(bool isOn);  // whether it is shown
    bool IsPlacing() const { return isPlacing; }
    bool SeesPlace() const;  // no menu is in the way of what the player points at

    bool isEnabled = true, isPlacerEnabled = true;
    bool aimsWithMouse = false;  // while a menu has set it free
    Event<int> OnItemSelect;     // which one

protected:
    void OnStarted() override;
    void OnFrame() override;

private:
    void Aim();
    void Place() const;

    std::vector<const BuildItem*> buildObjectList;
    Ref<BuilderUI> builderMenu;
    Ref<ObjectPlacer> objectPlacer;
    Ref<ObjectRemover> objectRemover;
    Ref<SceneObject> placedParent;

    const BuildItem* chosen = nullptr;
    bool isPlacing = false;
    bool isOverMenu = false;
    glm::vec2 mouse{0};
};
