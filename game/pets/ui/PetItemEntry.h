#pragma once
#include "engine/base/Callback.h"
#include "engine/ui/pieces/Button.h"

class Image;
class ItemData;

/// One of the pets or pet houses on their screen. Those that the player lacks can be chosen, too: they are riddles.
class PetItemEntry : public Button
{
public:
    struct Info
    {
        bool isOwned = false, isEquipped = false, isSelected = false;
        Callback<> onClick;
    };

    void Describe(Description& description) override;
    void Use() override;

    void SetupEntry(const ItemData& item, const Info& info);

private:
    Ref<Image> Icon;
    Ref<SceneObject> lockIcon, equippedIcon;
    Callback<> onClick;
};
