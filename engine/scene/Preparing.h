#pragma once
#include <memory>
#include <vector>

class SceneObject;

/// For a component that needs what takes long to make. While somebody plays, her next scene comes when all is there.
class Preparing
{
public:
    virtual ~Preparing() = default;

    /// Begins to make it beside the running game, before the component is created. True when it is there.
    virtual bool Prepare() = 0;
};

/// The same for all that an object and what is active below it will need.
bool Prepare(const SceneObject& object);
float PrepareActive(const std::vector<std::unique_ptr<SceneObject>>& objects);  // which share of it is there; 1 = all
