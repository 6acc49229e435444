#pragma once
#include "engine/scene/Scene.h"

/// Shows or hides objects. Those that are gone, or that data has left out, do not matter.
inline void SwitchObjects(const std::vector<Ref<SceneObject>>& objects, bool isActive)
{
    for (const Ref<SceneObject>& object : objects)
        if (object)
            object->SetActive(isActive);
}

/// Shows some, then hides others.
inline void SwitchObjects(const std::vector<Ref<SceneObject>>& shown, const std::vector<Ref<SceneObject>>& hidden)
{
    SwitchObjects(shown, true);
    SwitchObjects(hidden, false);
}
