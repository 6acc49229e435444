#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"
#include "game/ui/localisation/TextID.h"

class NPCControllerScript;
class Routine;

/// Where somebody calls, and what that does to the neighbourhood.
struct CallingPlace
{
    Ref<SceneObject> place;
    Event<> onCalled;

    void Describe(Description& description);
};

/// Somebody runs from place to place and calls, while the player holds the megaphone. Where she is not near, nobody can
/// hear him, so he waits for her.
class MegaphoneRun : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnEnabled() override;

private:
    Routine Run();
    float Squeak() const;
    bool IsPlayerNear() const;

    Ref<NPCControllerScript> runner;
    std::vector<CallingPlace> places;
    TextID loudCall, quietCall;
    Event<> onFinished;
};
