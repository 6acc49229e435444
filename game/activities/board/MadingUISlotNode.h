#pragma once
#include "engine/ui/pieces/Button.h"

class Image;

/// A place on the wall board, with its poster or without one.
class MadingUISlotNode : public Button
{
public:
    void Describe(Description& description) override;
    void Use() override;

    void SetPoster(const std::string& id);  // "" = none

    std::string madingContentID;

private:
    Ref<Image> contentImage;
    Ref<SceneObject> pin;
};
