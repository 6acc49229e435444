#pragma once
#include "engine/scene/Scene.h"
#include "game/ui/localisation/TextID.h"

/// Somebody who is offered a cake and says how it is. Who is too polite for that praises it, walks away, and then runs
/// to the next water.
class CakeTaster : public Component
{
public:
    void Describe(Description& description) override;

    void Taste();

private:
    void RunToWater();

    TextID says;
    Ref<SceneObject> water;  // his place there, if he is polite
};
