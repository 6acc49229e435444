/*
 * Puts the clock at chosen hours or lets it run, and checks what follows from the hour: events,
 * sun and moon, sky, ambient light and the hand of a wall clock. The listeners of the fixture
 * append a word to told for each event, and TakeTold hands the text out and empties it, so a check
 * sees only what came since the last one. Set changes the hour within a running day, while Load
 * begins at an hour and makes the clock tell its phase. Both need a frame before the results can
 * be read, which Set plays itself.
 */
#include "game/core/clock/DayNightManager.h"

#include "engine/render/Daylight.h"
#include "engine/render/DirectionalLight.h"
#include "game/quests/QuestManager.h"
#include "tests/GameTest.h"

#include <fmt/format.h>

namespace
{
/// The clock that scenes have, with its sun and its moon.
class Clock : public GameTest
{
protected:
    Clock()
    {
        clock->OnDayStartEvent.Add(clock, [this] { told += "day "; });
        clock->OnNightStartEvent.Add(clock, [this] { told += "night "; });
    }

    void Set(float hour)
    {
        clock->timeOfDay = hour;
        PlayFrame();
    }
    void ListenToMinutes()
    {
        clock->timeChanged.Add(clock,
                               [this](int hour, int minute, float) { told += fmt::format("{}:{:02} ", hour, minute); });
    }
    std::string TakeTold() { return std::exchange(told, ""); }

    // A light whose object is switched off counts as 0, whatever intensity it still holds.
    static float StrengthOf(const DirectionalLight& light) { return light.object->IsActive() ? light.intensity : 0; }

    // Members are initialised in the order of their declaration. The clock has to stay above sun
    // and moon, which are looked up among the objects that its template brings.
    DayNightManager* const clock =
        World::Instantiate(*World::GetTemplate("Managers/DayNightManager"))->GetComponent<DayNightManager>();
    DirectionalLight* const sun = World::FindObject("Sun")->GetComponent<DirectionalLight>();
    DirectionalLight* const moon = World::FindObject("Moon")->GetComponent<DirectionalLight>();
    std::string told;
};

TEST_F(Clock, TheDayTakesItsCourse)
{
    struct Case
    {
        float hour;
        std::string begins;
        float sun, moon;  // shares of their full strength
        float nightSky;
    };
    // The sun rises from 6 to 8 and sinks from 16 to 18; the moon fades from 4 to 6 and returns
    // from 18 to 20. The night sky goes from 4 to 7 and comes from 17 to 19, so at 5 a third of
    // its way is done and 0.667 is left. The rows must stay in the order of the day, since an
    // event is told when the hour passes 6 or 18.
    const Case cases[] = {
        {0, "", 0, 1, 1},          {4, "", 0, 1, 1},         {5, "", 0, 0.5f, 0.667f},   {5.5f, "", 0, 0.25f, 0.5f},
        {6, "day ", 0, 0, 0.333f}, {7, "", 0.5f, 0, 0},      {8, "", 1, 0, 0},           {16, "", 1, 0, 0},
        {17, "", 0.5f, 0, 0},      {17.99f, "", 0, 0, 0.5f}, {18, "night ", 0, 0, 0.5f}, {19, "", 0, 0.5f, 1},
        {20, "", 0, 1, 1},         {23.99f, "", 0, 1, 1},
    };
    const float fullSun = sun->intensity, fullMoon = moon->intensity;
    // At 6 both lights are at 0. If the second load took their full strength from what they show
    // at that moment, they would stay dark from then on.
    for (const float hour : {6, 0})  // loaded again, it still knows how strong they are
    {
        clock->Load(hour);
        PlayFrame();
    }
    TakeTold();
    for (const Case& expected : cases)
    {
        SCOPED_TRACE(expected.hour);
        Set(expected.hour);
        EXPECT_EQ(TakeTold(), expected.begins);
        EXPECT_NEAR(StrengthOf(*sun) / fullSun, expected.sun, 0.01f);
        EXPECT_NEAR(StrengthOf(*moon) / fullMoon, expected.moon, 0.01f);
        EXPECT_NEAR(clock->GetSkyboxBlend(), expected.nightSky, 0.01f);
    }
}

TEST_F(Clock, ALoadTellsOnceWhichPhaseItIs)
{
    Set(12);
    EXPECT_EQ(TakeTold(), "");  // not before
    // The hours 6 and 18 already belong to the phase that they begin. Several frames are played
    // after each load, and still the phase may be told only once.
    for (const auto& [hour, phase] : {std::pair(8.0f, "day "), {22.0f, "night "}, {6.0f, "day "}, {18.0f, "night "}})
    {
        SCOPED_TRACE(hour);
        clock->Load(hour);
        Play(0.1f);
        EXPECT_EQ(TakeTold(), phase);
    }
}

TEST_F(Clock, TellsEachMinuteAlsoOverMidnight)
{
    ListenToMinutes();
    clock->Load(23 + 58.5f / 60);
    // By day a minute takes one second, by night half of one. So 1.5 s are three minutes, which
    // lead from 23:58.5 to 0:01.5.
    Play(1.5f);  // nights pass twice as fast
    EXPECT_EQ(TakeTold(), "night 23:58 23:59 0:00 0:01 ");
    EXPECT_NEAR(clock->timeOfDay, 1.5f / 60, 0.001f);
}

TEST_F(Clock, StandsStillInTheTutorialButShowsTheTime)
{
    QuestManager::Instance()->isInTutorial = true;
    ListenToMinutes();
    clock->Load(8);
    // Outside the tutorial three seconds would be three minutes of the day. Here the loaded time
    // is told once and does not move on.
    Play(3);
    EXPECT_EQ(TakeTold(), "day 8:00 ");
    EXPECT_EQ(clock->timeOfDay, 8);
    EXPECT_GT(StrengthOf(*sun), 0);
}

TEST_F(Clock, RangesMayReachOverMidnight)
{
    struct Case
    {
        glm::vec2 range;
        float hour;
        bool isWithin;
    };
    // The start belongs to a range and its end does not. A start later than the end reaches over
    // midnight, and two equal ends mean the whole day.
    constexpr Case cases[] = {
        {{6, 22}, 6, true},  {{6, 22}, 22, false},    {{22, 6}, 22, true}, {{22, 6}, 5.9f, true},
        {{22, 6}, 6, false}, {{22, 6}, 21.9f, false}, {{12, 12}, 3, true}, {{12, 12}, 12, true},
    };
    for (const auto& [range, hour, isWithin] : cases)
    {
        SCOPED_TRACE(fmt::format("{} to {} at {}", range.x, range.y, hour));
        clock->timeOfDay = hour;
        EXPECT_EQ(clock->IsCurrentTimeWithinRange(range), isWithin);
    }
}

TEST_F(Clock, NoLightJumpsWhileADayPasses)
{
    struct Moment
    {
        glm::vec3 power, direction;
        Light hour;
    };
    const auto look = [&](float hour)
    {
        Set(hour);
        // The sun is taken while its object is active, otherwise the moon, so the power and
        // direction below belong to the light that shines.
        const DirectionalLight& shining = *(sun->object->IsActive() ? sun : moon);
        const glm::vec3 power = Daylight::Shine(shining.color, shining.intensity);
        return Moment{power, shining.object->GetForward(), Daylight::GetLight()};
    };
    clock->Load(0);
    Moment last = look(0);
    for (float hour = 0; hour < 24; hour += 0.02f)
    {
        SCOPED_TRACE(hour);
        const Moment now = look(hour);
        EXPECT_LT(glm::distance(now.power, last.power), 0.15f);
        // The direction leaps when sun and moon take turns. That is allowed only while both powers
        // together are next to nothing, so that nobody sees the shadows swing.
        const bool doShadowsSwing = glm::distance(now.direction, last.direction) > 0.02f;
        EXPECT_LT(doShadowsSwing ? glm::length(now.power + last.power) : 0, 0.1f);
        EXPECT_LT(glm::distance(now.hour.sky, last.hour.sky), 0.03f);
        EXPECT_LT(glm::distance(now.hour.side, last.hour.side), 0.03f);
        EXPECT_LT(glm::distance(now.hour.floor, last.hour.floor), 0.03f);
        EXPECT_LT(glm::distance(now.hour.horizon, last.hour.horizon), 0.05f);
        last = now;
    }
}

TEST_F(Clock, TakesTheNightWithIt)
{
    clock->Load(0);
    PlayFrame();
    EXPECT_GT(Daylight::GetLight().stars, 0);
    World::Destroy(clock->object);
    PlayFrame();
    EXPECT_EQ(Daylight::GetLight().stars, 0);
}

TEST_F(Clock, HandsGoRoundOnceADay)
{
    SceneObject* const wallClock = World::Instantiate(*World::GetTemplate("WallClock"));
    const SceneObject& hand = *wallClock->FindChild("Face/Hand");
    clock->Load(0);
    // The angle is 180 - 15 * hour, so 18 gives -90, which is the same as 270.
    for (const auto& [hour, angle] : {std::pair(0.01f, 180), {6.0f, 90}, {12.0f, 0}, {18.0f, 270}})
    {
        SCOPED_TRACE(hour);
        Set(hour);
        // One degree is added on both sides so that an angle close to 0 may lie on either side of
        // it: 359.9 becomes 0.9 and is compared with 1.
        EXPECT_NEAR(std::fmod(hand.GetLocalAngles().z + 1, 360), angle + 1, 0.3f);
    }
    // The hand stood at 270 when the clock was hidden. No frame is played after it is shown again,
    // so it has to turn to 90 as it is switched on.
    wallClock->SetActive(false);
    Set(6);
    wallClock->SetActive(true);
    EXPECT_NEAR(hand.GetLocalAngles().z, 90, 0.3f);  // at once
}
}  // namespace
