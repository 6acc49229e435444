#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"

/// Dough in the player's hands becomes as round as the earth: she keeps it still and turns round herself, always the
/// same way. If she turns back, it gets its corners back. Its looks lie below the thing that she holds.
class RoundDough : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnEnabled() override;
    void OnFrame() override;

private:
    void Turn(float degrees);
    void ShowRound();

    Ref<SceneObject> teacher;  // counts aloud
    Event<> onRound;           // as round as can be

    float lastYaw = 0;
    float turned = 0;  // degrees, to the right or to the left
    float back = 0;    // the other way, since she last turned as before
    int rounds = 0;
};
