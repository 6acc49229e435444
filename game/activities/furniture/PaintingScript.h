#pragma once
#include "engine/scene/Scene.h"
#include "game/inventory/ItemPropertiesHolder.h"
#include "game/ui/localisation/TextID.h"

/// A painting that shows one picture of its set, and the same one wherever it goes.
class PaintingScript : public Component, public ItemPropertiesHolder
{
public:
    void Describe(Description& description) override;
    std::string GetItemProperties() const override { return std::to_string(paintingIdx); }
    void SetItemProperties(const std::string& properties) override;

    void InteractGetNextPainting();

private:
    bool HasPicture() const { return paintingIdx >= 0 && paintingIdx < static_cast<int>(paintings.size()); }
    void Show();

    std::vector<TextID> paintings;  // their titles, which are also the names of the models
    int paintingIdx = 0;
};
