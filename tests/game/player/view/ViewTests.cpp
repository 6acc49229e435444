/*
 * Checks how the player's eyes turn and move: by mouse and stick, by turns the game orders, by
 * recoil, and with the body's steps and landings. The tests set the state of a body that does not
 * move by itself, play some time and read the camera's angles and place. A smaller pitch looks
 * further up, and at rest the eyes are 0.64 above the body. SmoothLook keeps a wanted rotation
 * which the camera follows with a delay, so most checks let it settle first.
 */
#include "engine/render/Camera.h"
#include "game/player/body/PlayerMovement.h"
#include "game/player/input/InputManager.h"
#include "game/player/view/SmoothLook.h"
#include "tests/PlayerHands.h"
#include "tests/game/player/StillPlayer.h"

using glm::vec3;

namespace
{
/// A body that goes where the test puts it, and its eyes.
class View : public PlayedGame
{
protected:
    View()
    {
        body->object->SetPosition(glm::vec3(0));
        body->grounded = true;
        Play(2);  // until she has settled
    }

    // Brings the angle between -180 and 180, so that 350 reads as -10 and can be compared with
    // small turns.
    float GetYaw() const { return std::remainder(eyes->object->GetAngles().y, 360.0f); }
    float GetPitch() const { return std::remainder(eyes->object->GetAngles().x, 360.0f); }

    // The order of these members matters: the player has to be added before the other two are
    // looked for.
    PlayerMovement* const body = AddStillPlayer()->controller.Get();
    SmoothLook* const look = World::Find<SmoothLook>();
    Camera* const eyes = World::Find<Camera>();
};

TEST_F(View, TurnsWithMouseAndStick)
{
    struct Case
    {
        const char* name;
        std::function<void()> deed;
        float yaw, pitch;
    };
    // The mouse turns by 0.125 degrees a unit, so 200 gives 25 and 80 gives 10. Pitch stops at 89
    // either way, while yaw goes round: 3600 gives 450, which reads as 90. The stick, half pushed
    // for half a second, gives 25.
    const Case cases[] = {
        {"mouse",
         [this] {
             player.Look({200, 80});
         },
         25, -10},
        {"inverted mouse",
         [this]
         {
             InputManager::Instance()->invertVerticalLook = true;
             player.Look({200, 80});
             InputManager::Instance()->invertVerticalLook = false;
         },
         25, 10},
        {"straight up",
         [this] {
             player.Look({0, 5000});
         },
         0, -89},
        {"round and round",
         [this] {
             player.Look({3600, -5000});
         },
         90, 89},
        {"stick",
         [this]
         {
             player.Push("Gamepad/Right Stick", {0.5f, 0});
             Play(0.5f);
             player.Push("Gamepad/Right Stick", {0, 0});
         },
         25, 0},
        {"while a screen is open",
         [this]
         {
             InputManager::Instance()->disableMouseLook = true;
             player.Look({200, 80});
             InputManager::Instance()->disableMouseLook = false;
         },
         0, 0},
    };
    for (const Case& way : cases)
    {
        SCOPED_TRACE(way.name);
        // Every case starts from straight ahead, whatever the last one left behind.
        look->SetRotation(0, 0);
        Play(0.5f);
        way.deed();
        Play(0.5f);
        EXPECT_NEAR(GetYaw(), way.yaw, 0.1f);
        EXPECT_NEAR(GetPitch(), way.pitch, 0.1f);
    }
}

TEST_F(View, IsAsSmoothAtEveryFrameRate)
{
    std::vector<float> yaws, heights;
    for (const int framesPerSecond : {30, 60, 120})
    {
        // Without smoothing one frame is enough to put the eyes back at the start, so each rate
        // begins alike.
        look->smooth = false;
        look->SetRotation(0, 0);
        body->object->SetPosition(vec3(0));
        PlayFrame();
        look->smooth = true;
        look->SetRotation(0, 40);
        body->object->SetPosition({1, 1, 0});
        // Each rate plays the same thirtieth of a second, in 1, 2 or 4 frames.
        for (int frame = 0; frame < framesPerSecond / 30; ++frame)
            Loop::RunFrame(1.0f / framesPerSecond);
        yaws.push_back(GetYaw());
        heights.push_back(eyes->object->GetPosition().y);
        EXPECT_NEAR(eyes->object->GetPosition().x, 1, 0.001f);
    }
    // Of 40 degrees a sixteenth is left, 2.5. The height has come 0.16 of the way from 0.64 to
    // 1.64, while sideways the eyes follow at once.
    EXPECT_NEAR(yaws[0], 37.5f, 0.1f);    // there in a moment, for a hand feels any delay
    EXPECT_NEAR(heights[0], 0.8f, 0.1f);  // but a step is no jolt
    for (const int other : {1, 2})
    {
        EXPECT_NEAR(yaws[other], yaws[0], 0.01f);
        EXPECT_NEAR(heights[other], heights[0], 0.001f);
    }
}

TEST_F(View, StaysWhileTheGameStandsStillUnlessSheIsPutElsewhere)
{
    Time::scale = 0;
    player.Look({200, 0});
    look->SetRotation(0, 40);
    PlayFrame();
    // Neither the mouse, worth 25 degrees in a running game, nor the new rotation may show while
    // time stands still and smoothing is on.
    EXPECT_NEAR(GetYaw(), 0, 0.01f);
    look->smooth = false;
    PlayFrame();
    EXPECT_NEAR(GetYaw(), 40, 0.01f);
}

TEST_F(View, TurnsToAPlaceTheShortWayRound)
{
    struct Case
    {
        float from, to, halfWay;
    };
    // From 170 to -170 it is 20 degrees through 180, not 340 through 0. From -100 to 60 it is 160
    // degrees, and half of that leads to -20.
    for (const auto& [from, to, halfWay] : {Case{10, -10, 0}, {170, -170, 180}, {-100, 60, -20}})
    {
        SCOPED_TRACE(from);
        look->SetRotation(0, from);
        Play(0.5f);
        const vec3 way = RotationOf({-20, to, 0}) * vec3(0, 0, 3);
        look->LookAt(eyes->object->GetPosition() + way, 1, 0.5f);
        // The turn waits 0.5 seconds and then takes 1. The checks come at 0.4, before it begins,
        // at 1.0, in its middle, and at 1.6, after its end.
        Play(0.4f);
        EXPECT_NEAR(GetYaw(), from, 0.01f);
        Play(0.6f);
        // Around 180 the yaw may read as 179 or as -179, so the difference is wrapped too.
        EXPECT_NEAR(std::remainder(GetYaw() - halfWay, 360.0f), 0, 2);
        Play(0.6f);
        EXPECT_NEAR(GetYaw(), to, 0.1f);
        EXPECT_NEAR(GetPitch(), -20, 0.1f);
    }
}

TEST_F(View, TurnsToNoPlaceAnyMoreOnceItWasTurnedOtherwise)
{
    const std::function<void()> others[] = {[this] { look->StopLookAtTween(); }, [this] { look->SetRotation(0, 0); },
                                            [this]
                                            {
                                                body->object->SetActive(false);
                                                body->object->SetActive(true);
                                            }};
    for (const auto& turnOtherwise : others)
        for (const float delay : {0.0f, 0.1f})
        {
            look->LookAt({5, 0.64f, 0}, 1, delay);
            PlayFrame();
            turnOtherwise();
            Play(2);
            // The loop variable refers to the array's own element, so the difference is the number
            // of the case.
            EXPECT_NEAR(GetYaw(), 0, 1) << &turnOtherwise - others;
        }
}

TEST_F(View, GoesOnFromWhereALadderHasTurnedIt)
{
    look->SetEnabled(false);
    look->object->SetAngles({0, 200, 0});
    // On being enabled it takes over the angle it finds, and 200 reads as -160.
    look->SetEnabled(true);
    look->maxXAngle = 45;
    Play(0.5f);
    EXPECT_NEAR(GetYaw(), -160, 0.1f);
    player.Look({5000, 0});
    Play(0.5f);
    // The mouse would turn it by 625 degrees, but the limit of 45 counts from the heading it took
    // over: -160 + 45 = -115.
    EXPECT_NEAR(GetYaw(), -115, 0.1f);

    look->SetEnabled(false);
    // A rotation set while it is off goes before the angle it finds on the object, which is still
    // -115.
    look->SetRotation(0, 20);
    look->SetEnabled(true);
    PlayFrame();
    EXPECT_NEAR(GetYaw(), 20, 0.1f);
}

TEST_F(View, IsThrownUpByABangAndComesBack)
{
    look->SetRotation(-86, 0);
    Play(0.5f);
    // The kick is 3 to the side and 8 up. From -86 that would lead to -94, so the limit cuts it,
    // yet afterwards the aim must return to -86 and not to the limit.
    look->Recoil({3, 8});
    Play(0.06f);
    EXPECT_NEAR(GetPitch(), -89, 0.1f);  // as far up as she can look
    EXPECT_NEAR(GetYaw(), 2.5f, 0.5f);
    Play(3);
    EXPECT_NEAR(GetPitch(), -86, 0.1f);
    EXPECT_NEAR(GetYaw(), 0, 0.1f);
}

/// Along a straight way, how the eyes move beside it.
TEST_F(View, SwaysALittleWithHerSteps)
{
    struct Case
    {
        bool isRunning;
        float speed, least, most, fieldOfView;
    };
    for (const Case& gait :
         {Case{false, 2.6f, 0.008f, 0.02f, 54}, {true, 4.6f, 0.015f, 0.04f, 58}, {false, 0, 0, 1e-4f, 54}})
    {
        SCOPED_TRACE(gait.speed);
        body->moving = gait.speed > 0;
        body->sprint = body->sprintActive = gait.isRunning;
        body->velocity = {0, 0, gait.speed};
        float low = 10, high = 0, tilt = 0;
        for (int frame = 0; frame < 250; ++frame)
        {
            // The body has a speed but does not move by itself, so the test carries it along, one
            // step a frame.
            body->object->SetPosition(body->object->GetPosition() + body->velocity * Time::PhysicsStep);
            PlayFrame();
            // Leaves out the time in which the sway and the field of view change over from the
            // last gait.
            if (frame < 100)
                continue;
            low = std::min(low, eyes->object->GetPosition().y);
            high = std::max(high, eyes->object->GetPosition().y);
            tilt = std::max(tilt, std::abs(std::remainder(eyes->object->GetAngles().z, 360.0f)));
        }
        EXPECT_GE(high - low, gait.least);
        EXPECT_LE(high - low, gait.most);
        // The sway goes as far above the resting height as below it.
        EXPECT_NEAR((high + low) / 2, 0.64f, 0.005f);
        EXPECT_LE(tilt, 0.5f);
        EXPECT_NEAR(eyes->fieldOfView, gait.fieldOfView, 0.1f);
        EXPECT_NEAR(eyes->object->GetPosition().z, body->object->GetPosition().z, 0.22f);  // within her body
    }
}

TEST_F(View, DipsWhenSheLandsAndComesBack)
{
    body->OnLand.Raise();
    Play(0.1f);
    EXPECT_LT(eyes->object->GetPosition().y, 0.62f);
    // This landing comes in the middle of the first dip. The two must not add up to a lasting
    // offset, which is why the height is checked twice.
    body->OnLand.Raise();  // again, for she has also fallen
    Play(0.7f);
    EXPECT_NEAR(eyes->object->GetPosition().y, 0.64f, 1e-3f);
    Play(0.3f);
    EXPECT_NEAR(eyes->object->GetPosition().y, 0.64f, 1e-3f);
}
}  // namespace
