#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"

/// Only boils while the player looks elsewhere. Then more and more people stand round it, who look elsewhere, too.
class ShyPot : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnFrame() override;

private:
    bool IsWatched() const;
    void Bubble();

    float secondsToBoil = 10;
    Ref<SceneObject> bubbles;
    std::vector<Ref<SceneObject>> admirersOfTheSky;
    Event<> onBoils;

    float secondsBubbled = 0;
};
