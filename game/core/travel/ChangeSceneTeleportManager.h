#pragma once
#include "engine/scene/Managers.h"

class OnTriggerChangeSceneTeleport;

/// Knows the ways out of its scene: those on its object and below.
class ChangeSceneTeleportManager : public SceneInstance<ChangeSceneTeleportManager>
{
public:
    void Describe(Description& description) override;

    /// Where somebody arrives who comes from that scene: at the way back there. If there is none, at the first one, or
    /// nowhere if only the exact one will do.
    const SceneObject* GetTeleportPosition(const std::string& sceneName, bool exactOnly) const;

    std::vector<Ref<OnTriggerChangeSceneTeleport>> teleporters;

protected:
    void OnCreated() override;
};
