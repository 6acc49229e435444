#pragma once
#include "engine/scene/Scene.h"

/// What a quest leaves behind, and what it takes away.
struct ObjectsActivateDeactivateAfterQuest
{
    std::vector<Ref<SceneObject>> activateAfterQuest, deactivateAfterQuest;

    void Describe(Description& description);
    void ApplyAfterQuest(bool isDone) const;
    void DeactivateAll() const;  // as long as nobody knows
};
