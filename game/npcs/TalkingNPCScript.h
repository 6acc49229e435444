#pragma once
#include "engine/scene/Scene.h"
#include "game/npcs/TalkingAnimatable.h"
#include "game/ui/localisation/TextID.h"

/// Somebody who only speaks: nobody sends them anywhere, and they give no quests.
class TalkingNPCScript : public Component, public TalkingAnimatable
{
public:
    void Describe(Description& description) override;
    void SetTalkingAnim(bool isTalking) override { Talk(*object, isTalking); }
    void Say(const TextID& text);  // over their head, for a moment

    static void Talk(const SceneObject& person, bool isTalking);
};
