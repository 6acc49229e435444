#pragma once
#include "engine/ui/pieces/Button.h"

class Label;
struct PetFood;

/// Something to feed a pet with, and what that costs.
class PetFeedButton : public Button
{
public:
    void Describe(Description& description) override;

    void ShowFood(const PetFood& food);  // the player can only press it if she can pay

private:
    Ref<Label> priceTag, pointsTag;
    Ref<SceneObject> Dim;
};
