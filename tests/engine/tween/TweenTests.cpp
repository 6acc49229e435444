/*
 * Checks easing formulas, curves from data, and tweens with their delays, owners, repeats and
 * cancelling. Saying puts a word into a course's onDone, so the string heard shows which tweens
 * were completed and in which order. Time moves only through Play and PlayFrame, and Time::scale
 * separates game time from real time.
 */
#include "engine/data/Describe.h"
#include "engine/tween/Tween.h"
#include "tests/GameTest.h"

namespace
{
class TweenTest : public GameTest
{
protected:
    SceneObject* lid = World::AddObject("lid");
    std::string heard;

    // Takes the course by value and returns it with onDone set, so a test can write the course in
    // place.
    TweenCourse Saying(const std::string& word, TweenCourse course)
    {
        course.onDone = [this, word] { heard += word; };
        return course;
    }
};

TEST(TweenEase, BeginsAndEndsWhereItShould)
{
    // Goes through the enum by number, which needs values without gaps from 0 and animationCurve
    // as the last. A type added behind it would not be tested.
    for (int number = 0; number <= static_cast<int>(EaseType::animationCurve); ++number)
    {
        SCOPED_TRACE(number);
        const auto type = static_cast<EaseType>(number);
        // These three end where they began, so their value at 1 is 0 and not 1.
        const bool returns = type == EaseType::easeShake || type == EaseType::punch || type == EaseType::pingPong;
        EXPECT_NEAR(Ease(type, 0), 0, 1e-5f);
        EXPECT_NEAR(Ease(type, 1), returns ? 0 : 1, 1e-5f);
    }
    // 0.5 cubed is 0.125, and 1 - 0.5 * 0.5 is 0.75. easeOutBack shoots past its aim before it
    // settles, hence a value above 1.
    EXPECT_FLOAT_EQ(Ease(EaseType::easeInCubic, 0.5f), 0.125f);
    EXPECT_FLOAT_EQ(Ease(EaseType::easeOutQuad, 0.5f), 0.75f);
    EXPECT_GT(Ease(EaseType::easeOutBack, 0.8f), 1);
}

TEST_F(TweenTest, FollowsACurveThatDataDraws)
{
    KeyCurve curve;
    // The empty key stands for time 0 and value 0. Between keys the curve is straight, so 0.25
    // gives 1 and 0.75 gives 1.5, and outside them it keeps the first or last value.
    FromJson(curve, R"({"keys": [{}, {"time": 0.5, "value": 2}, {"time": 1, "value": 1}]})");
    const struct
    {
        float time, value;
    } points[] = {{-1, 0}, {0, 0}, {0.25f, 1}, {0.5f, 2}, {0.75f, 1.5f}, {1, 1}, {9, 1}};
    for (const auto& [time, value] : points)
        EXPECT_FLOAT_EQ(curve.At(time), value) << time;

    Color paint{0, 0, 0};
    const auto getPaint = [&] { return paint; };
    const auto setPaint = [&](const Color& color) { paint = color; };
    TweenValue<Color>(nullptr, {.seconds = 1, .curve = curve}, getPaint, {1, 0.5f, 0}, setPaint);
    Play(0.5f);
    // At half the time the curve is at 2, so green goes twice the way from 0 to 0.5. Values above
    // 1 are not cut off.
    EXPECT_NEAR(paint.g, 1, 0.01f);
}

TEST_F(TweenTest, BeginsWhereTheObjectIsAfterTheDelay)
{
    MoveTo(lid, {0, 3, 0}, {.seconds = 1, .delay = 1});
    Play(0.5f);
    // Moved during the delay. At 1.5 seconds the tween is halfway from 1 to 3, which is 2. Had it
    // read its start in the call, it would be at 1.5.
    lid->SetPosition({0, 1, 0});
    Play(1);
    EXPECT_NEAR(lid->GetPosition().y, 2, 0.01f);
    Play(0.5f);
    EXPECT_FLOAT_EQ(lid->GetPosition().y, 3);
}

TEST_F(TweenTest, StandsStillWithTheGameUnlessItRunsInRealTime)
{
    // An owner that is only switched off does not stop its tweens.
    lid->SetActive(false);
    Tweens::Run(lid, Saying("game ", {.seconds = 0.1f}), {});
    Tweens::Run(lid, Saying("real ", {.seconds = 0.1f, .isRealTime = true}), {});
    Time::scale = 0;
    Play(0.1f);
    EXPECT_EQ(heard, "real ");
    Time::scale = 1;
    Play(0.1f);
    EXPECT_EQ(heard, "real game ");
}

TEST_F(TweenTest, NeverCompletesWithinTheCallThatStartsIt)
{
    // Even with no duration the end waits for the next frame, so the caller has the id before
    // onDone runs.
    Tweens::Run(nullptr, Saying("done", {}), {});
    EXPECT_EQ(heard, "");
    PlayFrame();
    EXPECT_EQ(heard, "done");
}

TEST_F(TweenTest, CallsLaterUnlessTheOwnerIsGone)
{
    const auto say = [this](const char* word) { return [this, word] { heard += word; }; };
    CallLater(nullptr, 0.1f, say("free "));
    CallLater(lid, 0.1f, say("lid "));
    CallLaterInRealTime(nullptr, 0.1f, say("real "));
    Time::scale = 0;
    Play(0.1f);
    EXPECT_EQ(heard, "real ");
    Time::scale = 1;
    // Destroyed before its call is due, so "lid " is never heard, while the call without an owner
    // still comes.
    World::Destroy(lid);
    Play(0.1f);
    EXPECT_EQ(heard, "real free ");
}

TEST_F(TweenTest, IsCancelledByIdByOwnerOrByTheirEnd)
{
    const TweenId first = Tweens::Run(lid, Saying("first ", {.seconds = 1}), {});
    const TweenId second = Tweens::Run(lid, Saying("second ", {.seconds = 1}), {});
    Tweens::Run(nullptr, Saying("free ", {.seconds = 1}), {});
    // The first goes by its id, the second with its owner, and the orphan because the lid is
    // destroyed before the frame that would complete it. None of them calls onDone.
    Tweens::Cancel(first);
    Tweens::CancelAll(*lid);
    EXPECT_FALSE(Tweens::IsRunning(second));
    Tweens::Run(lid, Saying("orphan ", {}), {});
    World::Destroy(lid);
    Play(1.1f);
    EXPECT_EQ(heard, "free ");
}

TEST_F(TweenTest, GoesToAndFroAsOftenAsAsked)
{
    float place = 0;
    // Each way counts as one time, so two make a single trip to 1 and back in 2 seconds. The value
    // is 0.5 both at 0.5 and at 1.5 seconds, and onDone comes only at the end.
    Tweens::Run(lid, Saying("done", {.seconds = 1, .times = 2, .isPingPong = true}), [&](float to) { place = to; });
    Play(0.5f);
    EXPECT_NEAR(place, 0.5f, 0.01f);
    Play(1);
    EXPECT_NEAR(place, 0.5f, 0.01f);
    EXPECT_EQ(heard, "");
    Play(0.5f);
    EXPECT_FLOAT_EQ(place, 0);
    EXPECT_EQ(heard, "done");
}
}  // namespace
