#pragma once
#include "engine/models/ModelView.h"
#include "game/inventory/ItemPropertiesHolder.h"

/// A place for one poster on a wall board.
struct MadingWallSprite
{
    std::string madingID;  // "" = none
    Ref<ModelView> image;

    void Describe(Description& description);
    void Show(const std::string& poster);
};

/// A wall board. It keeps its posters wherever it goes.
class MadingInteractionScript : public Component, public ItemPropertiesHolder
{
public:
    void Describe(Description& description) override;
    std::string GetItemProperties() const override;  // a poster for each place: "poster-sea||poster-zebra"
    void SetItemProperties(const std::string& properties) override;
    void Destroyed() override;

    void Interact();

    const std::vector<MadingWallSprite>& GetPlaces() const { return madingWallList; }
    void Hang(const std::string& poster, std::size_t place);  // in place of the one there; "" = none

private:
    std::vector<MadingWallSprite> madingWallList;
};
