#pragma once
#include "engine/ui/pieces/Button.h"

class Image;

/// A poster of the collection. Those that the player lacks can be chosen, too: they are riddles.
class MadingUIContentNode : public Button
{
public:
    void Describe(Description& description) override;
    void Use() override;

    void SetVisual(bool isUsed, bool isLocked, const std::string& id);

    std::string madingContentID;

private:
    Ref<Image> contentImage;
    Ref<SceneObject> usedBlocker, lockedBlocker;
};
