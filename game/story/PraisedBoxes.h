#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"
#include "game/ui/localisation/TextID.h"

struct Compliment
{
    void Describe(Description& description);

    TextID says;  // what the prompt of each box offers
    Event<> onPaid;
};

/// Boxes that the player says nice things to, each another one. One of them is a robot: whichever hears the last
/// compliment blushes.
class PraisedBoxes : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnStarted() override;

private:
    void Praise(SceneObject& box);
    void OfferNext() const;

    std::vector<Compliment> compliments;
    Ref<SceneObject> robot;

    std::size_t paid = 0;
};
