#pragma once
#include "engine/scene/Scene.h"

/// Shows some objects, then hides others. Places that data has left empty do not matter.
inline void SwitchObjects(const std::vector<Ref<SceneObject>>& shown, const std::vector<Ref<SceneObject>>& hidden)
{
    for (const Ref<SceneObject>& object : shown)
        if (object)
            object->SetActive(true);
    for (const Ref<SceneObject>& object : hidden)
        if (object)
            object->SetActive(false);
}
