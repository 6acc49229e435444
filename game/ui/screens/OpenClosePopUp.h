#pragma once
#include "engine/scene/Scene.h"
#include "game/ui/screens/OpenableMenu.h"

class AnimationOpenClose;

/// A panel that comes and goes with its animations. Screens that do more than that are based on it.
class OpenClosePopUp : public Component, public OpenableMenu
{
public:
    void Describe(Description& description) override;

    void OpenMenu() override;
    void CloseMenu() override;  // it is there until the first animation is over

private:
    void SetPartsActive(bool isActive);

    std::vector<Ref<AnimationOpenClose>> anims;
};
