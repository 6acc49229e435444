#pragma once
#include <string>

class SceneObject;

/// A copy of a thing that can only be looked at: nobody bumps into it, and it does nothing. It is not active yet.
/// Its colliders stay as triggers, to find out whether there is room for the thing.
SceneObject* AddLikeness(const SceneObject& thing, const std::string& properties, int layer,
                         SceneObject* parent = nullptr);
