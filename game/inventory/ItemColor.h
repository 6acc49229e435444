#pragma once
#include "engine/scene/Scene.h"
#include "game/inventory/ItemPropertiesHolder.h"

/// Gives a thing the colour that it keeps wherever it goes. Without one it has that of its model.
class ItemColor : public Component, public ItemPropertiesHolder
{
public:
    void Describe(Description& description) override;
    std::string GetItemProperties() const override { return color; }
    void SetItemProperties(const std::string& properties) override;

protected:
    void OnCreated() override { SetItemProperties(color); }

private:
    std::string color;  // a paint
};
