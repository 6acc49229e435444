#pragma once
#include "engine/scene/Scene.h"
#include "game/inventory/ItemPropertiesHolder.h"

class Label;

/// A sign that says what the player has written on it.
class PlankScript : public Component, public ItemPropertiesHolder
{
public:
    void Describe(Description& description) override;
    std::string GetItemProperties() const override { return currText; }
    void SetItemProperties(const std::string& properties) override;

    void Interact();

private:
    Ref<Label> displayText;
    std::string currText;
};
