#pragma once
#include "engine/scene/Scene.h"

/// Lets the things of a quest come one after the other: only the first that is still there shows what is below it.
class InTurn : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnFrame() override;

private:
    std::vector<Ref<SceneObject>> whenGone;  // what comes in place of each
};
