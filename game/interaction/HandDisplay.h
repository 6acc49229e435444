#pragma once
#include "engine/scene/Scene.h"

class AnimationOpenClose;
class BuildItem;
class Box;
class Label;

/// Tells the player what she holds, and what she could pick up, place or turn now.
class HandDisplay : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnFrame() override;

private:
    void ShowAimedAt(const BuildItem* item);
    void ShowHeld(const BuildItem* item);

    Ref<Box> crosshair;
    Ref<AnimationOpenClose> itemNameAnim;  // the panel with the name of what she aims at
    Ref<Label> itemNameText, hotbarItemNameText;
    Ref<SceneObject> hotbarItemName, pickupButtonMobile, rotationMobile;
    Ref<SceneObject> throwUIMobile, holdingObjectHintPC;  // while she holds something
    Ref<SceneObject> punchUIMobile;                       // while she does not
    Ref<SceneObject> hotbar, firstKeys;

    const BuildItem* aimedAt = nullptr;
};
