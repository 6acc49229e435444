#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/World.h"
#include "game/interaction/TriggerEventBaseClass.h"

/// A way to another scene, such as a gate or a bus stop.
class OnTriggerChangeSceneTeleport : public TriggerEventBaseClass
{
public:
    void Describe(Description& description) override;
    void Execute() override;
    void Teleport();

    SceneName sceneName;
    Ref<SceneObject> spawnAbisTeleportPos;  // where those arrive who come from there
    bool forcedHereWhenReturn = false;      // whoever leaves here comes back here, also by another way
    Event<> OnChangeScene;
};
