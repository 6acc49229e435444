#pragma once
#include "engine/scene/Scene.h"

/// Walks over all parts of an object but not the object itself, always in the same order: each before its own parts.
namespace TransformTreeUtility
{
template <class Action> void VisitDescendants(const SceneObject& root, const Action& action)
{
    for (const auto& child : root.GetChildren())
        child->VisitAll(action);
}

inline std::vector<SceneObject*> CollectDescendants(const SceneObject& root)
{
    std::vector<SceneObject*> descendants;
    VisitDescendants(root, [&](SceneObject& part) { descendants.push_back(&part); });
    return descendants;
}
}  // namespace TransformTreeUtility
