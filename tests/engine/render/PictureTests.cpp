/*
 * Draws small scenes in a hidden window, reads the pixels back and judges them mostly by the
 * strongest colour at a spot half way up. World objects are set up first, Picture::Draw turns them
 * into a picture, Picture::Paint lays screens over it, and Picture::Read or ReadImage fetches the
 * result. The first suite shares one window among its tests, while the second opens and closes one
 * for each drawing, to compare OpenGL ES with the desktop.
 */
#include "engine/base/Background.h"
#include "engine/models/ModelView.h"
#include "engine/platform/GameWindow.h"
#include "engine/render/Camera.h"
#include "engine/render/CameraCrop.h"
#include "engine/render/Cutaway.h"
#include "engine/render/DirectionalLight.h"
#include "engine/render/DrawTexture.h"
#include "engine/render/Picture.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "tests/GameTest.h"
#include "tests/engine/render/CameraImage.h"

#include <epoxy/gl.h>
#include <glm/gtc/matrix_transform.hpp>
#include <latch>
#include <numeric>
#include <thread>

namespace
{
/// Small pictures of a few balls under the sky at noon.
class Pictures : public GameTest
{
protected:
    static void SetUpTestSuite() { ASSERT_TRUE(GameWindow::Open({.isHidden = true})); }
    static void TearDownTestSuite()
    {
        // Picture goes first, because GL objects can only be deleted while the window's context
        // still exists.
        Picture::Close();
        GameWindow::Close();
    }

    Pictures()
    {
        Picture::settings = {.samples = 0, .shadowSize = 256, .finestDetail = 2};
        camera = World::AddObject("camera")->AddComponent<Camera>();
    }
    ~Pictures() override
    {
        EXPECT_EQ(glGetError(), static_cast<unsigned>(GL_NO_ERROR));
        // The settings are shared by the tests, so a change such as that of shadowDistance must
        // not reach the next one.
        Picture::settings = {};
    }

    ModelView* AddBall(const std::string& paint, glm::vec3 position)
    {
        SceneObject* ball = World::AddObject(paint);
        ball->SetPosition(position);
        auto* view = ball->AddComponent<ModelView>();
        view->SetModel("puff");
        view->SetSlot("main", paint);
        return view;
    }

    /// "red", "green" or "blue", whichever is strongest at that share of the picture's width, half way up.
    static std::string ColorIn(const std::vector<std::uint8_t>& pixels, float share)
    {
        // Row 18 of 36 starts at pixel 18 * 64 = 1152; a share of 0.34 adds int(21.76) = 21, and
        // each pixel has three bytes. The pixels must come from a picture of this Size, and the
        // share must be below 1. If channels tie, max_element takes the first, so pure grey counts
        // as red.
        const std::uint8_t* pixel = &pixels[(Size.y / 2 * Size.x + static_cast<int>(Size.x * share)) * 3];
        constexpr const char* names[] = {"red", "green", "blue"};
        return names[std::max_element(pixel, pixel + 3) - pixel];
    }
    static std::string ColorAt(float share) { return ColorIn(Picture::Read(), share); }

    static constexpr glm::ivec2 Size{64, 36};
    Camera* camera = nullptr;
};

// Two cameras look at the same balls: the main one leaves out layer 5, the preview shows nothing
// else. Where one sees an active ball, the other sees its background.
TEST_F(Pictures, ShowWhatIsActiveAndOnTheCamerasLayers)
{
    AddBall("red", {-1, 0, 4});
    AddBall("leaf", {1, 0, 4})->object->layer = 5;
    ModelView* inactive = AddBall("red", {0, 0, 4});
    inactive->object->SetActive(false);
    Camera* preview = World::AddObject("preview")->AddComponent<Camera>();
    FromJson(*preview, R"({"layers": [5], "imageWidth": 64, "imageHeight": 36, "backdrop": "#0000FF"})");

    Picture::Draw(Size);
    EXPECT_EQ(ColorAt(0.34f), "red");
    EXPECT_EQ(ColorAt(0.5f), "blue");  // the sky
    EXPECT_EQ(ColorAt(0.66f), "blue");
    const auto photo = ReadImage(*preview);
    EXPECT_EQ(ColorIn(photo, 0.34f), "blue");
    EXPECT_EQ(ColorIn(photo, 0.66f), "green");

    inactive->object->SetActive(true);
    Picture::Draw(Size);
    EXPECT_EQ(ColorAt(0.5f), "red");
}

TEST_F(Pictures, OfACroppedCameraLoseNothingAtTheSidesOfANarrowScreen)
{
    constexpr glm::ivec2 narrow{48, 36};
    const SceneObject& ball = *AddBall("red", {-2.6f, 0, 4})->object;
    camera->object->AddComponent<CameraCrop>();
    Picture::Draw(narrow);
    const std::vector<std::uint8_t> pixels = Picture::Read();
    const auto redAt = [&](glm::ivec2 place) { return pixels[(place.y * narrow.x + place.x) * 3]; };
    // ToPicture has to take the crop into account: 6.8 of 48 columns is a share of about 0.142.
    // The conversion to whole pixels then cuts this to column 6.
    const glm::vec2 place = glm::vec2(camera->ToPicture(ball.GetPosition())) * glm::vec2(narrow);
    EXPECT_NEAR(place.x, 6.8f, 0.1f);
    EXPECT_GT(redAt(place), 100);
    for (const int row : {0, 3, 32, 35})
        EXPECT_EQ(redAt({24, row}), 0) << "no bar in row " << row;
    EXPECT_GT(redAt({24, 6}), 0);
}

TEST_F(Pictures, ImagesAreDrawnAsOftenAsTheirCameraSays)
{
    ModelView* ball = AddBall("red", {0, 0, 4});
    Camera* preview = World::AddObject("preview")->AddComponent<Camera>();
    // Ten images a second means a new one after 0.1 seconds: at 0.05 the red one still stands, at
    // 0.05 + 0.06 = 0.11 the green one has replaced it.
    FromJson(*preview, R"({"imageWidth": 64, "imageHeight": 36, "imagesPerSecond": 10})");
    const auto colorAfter = [&](float seconds)
    {
        Time::BeginFrame(seconds);
        Picture::Draw(Size);
        return ColorIn(ReadImage(*preview), 0.5f);
    };
    EXPECT_EQ(colorAfter(0), "red");
    ball->SetSlot("main", "leaf");
    EXPECT_EQ(colorAfter(0.05f), "red");
    EXPECT_EQ(colorAfter(0.06f), "green");
    ball->SetSlot("main", "red");
    preview->object->SetActive(false);
    // One frame passes without the preview. After that a new image is due at once, although no
    // time has gone by since the last.
    Picture::Draw(Size);
    preview->object->SetActive(true);
    EXPECT_EQ(colorAfter(0), "red");  // who comes back sees no old image
}

TEST_F(Pictures, NearBoardsCoverThoseBehind)
{
    ScreenPainter red(Picture::GetGlyphs(), {1, 1}, 1), green(Picture::GetGlyphs(), {1, 1}, 1);
    red.Box({0, 0, 1, 1}, 0, ColorOf(0xFF0000));
    green.Box({0, 0, 1, 1}, 0, ColorOf(0x00FF00));
    const auto placeAt = [](float z) { return glm::translate(glm::mat4(1), {-0.5f, -0.5f, z}); };
    Picture::ShowBoard(red, placeAt(2));
    Picture::ShowBoard(green, placeAt(3));
    Picture::Draw(Size);
    EXPECT_EQ(ColorAt(0.5f), "red");

    // Green was shown last and still lost, so depth decides and not order. Seen from z = 5 looking
    // back, green at 3 is 2 away and red at 2 is 3 away, so now green wins.
    camera->object->SetPosition({0, 0, 5});
    camera->object->SetAngles({0, 180, 0});
    Picture::ShowBoard(red, placeAt(2));
    Picture::ShowBoard(green, placeAt(3));
    Picture::Draw(Size);
    EXPECT_EQ(ColorAt(0.5f), "green");
}

TEST_F(Pictures, ShowFacesOnScreens)
{
    Picture::Draw(Size);
    ScreenPainter screen(Picture::GetGlyphs(), Size, Size.y);
    screen.Box({0, 0, 64, 36}, 0, ColorOf(0x00FF00));
    // The portrait covers 14 to 50 of the 64 units across. A share of 0.24 is column 15, still
    // inside it, so green there means that the portrait is transparent around the face.
    screen.Image(Picture::GetPortrait("sari"), {14, 0, 36, 36}, 0);
    Picture::Paint(screen);
    EXPECT_EQ(ColorAt(0.5f), "red") << "her skin";
    EXPECT_EQ(ColorAt(0.24f), "green") << "what is behind her";
    EXPECT_EQ(Picture::GetPortrait("🐶"), 0);
}

TEST_F(Pictures, ShowModelsOnScreens)
{
    Picture::Draw(Size);
    ScreenPainter screen(Picture::GetGlyphs(), Size, Size.y);
    screen.Box({0, 0, 64, 36}, 0, ColorOf(0x00FF00));
    screen.Image(Picture::GetPortrait("poster-volcano"), {14, 0, 36, 36}, 0);
    Picture::Paint(screen);
    EXPECT_NE(ColorAt(0.5f), "green") << "it fills the height";
    EXPECT_EQ(ColorAt(0.24f), "green") << "what is beside it";
}

TEST_F(Pictures, FollowWhatChanges)
{
    ModelView* ball = AddBall("red", {0, 0, 4});
    Picture::Draw(Size);
    EXPECT_EQ(ColorAt(0.5f), "red");

    // The changes add up, so their order matters: "back again" is red because the tint still
    // covers the green paint, and the camera finds the ball at x = 2, z = 4 by turning atan(2 /
    // 4), about 26 degrees.
    const struct
    {
        const char* what;
        std::function<void()> change;
        const char* color;
    } cases[] = {{"paint", [&] { ball->SetSlot("main", "leaf"); }, "green"},
                 {"tint",
                  [&] {
                      ball->SetTint({1, 0, 0, 0.9f});
                  },
                  "red"},
                 {"opacity", [&] { ball->SetOpacity(0.1f); }, "blue"},
                 {"back again", [&] { ball->SetOpacity(1); }, "red"},
                 {"no paint", [&] { ball->SetSlot("main", "none"); }, "blue"},
                 {"as authored", [&] { ball->SetSlot("main", "red"); }, "red"},
                 {"place",
                  [&] {
                      ball->object->SetPosition({2, 0, 4});
                  },
                  "blue"},
                 {"camera",
                  [&] {
                      camera->object->SetAngles({0, 26, 0});
                  },
                  "red"}};
    for (const auto& [what, change, color] : cases)
    {
        SCOPED_TRACE(what);
        change();
        Picture::Draw(Size);
        EXPECT_EQ(ColorAt(0.5f), color);
    }
}

TEST_F(Pictures, TheBreezeMovesWhatIsLightButNotInRooms)
{
    SceneObject* grass = World::AddObject("grass");
    grass->AddComponent<ModelView>()->SetModel("tuft");
    // The whole picture is compared, so anything else that changed within the second, the sky
    // included, would count as movement too.
    const auto moves = [&]
    {
        Picture::Draw(Size);
        const std::vector<std::uint8_t> before = Picture::Read();
        Play(1);
        Picture::Draw(Size);
        return Picture::Read() != before;
    };
    grass->SetPosition({0, -0.2f, 0.6f});
    EXPECT_TRUE(moves());

    auto* roof = World::AddObject("roof")->AddComponent<Cutaway>();
    roof->object->SetPosition({0, 3, 0});
    roof->size = {4, 1, 4};
    grass->SetPosition({0, -0.2f, 0.5f});
    EXPECT_FALSE(moves());
}

TEST_F(Pictures, OfARunningGameWaitForNothingButANewScene)
{
    Picture::isLive = true;
    // In a live game the first drawing after a scene has loaded waits for its models; raising the
    // event by hand brings that about without loading one.
    World::sceneLoaded.Raise("Street");
    AddBall("red", {0, 0, 4});
    Picture::Draw(Size);
    EXPECT_EQ(ColorAt(0.5f), "red");

    const auto isDrawn = std::make_shared<std::latch>(1);  // until then nobody has time to make the next model
    // One job more than there are processor threads keeps the workers busy. The jobs share
    // ownership of the latch, as some may still use it when the test ends. A Draw that waited for
    // the stand would hang, since only this thread counts down.
    for (unsigned worker = 0; worker <= std::thread::hardware_concurrency(); ++worker)
        Background::Add([isDrawn] { isDrawn->wait(); });
    ModelView* stand = AddBall("leaf", {0, 0, 3});
    stand->SetModel("fritter-stand");
    Picture::Draw(Size);
    const std::size_t without = Picture::GetCosts().triangles;
    // This must come before GetProp, which waits for a model that the blocked workers cannot make.
    isDrawn->count_down();
    stand->GetProp();  // waits for it
    Picture::Draw(Size);
    EXPECT_GT(Picture::GetCosts().triangles, without);
    Picture::isLive = false;
}

TEST_F(Pictures, WhatIsInTheHandFloatsOnlyBeforeItsHolder)
{
    ModelView* held = AddBall("red", {0, 0, 4});
    held->object->layer = 6;
    AddBall("leaf", {0, 0, 2});  // nearer, but not in the hand
    Picture::Draw(Size);
    EXPECT_EQ(ColorAt(0.5f), "green");
    // Layer 6 alone did not bring the ball at 4 in front of the one at 2; it also has to hang on
    // the camera.
    held->object->SetParent(camera->object);
    Picture::Draw(Size);
    EXPECT_EQ(ColorAt(0.5f), "red");
}

TEST_F(Pictures, ALightShinesOnWhatItsLayerShows)
{
    AddBall("white", {0, 0, 3});
    const auto brightness = []
    {
        Picture::Draw(Size);
        const auto pixels = Picture::Read();
        return std::accumulate(pixels.begin(), pixels.end(), 0);
    };
    const int usual = brightness();
    auto* light = World::AddObject("lamp of a preview")->AddComponent<DirectionalLight>();
    // At an intensity of 0 a darker picture shows that the lamp takes the place of the usual
    // light. On layer 5, which the camera does not show, it must leave the sum of all bytes as it
    // was.
    light->intensity = 0;
    light->object->layer = 5;
    EXPECT_EQ(brightness(), usual);
    light->object->layer = 0;
    EXPECT_LT(brightness(), usual);
}

TEST_F(Pictures, EqualThingsAreDrawnTogetherAndUnseenOnesNotAtAll)
{
    // Without shadows a ball in view is counted once, which makes the sums below exact.
    Picture::settings.shadowDistance = 0;
    AddBall("red", {0, 0, 4});
    Picture::Draw(Size);
    const FrameCosts one = Picture::GetCosts();
    // These lie from z = -4 to -103, behind the camera, and must add no triangles.
    for (int i = 0; i < 100; ++i)
        AddBall(i % 2 ? "red" : "sky", {0, 0, -4 - i});
    Picture::Draw(Size);
    EXPECT_EQ(Picture::GetCosts().triangles, one.triangles);
    AddBall("sky", {0.5f, 0, 4});
    Picture::Draw(Size);
    EXPECT_EQ(Picture::GetCosts().triangles, one.triangles * 2);
    EXPECT_EQ(Picture::GetCosts().drawCalls, one.drawCalls);
}

/// What a phone draws, and what the desktop makes of the same.
class PicturesOnPhone : public GameTest
{
protected:
    static constexpr glm::ivec2 Size{128, 72};

    PicturesOnPhone() { World::AddObject("camera")->AddComponent<Camera>(); }

    static void AddThing(const std::string& model, glm::vec3 position, glm::vec3 angles, glm::vec3 scale)
    {
        SceneObject* const thing = World::AddObject(model);
        thing->SetPosition(position);
        thing->SetAngles(angles);
        thing->SetLocalScale(scale);
        thing->AddComponent<ModelView>()->SetModel(model);
    }

    static std::vector<std::uint8_t> Draw(bool isPhone, FrameCosts& costs)
    {
        // The order is fixed: the window gives Picture its context, pixels, costs and errors are
        // read while it is open, and Picture closes before it. The World outlives this, so the
        // next call draws the same things in a new context.
        EXPECT_TRUE(GameWindow::Open({.isHidden = true, .usesOpenGLES = isPhone}));
        Picture::settings = {.samples = 0, .shadowSize = 256, .finestDetail = 2};
        Picture::Draw(Size);
        std::vector<std::uint8_t> pixels = Picture::Read();
        costs = Picture::GetCosts();
        EXPECT_EQ(glGetError(), static_cast<unsigned>(GL_NO_ERROR));
        Picture::settings = {};
        Picture::Close();
        GameWindow::Close();
        return pixels;
    }
};

TEST_F(PicturesOnPhone, LookAsOnTheDesktopAndNeedFewDrawCalls)
{
    AddThing("fritter-stand", {0, -1, 4}, {0, 200, 0}, {1, 1, 1});
    FrameCosts phone, desktop;
    Draw(true, phone);
    const int callsForTheStand = phone.drawCalls;

    AddThing("puff", {-1, 0.2f, 3}, {0, 0, 40}, {1, 2, 0.5f});
    AddThing("bowl", {1, 0.2f, 3}, {70, 30, 0}, {4, 4, 4});
    AddThing("cord", {0, 0.6f, 3}, {0, 0, 60}, {0.2f, 1, 0.2f});
    const std::vector<std::uint8_t> onPhone = Draw(true, phone), onDesktop = Draw(false, desktop);
    EXPECT_EQ(phone.triangles, desktop.triangles);
    EXPECT_LE(phone.drawCalls, callsForTheStand + 2);  // one for all their shadows
    int others = 0;
    // Counts colour bytes, not pixels: of 128 * 72 * 3 = 27648, fewer than 20 may differ by more
    // than 8.
    for (std::size_t i = 0; i < onPhone.size(); ++i)
        others += std::abs(onPhone[i] - onDesktop[i]) > 8;
    EXPECT_LT(others, 20);
}
}  // namespace
