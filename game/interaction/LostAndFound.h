#pragma once
#include "engine/scene/Scene.h"

class BuildItem;

/// The place of something that the player needs: it waits there for her, and again when she has lost it.
class LostAndFound : public Component
{
public:
    void Describe(Description& description) override;

    static bool BringsBack(const BuildItem& item);  // if that is lost
    void TakeAway();                                // wherever it is, for nobody needs it any more

protected:
    void OnFrame() override;

private:
    bool IsMissing() const;

    const BuildItem* item = nullptr;
    float patience = 8;  // seconds that it may lie elsewhere

    Ref<SceneObject> thing;
    bool hasBeenHere = false;
    float secondsMissing = 0;
};
