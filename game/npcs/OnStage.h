#pragma once
#include "engine/scene/Scene.h"

/// Somebody of a story. As long as they are there, they do not stand about elsewhere in town, too.
class OnStage : public Component
{
public:
    void Describe(Description& description) override;

    /// Where somebody is now: himself, or as one of a story. Null: not here.
    static const SceneObject* Find(const SceneObject& person);

    /// The same person as he stands elsewhere in town.
    static std::vector<SceneObject*> FindDoubles(const SceneObject& person);

protected:
    void OnEnabled() override;
    void OnFrame() override;
    void OnDisabled() override;

private:
    std::vector<Ref<SceneObject>> doubles, hidden;
};
