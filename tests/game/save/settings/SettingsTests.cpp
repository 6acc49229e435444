/*
 * Plays the settings screen and checks that a choice reaches the save, the shared picture settings
 * and the components of the scene. A test begins in a scene with a player or with the settings
 * screen alone, then changes settings through the script or with the player's keys, clicks and
 * sliders. Picture::settings is static and stays from one scene to the next, while the save is
 * what must carry values over StartAgain. Tests about stored settings write the file before the
 * start, so that the game finds it when it loads.
 */
#include "engine/data/Describe.h"
#include "engine/platform/GameWindow.h"
#include "engine/platform/Preferences.h"
#include "engine/render/Camera.h"
#include "engine/render/Picture.h"
#include "game/interaction/PlayerScript.h"
#include "game/player/view/SmoothLook.h"
#include "game/save/OfflineDataManager.h"
#include "game/save/settings/GraphicsOptions.h"
#include "game/save/settings/SettingsScript.h"
#include "game/ui/screens/GameUIScreensManager.h"
#include "tests/PlayerHands.h"

#include <fstream>

namespace
{
class Settings : public PlayedGame
{
protected:
    Settings() : PlayedGame(/*isNew*/ true) {}
    // The picture settings are static and outlive the game of one test, so without this the next
    // test would begin with them.
    ~Settings() override { Picture::settings = {}; }

    static OfflineDataManager& GetSave() { return *OfflineDataManager::Instance(); }
    static SettingsScript& GetScreen() { return *SettingsScript::Instance(); }

    void Start(const std::string& scene)
    {
        LoadScene(scene);
        Play(0.1f);
    }
    void StartWithoutPlayer()  // as in the menu
    {
        World::Instantiate(*World::GetTemplate("SettingsScreen"));
        Play(0.1f);
    }

    // Goes through the screens manager of a loaded scene, so Start comes first. The 0.3 seconds
    // let the screen open before the click looks for its button.
    void OpenGraphics()
    {
        GameUIScreensManager::Instance()->OpenSettingsScreen();
        Play(0.3f);
        player.ClickOn("Graphics");
    }

    /// In the list that has the focus.
    void ChooseNext()
    {
        // Return opens the list, Down goes one entry further and the second Return takes it.
        for (const char* key : {"Return", "Down", "Return"})
            player.Press(key);
    }

    static const PictureSettings& GetPreset(const std::string& name)
    {
        return *LoadAsset<PictureSettings>("data/look/quality/" + name + ".json");
    }
};

TEST_F(Settings, ComeInPresets)
{
    struct Case
    {
        GraphicQuality quality;
        const char* name;
        int detail, light, effects, viewDistance;
    };
    // A smaller number is better for detail and view distance: high has 0 for both. A new save
    // here begins with high, so high comes last, where it must be brought back from low and not
    // just found in place.
    constexpr Case cases[] = {
        {MediumQuality, "medium", 1, 1, 0, 1}, {LowQuality, "low", 1, 1, 0, 2}, {HighQuality, "high", 0, 1, 1, 0}};
    StartWithoutPlayer();
    for (const auto& [quality, name, detail, light, effects, viewDistance] : cases)
    {
        SCOPED_TRACE(name);
        GetScreen().SetGraphicQuality(quality);
        EXPECT_EQ(GetSave().textureQuality, detail);
        EXPECT_EQ(GetSave().lighting, light);
        EXPECT_EQ(GetSave().postProcess, effects);
        EXPECT_EQ(GetSave().viewDistance, viewDistance);
        EXPECT_EQ(Picture::settings, GetPreset(name));
    }
}

TEST_F(Settings, AreCustomOnceOneIsChangedByHand)
{
    Start("School");
    // The whole save is compared as text, so opening the screen may not alter any described field,
    // not even the preset.
    const std::string before = ToJson<PlayerData_Storage>(GetSave());
    OpenGraphics();
    EXPECT_EQ(ToJson<PlayerData_Storage>(GetSave()), before);

    // Two steps down lead to the list of texture detail. High has 0 there, so the next entry is 1,
    // half detail.
    player.Press("Down");
    player.Press("Down");
    ChooseNext();
    EXPECT_TRUE(player.Sees("Half detail"));
    EXPECT_TRUE(player.Sees("Custom"));
    EXPECT_EQ(GetSave().graphicQuality, CustomQuality);
    // Becoming custom changes the name of the quality but keeps the other values of the preset it
    // came from.
    PictureSettings expected = GetPreset("high");
    expected.finestDetail = 1;
    EXPECT_EQ(Picture::settings, expected);
}

TEST_F(Settings, LastUntilTheNextSceneAndTheNextRun)
{
    Start("School");
    GameUIScreensManager::Instance()->OpenSettingsScreen();
    Play(0.3f);
    player.Slide("Looking speed", 1);
    player.Press("Escape");
    EXPECT_EQ(World::Find<SmoothLook>()->sensitivityMouse, 1);

    // The component that held the value is gone here, so the next scene can only get it from the
    // save.
    LoadScene("MainMenu");  // where there is no player
    PlayFrame();
    Start("Street");
    EXPECT_EQ(World::Find<SmoothLook>()->sensitivityMouse, 1);

    StartAgain();
    Start("Street");
    EXPECT_EQ(World::Find<SmoothLook>()->sensitivityMouse, 1);
}

TEST_F(Settings, OfTheViewDistanceComeBackAfterAnException)
{
    Start("School");
    PlayerScript& self = *PlayerScript::Instance();
    // Read before the first override, as it is the distance that must come back.
    const float usual = self.playerCamera->farClip;
    // The order matters: 300 replaces the usual distance, then -1 withdraws the override.
    for (const auto& [distance, seen] : {std::pair{300.0f, 300.0f}, {-1.0f, usual}})
    {
        self.OverrideCameraViewDistance(distance);
        EXPECT_EQ(self.playerCamera->farClip, seen);
    }
}

TEST_F(Settings, AreSavedInTheMenuToo)
{
    StartWithoutPlayer();
    GetScreen().OpenMenu();
    Play(0.3f);
    player.Slide("Music", 0);
    player.Press("Escape");
    StartAgain();
    StartWithoutPlayer();
    // The volume is 0.75 when nothing is stored, so 0 shows that the slider's value was saved.
    EXPECT_EQ(GetSave().bgmVol, 0);
}

TEST_F(Settings, ThatCannotBeAreMended)
{
    // Without this number the file is taken for that of another device, and its graphics would not
    // be read at all.
    Preferences::SetNumber("SettingData", 1);
    std::ofstream(userFolder.path + "/BrellineMobile3.json")
        << R"({"graphicQuality": 9, "textureQuality": -4, "antiAliasing": 77, "shadow": 5, "viewDistance": 3,
               "renderscale": 40, "resolution": 7})";
    Start("School");
    OpenGraphics();
    // Values out of range end as usable ones: quality 9 becomes custom, scale 40 becomes 1 and 77
    // samples become 8. The looking speed is absent from the file and must still not be 0.
    EXPECT_TRUE(player.Sees("Custom"));
    EXPECT_EQ(Picture::settings.scale, 1);
    EXPECT_EQ(Picture::settings.samples, 8);
    EXPECT_EQ(Picture::settings.shadowDistance, 0);
    EXPECT_GT(World::Find<SmoothLook>()->sensitivityMouse, 0);
}

TEST_F(Settings, FollowAPresetThatIsBetterThanWhenTheyWereSaved)
{
    Preferences::SetNumber("SettingData", 1);
    // Quality 2 is low. The preset wins over the fields saved beside it, so the stored lighting of
    // 0 becomes the 1 that low has now.
    std::ofstream(userFolder.path + "/BrellineMobile3.json")
        << R"({"graphicQuality": 2, "lighting": 0, "antiAliasing": 0})";
    StartWithoutPlayer();
    EXPECT_EQ(Picture::settings, GetPreset("low"));
    EXPECT_EQ(GetSave().lighting, 1);
}

TEST_F(Settings, OfAnotherDeviceDoNotCountOnThisOne)
{
    // SettingData is not set here, so quality and volume fall back to their defaults, while the
    // language of the file is kept.
    std::ofstream(userFolder.path + "/BrellineMobile3.json")
        << R"({"graphicQuality": 2, "lighting": 0, "bgmVol": 0, "languageUsed": 1})";
    StartWithoutPlayer();
    EXPECT_EQ(Picture::settings, GetPreset("high"));
    EXPECT_EQ(GetSave().bgmVol, 0.75f);
    EXPECT_EQ(GetSave().languageUsed, Language::Indonesia);
}

TEST_F(Settings, GoBackToThoseOfThePlatformWithAReset)
{
    StartWithoutPlayer();
    for (const bool isPhone : {true, false})
    {
        Platform::isPhone = isPhone;
        // Medium is the preset of neither platform, so the reset has to change the picture in both
        // rounds.
        GetScreen().SetGraphicQuality(MediumQuality);
        GetSave().ResetAllData(/*save*/ true);
        PlayFrame();
        EXPECT_EQ(Picture::settings, GetPreset(isPhone ? "phone-low" : "high"));
    }
}

TEST_F(Settings, OfTheCrowdAreExplainedOnceWhereThereIsOne)
{
    const std::string notice = "The crowd got the message! It changes at the next place you go to.";
    StartWithoutPlayer();
    GetScreen().SetNpcComplexity(0);
    PlayFrame();
    EXPECT_FALSE(player.Sees(notice));

    Start("School");
    for (int opening : {1, 2})
    {
        SCOPED_TRACE(opening);
        GetScreen().OpenMenu();
        GetScreen().SetNpcComplexity(1);
        Play(0.3f);
        EXPECT_TRUE(player.Sees(notice));
        player.Press("Escape");
        Play(0.3f);
        // Another change before the next opening must stay without a notice. It also makes the 1
        // of the second round a real change again.
        GetScreen().SetNpcComplexity(0);
        Play(0.3f);
        EXPECT_FALSE(player.Sees(notice));
    }
}

TEST_F(Settings, FollowTheWindow)
{
    ASSERT_TRUE(GameWindow::Open({.isHidden = true}));
    StartWithoutPlayer();
    EXPECT_TRUE(GameWindow::IsFullScreen());
    GameWindow::SetFullScreen(false);
    GameWindow::SetSizeOnDesktop({800, 450});
    GameWindow::TakeEvents();
    EXPECT_FALSE(GetSave().fullScreen);
    GetSave().SaveAllData();
    GameWindow::Close();

    // The second window is opened anew, so its 800 by 450 must come from what the first run saved.
    StartAgain();
    ASSERT_TRUE(GameWindow::Open({.isHidden = true}));
    StartWithoutPlayer();
    EXPECT_EQ(GameWindow::GetSizeOnDesktop(), glm::ivec2(800, 450));
    GameWindow::Close();
}
}  // namespace
