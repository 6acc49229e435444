/*
 * Tries small scene widgets one at a time: following an object, turning, switching off after a
 * delay, colouring a picture and turning a thing by dragging. AddWidget() fills each from JSON
 * before it becomes active, and the tests then let time pass, raise an event or drag.
 */
#include "engine/scene/Describe.h"
#include "engine/ui/pieces/Image.h"
#include "game/ui/widgets/SceneWidgets.h"
#include "tests/engine/ui/ScreenUse.h"

using glm::vec3;

namespace
{
class SceneWidgets : public ScreenUse
{
protected:
    // The default object is made anew at each call, so widgets added without one never share an
    // object.
    template <class Widget> Widget* AddWidget(const std::string& json, SceneObject* object = World::AddObject("thing"))
    {
        object->SetActive(false);
        auto* const widget = object->AddComponent<Widget>();
        FromJson(*widget, json);
        object->SetActive(true);
        return widget;
    }
};

TEST_F(SceneWidgets, FollowWhereTheyShould)
{
    SceneObject* const player = World::AddObject("player");
    player->SetPosition({1, 2, 3});
    player->SetAngles({10, 20, 30});
    // An axis that is not named keeps the mark's own value. The letter says which angle of the
    // player is taken, so "Z" for the Y axis gives 30.
    const struct
    {
        const char* data;
        vec3 place, angles;
    } marks[] = {
        {R"({})", {7, 8, 9}, {90, 40, 0}},
        {R"({"followPosX": true, "followPosZ": true})", {1, 8, 3}, {90, 40, 0}},
        {R"({"followPosY": true, "ThisRotYFollowObjRot": "Y"})", {7, 2, 9}, {90, 20, 0}},  // lies on a map
        {R"({"ThisRotXFollowObjRot": "X", "ThisRotYFollowObjRot": "Z"})", {7, 8, 9}, {10, 30, 0}},
    };
    for (const auto& [data, place, angles] : marks)
    {
        SCOPED_TRACE(data);
        auto* const mark = AddWidget<FollowObjectScript>(data);
        mark->objectToFollow = player;
        mark->object->SetPosition({7, 8, 9});
        mark->object->SetAngles({90, 40, 0});
        Play(10);
        EXPECT_LT(distance(mark->object->GetPosition(), place), 0.001f);
        EXPECT_LT(distance(mark->object->GetAngles(), angles), 0.1f);
        World::Destroy(mark->object);
    }
}

TEST_F(SceneWidgets, TurnAndLeaveInGameTime)
{
    const SceneObject* const fan = AddWidget<Rotate>("{}")->object;
    const SceneObject* const cloud = AddWidget<AutomaticallyDeactivateObject>(R"({"deactivateDelay": 1})")->object;
    // Time has not been set going yet, so these two seconds must count neither for the turning nor
    // for the delay of 1.
    Play(2);
    EXPECT_EQ(fan->GetAngles().y, 0);
    EXPECT_TRUE(cloud->IsActive());
    Time::scale = 1;
    Play(0.9f);
    EXPECT_NEAR(fan->GetAngles().y, 90, 0.1f);
    EXPECT_TRUE(cloud->IsActive());
    Play(0.2f);
    EXPECT_FALSE(cloud->IsActive());
}

TEST_F(SceneWidgets, LetEventsColourPictures)
{
    Image* const picture = Add<Image>("picture", {0, 0}, {100, 100});
    AddWidget<ImageChangeColor>("{}", picture->object);
    Event<> night;
    // The last two digits are the opacity: 80 in hexadecimal is 128, and 128 of 255 is about 0.5.
    FromJson(night, R"([{"object": "picture", "call": "ImageChangeColor.SetColor", "with": "#FF000080"}])");
    night.Raise();
    EXPECT_EQ(picture->color, ColorOf(0xFF0000, 128 / 255.0f));
    // Opacity is held between 0 and 1, and the red stays as the event left it.
    for (const auto& [alpha, expected] : {std::pair{1.5f, 1.0f}, {-1.0f, 0.0f}})
    {
        picture->object->GetComponent<ImageChangeColor>()->SetAlpha(alpha);
        EXPECT_EQ(picture->color, ColorOf(0xFF0000, expected));
    }
}

TEST_F(SceneWidgets, TurnAThingByDragging)
{
    Image* const preview = Add<Image>("preview", {500, 500}, {300, 300});
    SceneObject* const vase = World::AddObject("vase");
    vase->SetAngles({0, 90, 0});
    AddWidget<UIRotateOnDrag>(R"({"target": "vase"})", preview->object);
    PlayFrame();
    // The drag starts inside the preview and goes 30 to the left, which adds 30 degrees to the 90.
    // The 50 downwards do not count.
    player.Drag({600, 600}, {570, 650});
    EXPECT_NEAR(vase->GetAngles().y, 120, 0.01f);
}
}  // namespace
