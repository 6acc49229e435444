#pragma once
#include "engine/scene/Managers.h"

class OnTriggerChangeSceneTeleport;

/// Knows the ways out of its scene: those on its object and below.
class ChangeSceneTeleportManager : public SceneInstance<ChangeSceneTeleportManager>
{
public:
    void Describe(Description& description) override;

    /// Where somebody arrives who comes from that scene. No way there: at the first one, or nowhere if it must be
    /// exact.
    const SceneObject* GetTeleportPosition(const std::string& sceneName, bool exactOnly) const;

    std::vector<Ref<OnTriggerChangeSceneTeleport>> teleporters;

protected:
    void OnCreated() override;
};
