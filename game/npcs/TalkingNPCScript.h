#pragma once
#include "engine/scene/Scene.h"
#include "game/npcs/TalkingAnimatable.h"

/// Somebody who only speaks: nobody sends them anywhere, and they give no quests.
class TalkingNPCScript : public Component, public TalkingAnimatable
{
public:
    void Describe(Description& description) override;
    void SetTalkingAnim(bool isTalking) override { Talk(*object, isTalking); }

    static void Talk(const SceneObject& person, bool isTalking);
};
