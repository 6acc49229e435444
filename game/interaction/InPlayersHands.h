#pragma once
#include "engine/scene/Scene.h"

/// As long as this is there, the player holds something before her that is no item: a thing of a story. She sees a
/// copy, which is to her eyes as the thing is to its parent.
class InPlayersHands : public Component
{
public:
    void Describe(Description& description) override;
    SceneObject* GetHeld() const { return held.Get(); }  // null: she holds nothing

    static void ShowAll(bool isShown);  // not while she needs both hands

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    static void MakeRoom();

    Ref<SceneObject> thing;  // not active: nobody else sees it

    Ref<SceneObject> held;
    unsigned taken = 0;  // later than those with a lower number
};
