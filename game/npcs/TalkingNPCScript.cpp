/*
 * Switches a person's talking animation and shows texts over their head. Talk is static and takes
 * any object, so it also serves people without this component.
 */
#include "game/npcs/TalkingNPCScript.h"

#include "engine/animation/Animator.h"
#include "engine/base/Chance.h"
#include "engine/scene/Describe.h"
#include "game/npcs/Saying.h"

DESCRIBE(TalkingNPCScript)
{
    FIELDS(voice);
    OPERATION(Say);
}

void TalkingNPCScript::Talk(const SceneObject& person, bool isTalking)
{
    constexpr int variants = 4;
    auto* const animator = person.GetComponent<Animator>();
    if (!animator)
        return;
    animator->Set("talking", isTalking);
    // Another variant is drawn at each call, also when the talking ends.
    animator->Set("talkingRandom", Chance::Whole(0, variants));
}

void TalkingNPCScript::Say(const TextID& text) { Saying::Show(*object, text); }
