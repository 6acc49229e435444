/*
 * Makes tween components from JSON, lets time pass and checks where their objects are. Make()
 * stands for loading a scene, and Play() then drives loops, paths, single movements and the main
 * menu. Several tests switch an object off and on again, as that is what ends a movement or begins
 * it anew.
 */
#include "engine/scene/Describe.h"
#include "engine/ui/pieces/Box.h"
#include "game/ui/tween/BaseTweenAnimation.h"
#include "game/ui/tween/PingPongLoop.h"
#include "tests/GameTest.h"

#include <array>

using glm::vec3;

namespace
{
class TweenComponents : public GameTest
{
protected:
    /// An object with that component, as a scene would make it.
    static SceneObject* Make(const std::string& component, vec3 place = vec3(0))
    {
        // The object is off while it gets its place and its components, so that whatever starts
        // when it is switched on finds both complete. The place has to be there by then, since
        // loops reckon from it.
        SceneObject* const object = World::AddObject("thing");
        object->SetActive(false);
        object->SetPosition(place);
        FromJson(*object, R"({"components": [)" + component + "]}");
        object->SetActive(true);
        return object;
    }
};

TEST_F(TweenComponents, LoopsGoThereAndBack)
{
    // One way takes a second, so a loop from 1 to 1 + 2 passes 2 at half time and is back at 1
    // after two seconds. With "loopTimes" 1 it then rests there. Without addition the end is taken
    // as it is: from 5 to the object's own 1, with 3 between.
    const struct
    {
        const char* data;
        std::array<float, 7> values;  // x, or red, after each half second
    } loops[] = {
        {R"("valueTo": [2, 0, 0, 0])", {1, 2, 3, 2, 1, 2, 3}},
        {R"("valueTo": [2, 0, 0, 0], "loopTimes": 1)", {1, 2, 3, 2, 1, 1, 1}},
        {R"("valueTo": [2, 0, 0, 0], "valueToValueType": "Object")", {1, 2, 3, 2, 1, 2, 3}},
        {R"("valueFromValueType": "CustomValue", "valueFrom": [5, 0, 0, 0], "valueToValueType": "Object",
            "isValueToAddition": false)",
         {5, 3, 1, 3, 5, 3, 1}},
        {R"("valueTo": [2, 1, 1, 0], "animationType": "LocalScale")", {1, 2, 3, 2, 1, 2, 3}},
        {R"("valueTo": [0, 0, 0, 1], "isValueToAddition": false, "animationType": "Color")",
         {1, 0.5f, 0, 0.5f, 1, 0.5f, 0}},
    };
    for (const auto& [data, values] : loops)
    {
        SCOPED_TRACE(data);
        const std::string json = data;
        const SceneObject* const thing = Make(R"({"class": "Box", "color": "#FFFFFF"},
            {"class": "PingPongLoop", "easingType": "linear", )"
                                                  + json + '}',
                                              {1, 0, 0});
        for (const float value : values)
        {
            // The data itself tells what to read: a row with "Color" or "Scale" anywhere in it is
            // read as red or as scale, and the others as place. A new row must not hold these
            // words for another reason.
            const bool isColor = json.find("Color") != std::string::npos;
            const bool isScale = json.find("Scale") != std::string::npos;
            const float place = isScale ? thing->GetLocalScale().x : thing->GetPosition().x;
            EXPECT_NEAR(isColor ? thing->GetComponent<Box>()->color.r : place, value, 0.01f);
            Play(0.5f);
        }
    }
}

TEST_F(TweenComponents, LoopsBeginAnewOrEndWhereTheyShould)
{
    SceneObject* const thing = Make(R"({"class": "PingPongLoop", "valueTo": [2, 0, 0, 0], "valueFinal": [9, 0, 0, 0],
        "onAnimateToFinalComplete": [{"object": "thing", "call": "SetActive", "with": false}]})",
                                    {1, 0, 0});
    auto* const loop = thing->GetComponent<PingPongLoop>();
    Play(0.7f);
    thing->SetActive(false);
    Play(1);
    thing->SetActive(true);
    EXPECT_EQ(thing->GetPosition().x, 1);
    // One second brings it to the far end, 1 + 2. Had the loop gone on from 0.7 seconds, it would
    // be on its way back by now.
    Play(1);
    EXPECT_NEAR(thing->GetPosition().x, 3, 0.001f);

    loop->StopLoop();
    Play(1);
    EXPECT_EQ(thing->GetPosition().x, 2);
    loop->AnimateToFinal();
    // The final movement takes a second, so at 0.9 the event has not come yet. At 1.1 the thing is
    // at 9 and the event has switched it off.
    Play(0.9f);
    EXPECT_TRUE(thing->IsActive());
    Play(0.2f);
    EXPECT_EQ(thing->GetPosition().x, 9);
    EXPECT_FALSE(thing->IsActive());
}

TEST_F(TweenComponents, PathsLeadRoundAndBeginAnew)
{
    World::AddObject("gate")->SetPosition({1, 0, 0});
    World::AddObject("pond")->SetPosition({5, 0, 0});
    World::FindObject("pond")->SetAngles({0, 350, 0});
    // Each duration belongs to the way that leaves its waypoint: two seconds from gate to pond,
    // one back. The entry without a target is passed over, or its five seconds would show in the
    // table.
    SceneObject* const boat = Make(R"({"class": "TweenWaypointMovement", "waypoints": [
        {"target": "gate", "duration": 2, "easing": "linear"},
        {"target": "pond", "duration": 1, "easing": "linear", "alsoRotateToTarget": false},
        {"duration": 5}]})");

    // From 0 to 350 degrees the boat turns the short way, through 355 at half time. On the way
    // back it keeps 350, since the pond has "alsoRotateToTarget" off.
    const struct
    {
        float seconds, x, angle;
    } way[] = {{0, 1, 0}, {1, 3, 355}, {2, 5, 350}, {2.5f, 3, 350}, {3, 1, 350}, {4, 3, 350}};
    float now = 0;
    for (const auto& [seconds, x, angle] : way)
    {
        SCOPED_TRACE(seconds);
        Play(seconds - std::exchange(now, seconds));
        EXPECT_NEAR(boat->GetPosition().x, x, 0.1f);
        EXPECT_NEAR(boat->GetAngles().y, angle, 0.3f);
    }
    boat->SetActive(false);
    Play(1);
    EXPECT_NEAR(boat->GetPosition().x, 3, 0.1f);
    boat->SetActive(true);
    EXPECT_EQ(boat->GetPosition().x, 1);
}

TEST_F(TweenComponents, EventsStartMovementsThatEndWithTheirObject)
{
    SceneObject* const leaf =
        Make(R"({"class": "RandomizeMoveTween", "randXMove": [2, 3], "randYMove": [0, 0], "randZMove": [0, 0]})");
    auto* const drift = leaf->GetComponent<BaseTweenAnimation>();
    drift->DoTweenAnimation();
    Play(1);
    const float x = leaf->GetPosition().x;
    EXPECT_TRUE(x >= 2 && x <= 3) << x;
    // A second movement would carry the leaf on by 2 to 3 metres. It is switched off before any
    // time passes, so x must stay exactly as it was.
    drift->DoTweenAnimation();
    leaf->SetActive(false);
    Play(1);
    EXPECT_EQ(leaf->GetPosition().x, x);

    SceneObject* const bell =
        Make(R"({"class": "ScaleTween", "finalScale": [2, 2, 2], "returnValueAfterAnimation": true})");
    bell->GetComponent<BaseTweenAnimation>()->DoTweenAnimation();
    Play(0.5f);
    EXPECT_NEAR(bell->GetLocalScale().x, 1.5f, 0.001f);
    // At the end the scale jumps from 2 to 1 at once; there is no slow way back.
    Play(0.5f);
    EXPECT_EQ(bell->GetLocalScale().x, 1);
}

TEST_F(TweenComponents, PartsOfTheMainMenuComeOneAfterAnother)
{
    // The parts must exist before the animator is made, because its data finds them by name.
    const auto add = [](const char* name) { return World::AddObject(name)->AddComponent<Element>(); };
    const Element* const title = add("title");
    const Element* const play = add("play");
    Make(R"({"class": "MainMenuUIAnimator", "Components": [
        {"component": "title", "canvasGroup": "title", "StartPos": [0, 100], "EndPos": [0, 300], "animationDuration": 1},
        {"component": "play", "StartPos": [-500, 0], "animationDuration": 1, "animationDelay": 1}]})");
    // The title sets out after one second and "play", with its delay of 1, a second later. Only
    // the title names a canvasGroup, so only its opacity rises. The tolerances of 10 in 200 and 25
    // in 500 both allow for 0.05 seconds.
    const struct
    {
        float titleHeight, titleOpacity, playPlace;
    } halfSeconds[] = {{100, 0, -500}, {100, 0, -500}, {200, 0.5f, -500}, {300, 1, -500}, {300, 1, -250}, {300, 1, 0}};
    for (const auto& [titleHeight, titleOpacity, playPlace] : halfSeconds)
    {
        Play(0.5f);
        EXPECT_NEAR(title->GetAnchoredPosition().y, titleHeight, 10);
        EXPECT_NEAR(title->opacity, titleOpacity, 0.05f);
        EXPECT_NEAR(play->GetAnchoredPosition().x, playPlace, 25);
        EXPECT_EQ(play->opacity, 1);
    }
}
}  // namespace
