/*
 * Plays tweens on one panel for simulated seconds and compares the value they drive with values
 * worked out by hand. The first test goes through the data of a single tween, the second its
 * callback at the end, and the third how AnimationOpenClose replaces a running animation by its
 * opposite. Play() moves time on by a span, so each check depends on all the spans before it.
 */
#include "engine/data/Describe.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Element.h"
#include "game/ui/tween/AnimationOpenClose.h"
#include "tests/GameTest.h"

#include <array>

using enum AnimationType;

namespace
{
class TweenAnimation : public GameTest
{
protected:
    SceneObject* const panel = World::AddObject("panel");
    Element* const element = panel->AddComponent<Element>();
};

TEST_F(TweenAnimation, FollowsItsData)
{
    constexpr float seconds[] = {0, 0.5f, 1, 3};
    // With Duration 1, going from 10 to 20 gives 15 at half time, but 10 + 10 * 0.5 * 0.5 = 12.5
    // with easeInQuad. An end left out is the value the object has: from 30 it comes back to 10.
    // An added end counts from there too: 0 to 10 + 6 = 16, with 8 halfway. ChangeBackToOrigValue
    // acts after the end, so opacity is 0 at one second and 0.8 at three.
    const struct
    {
        AnimationType type;
        const char* data;
        std::array<float, 4> values;  // after those seconds
        bool isGamePaused = false;
    } courses[] = {
        {None, R"("ValueFromUsedEnum": "Custom", "ValueToUsedEnum": "Custom")", {1, 1, 1, 1}},
        {LocalMovement, R"("ValueToUsedEnum": "Custom", "ValueTo": [20, 0, 0])", {10, 15, 20, 20}},
        {LocalMovement,
         R"("ValueToUsedEnum": "Custom", "ValueTo": [20, 0, 0], "Easing": "easeInQuad")",
         {10, 12.5f, 20, 20}},
        {LocalMovement, R"("ValueFromUsedEnum": "Custom", "ValueFrom": [30, 0, 0])", {30, 20, 10, 10}},

        // It is added to where the object was before, not to where it begins.
        {LocalMovement,
         R"("ValueFromUsedEnum": "Custom", "ValueToUsedEnum": "Custom", "IsAddValueFrom": true, "ValueTo": [6, 0, 0])",
         {0, 8, 16, 16}},
        {LocalMovement, R"("IsAddValueFrom": true)", {10, 15, 20, 20}},

        // The beginning is taken on before the delay.
        {LocalMovement,
         R"("ValueFromUsedEnum": "Custom", "ValueFrom": [30, 0, 0], "StartDelay": 0.5)",
         {30, 30, 20, 10}},

        {LocalMovement,
         R"("ValueFromUsedEnum": "Custom", "ValueToUsedEnum": "Custom", "ChangeBackToOrigValue": true)",
         {0, 0, 0, 10}},
        {Alpha, R"("ValueToUsedEnum": "Custom", "ChangeBackToOrigValue": true)", {0.8f, 0.4f, 0, 0.8f}},
        {Scale, R"("ValueToUsedEnum": "Custom", "ValueTo": [4, 4, 1])", {2, 3, 4, 4}},
        {LocalRotate, R"("ValueToUsedEnum": "Custom", "ValueTo": [40, 0, 0])", {5, 20, 40, 40}},  // from ValueFrom

        {Scale, R"("ValueToUsedEnum": "Custom")", {2, 2, 2, 2}, /*isGamePaused*/ true},
        {Scale,
         R"("ValueToUsedEnum": "Custom", "IgnoreTimeScale": true, "StartDelay": 0.5)",
         {2, 2, 1, 0},
         /*isGamePaused*/ true},
    };
    for (const auto& [type, json, values, isGamePaused] : courses)
    {
        SCOPED_TRACE(json);
        // All courses share one panel, so what is left of the last one must stop before the
        // starting values are set, or it could write over them.
        Tweens::CancelAll();
        element->SetAnchoredPosition({10, 0});
        element->opacity = 0.8f;
        panel->SetLocalScale(glm::vec3(2));
        panel->SetAngles({5, 0, 0});
        Time::scale = isGamePaused ? 0 : 1;
        TweenAnimationData data{.AnimationTypeEnum = type, .Duration = 1};
        FromJson(data, '{' + std::string(json) + '}');

        TweenAnimationPlayer::Play(panel, data);
        for (int i = 0; i < 4; ++i)
        {
            // The moments are counted from the start and Play() takes spans, so these are 0, 0.5,
            // 0.5 and 2.
            Play(seconds[i] - (i > 0 ? seconds[i - 1] : 0));
            EXPECT_NEAR(TweenAnimationPlayer::ReadCurrentValue(*panel, type).x, values[i], 0.01f) << seconds[i];
        }
    }
}

TEST_F(TweenAnimation, TellsWhenItEnds)
{
    bool isDone = false;
    TweenAnimationPlayer::Play(panel, {.StartDelay = 0.5f, .Duration = 1}, {element, [&] { isDone = true; }});
    // The end is due at 0.5 + 1 = 1.5 seconds; 1.4 lies just before it and 1.6 just after.
    Play(1.4f);
    EXPECT_FALSE(isDone);
    Play(0.2f);
    EXPECT_TRUE(isDone);
}

TEST_F(TweenAnimation, OfAPanelGivesWayToTheNextOne)
{
    auto* const animation = panel->AddComponent<AnimationOpenClose>();
    FromJson(*animation, R"({
        "AnimOpen": {"AnimationTypeEnum": "Scale", "ValueToUsedEnum": "Custom", "ValueTo": [1, 1, 1], "Duration": 1},
        "AnimClose": {"AnimationTypeEnum": "Scale", "ValueToUsedEnum": "Custom", "Duration": 1}})");
    bool isOpen = false;
    animation->AnimationOpen({element, [&] { isOpen = true; }});
    Play(0.5f);
    animation->ButtonAnimationClose();
    // By now 1.4 seconds have passed since the opening began, more than its Duration. The callback
    // has still not run, because closing dropped it along with the animation.
    Play(0.9f);
    EXPECT_FALSE(isOpen);
    EXPECT_TRUE(element->isLeaving);

    // Closing has a tenth of a second left. If it were not stopped here, it would switch the panel
    // off during the next span.
    animation->ButtonAnimationOpen();
    Play(0.9f);
    EXPECT_TRUE(panel->IsActive());
    EXPECT_TRUE(animation->IsAnimating);
    Play(0.2f);
    EXPECT_FALSE(animation->IsAnimating);
    EXPECT_EQ(panel->GetLocalScale().x, 1);

    animation->ButtonAnimationClose();
    Play(1.1f);
    EXPECT_FALSE(panel->IsActive());
    EXPECT_FALSE(animation->IsAnimating);
}
}  // namespace
