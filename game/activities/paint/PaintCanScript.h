#pragma once
#include "engine/scene/Scene.h"
#include "game/inventory/ItemPropertiesHolder.h"

/// A can of paint, which shows what is in it.
class PaintCanScript : public Component, public ItemPropertiesHolder
{
public:
    void Describe(Description& description) override;
    std::string GetItemProperties() const override { return paintID; }
    void SetItemProperties(const std::string& properties) override;

protected:
    void OnCreated() override { Show(); }

private:
    void Show() const;

    std::string paintID;  // one of data/look/paints.json
};
