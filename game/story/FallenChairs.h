#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"

class GuideArrow;

/// Chairs that the player has to set up again. As soon as the last one stands, the cat sleeps on it.
class FallenChairs : public Component
{
public:
    void Describe(Description& description) override;

    void TipOver();    // those that stand closest
    void AwaitHelp();  // until none of the canteen's chairs lies on the floor

private:
    Routine LeadToEach();
    Routine LetCatSleepOn(Ref<SceneObject> chair);

    int amount = 3;
    Ref<SceneObject> cat;
    Ref<GuideArrow> arrow;
    Event<> onAllStand;
};
