#pragma once
#include "engine/base/Callback.h"
#include "engine/ui/pieces/Button.h"

class Image;
class Label;

/// One of the things on the plan: a stand, a look of the canteen or a part of it.
class UIBlueprintCard : public Button
{
public:
    struct Info
    {
        std::string picture, nameID;
        std::string state;  // such as its level or its price
        bool isChosen = false;
        Callback<> onClick;
    };

    void Describe(Description& description) override;
    void Use() override;

    void SetInfo(const Info& info);

private:
    Ref<Image> icon;
    Ref<Label> nameText, stateText;
    Callback<> onClick;
};
