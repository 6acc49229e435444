#pragma once
#include "engine/scene/Scene.h"
#include "game/ui/screens/OpenableMenu.h"

class AnimationOpenClose;

/// A panel that comes and goes with its animations. What a screen does beyond that is up to other components.
class OpenClosePopUp : public Component, public OpenableMenu
{
public:
    void Describe(Description& description) override;

    void OpenMenu() override;
    void CloseMenu() override;  // it is there until the first animation is over

    /// For the close button of a screen, wherever that was opened.
    void CloseUI();

private:
    void SetPartsActive(bool isActive);

    std::vector<Ref<AnimationOpenClose>> anims;
};
