#pragma once
#include "engine/base/Color.h"
#include "engine/scene/Scene.h"

class ObjectPlacer;
class ObjectSelector;

/// Free building: takes away what the player looks at, which is coloured.
class ObjectRemover : public Component
{
public:
    void Describe(Description& description) override;
    void Activate(bool on);

    std::vector<std::string> ignoredTags;  // of things that stay

protected:
    void OnFrame() override;

private:
    SceneObject* FindThing() const;
    void Highlight(SceneObject* thing);

    Ref<ObjectPlacer> objectPlacer;  // knows what the player points at
    Ref<ObjectSelector> objectSelector;
    float maxHitDistance = 10;
    Color outlineColor{1, 0, 0, 0.6f};

    bool isRemoverActive = false;
    Ref<SceneObject> highlightedObject;
};
