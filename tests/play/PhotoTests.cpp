/*
 * Takes photos with keys, gamepad and fingers and looks for the files in a pictures folder inside
 * the test's own user folder. A photo is written beside the game, so the tests wait for a notice,
 * or for the next scene, before they count files. The fixture changes the folder, the pixel size
 * and the window for the whole process and puts them back at its end.
 */
#include "engine/platform/GameWindow.h"
#include "engine/platform/PicturesFolder.h"
#include "engine/render/Camera.h"
#include "engine/render/Picture.h"
#include "engine/ui/Screens.h"
#include "game/core/Deed.h"
#include "game/core/GameInputManager.h"
#include "game/interaction/PlayerScript.h"
#include "tests/PlayerHands.h"

#include <filesystem>
#include <fstream>
#include <thread>

namespace files = std::filesystem;

namespace
{
/// She takes photos of the school.
class Photos : public PlayedGame
{
protected:
    // The size has to be set before the window opens, because the window takes it from there; the
    // photos then have the same 640 × 360 pixels. A comparison adds 1 to photos for a Photograph
    // deed and 0 for another one.
    Photos()
    {
        PicturesFolder::get = [this] { return userFolder.path + "/Pictures"; };
        Screens::SetPixels({640, 360});
        EXPECT_TRUE(GameWindow::Open({.size = Screens::GetPixels(), .isHidden = true}));
        Deeds::done.Add(&listener, [this](Deed deed, const std::string&) { photos += deed == Deed::Photograph; });
    }
    // The run ends while there is still a window; the base class's destructor comes after this
    // body, which would be too late. The folder and the size are global, so the next test would
    // inherit them.
    ~Photos() override
    {
        Loop::EndRun();
        Picture::Close();
        GameWindow::Close();
        PicturesFolder::get = PicturesFolder::Find;
        Screens::SetPixels({1920, 1080});
    }

    void ComeToSchool()
    {
        LoadScene("School");
        Play(0.5f);
        StandAt({-1, 0, -8}, {0, 1.4f, 0});
    }

    // Gives up after 1000 rounds of at least 5 ms, which is 5 seconds or more of real time. Each
    // round also plays a frame, so that the notice can appear.
    void WaitFor(const std::string& notice)
    {
        for (int tries = 0; tries < 1000 && !player.Sees(notice); ++tries)
        {
            std::this_thread::sleep_for(std::chrono::milliseconds(5));  // it is written beside the game
            PlayFrame();
        }
        EXPECT_TRUE(player.Sees(notice)) << notice;
    }

    // Throws if the folder does not exist, so a photo has to be written first. The order of the
    // files is not defined.
    std::vector<files::path> FindPictures() const
    {
        std::vector<files::path> found;
        for (const auto& entry : files::directory_iterator(userFolder.path + "/Pictures/Fennowick"))
            found.push_back(entry.path());
        return found;
    }

    Entity listener;
    int photos = 0;
};

TEST_F(Photos, AreTakenWithKeysFromWhereTheCameraHasFlown)
{
    ComeToSchool();
    const glm::vec3 eyes = Camera::GetActive()->object->GetPosition();
    player.Press("P");
    Play(0.3f);
    EXPECT_EQ(Time::scale, 0);
    player.Hold("W");
    Play(1);
    player.LetGo("W");
    player.Press("Left Ctrl");
    Play(1);
    // The world stands still, but the camera flies on: 3.5 over the ground in the second with W,
    // then 0.7 down.
    const glm::vec3 way = Camera::GetActive()->object->GetPosition() - eyes;
    EXPECT_NEAR(glm::length(glm::vec2(way.x, way.z)), 3.5f, 0.2f);
    EXPECT_NEAR(way.y, -0.7f, 0.1f);

    // One photo by mouse, one by key. The second must not overwrite the first, so there are as
    // many files as deeds: 1, then 2.
    for (int count = 1; count <= 2; ++count)
    {
        player.Press(count == 1 ? "Mouse/Left" : "Return");
        WaitFor("In your pictures: Pictures/Fennowick");
        Play(5);
        EXPECT_EQ(photos, count);
        EXPECT_EQ(FindPictures().size(), count);
    }
    // A PNG begins with eight bytes of signature, then the length and name of its first chunk,
    // four bytes each. So the width is at 16 and the height at 20, high byte first: 2 × 256 + 128
    // = 640 and 256 + 104 = 360. The 8 is needed because the text contains zeros, where it would
    // otherwise end.
    std::ifstream file(FindPictures().front(), std::ios::binary);
    std::string head(24, ' ');
    file.read(head.data(), 24);
    EXPECT_EQ(head.substr(1, 3), "PNG");
    EXPECT_EQ(head.substr(16), std::string("\0\0\x02\x80\0\0\x01\x68", 8)) << "640 × 360, as the window";

    player.Press("Gamepad/B");  // up again: there it ducks
    Play(1);
    EXPECT_NEAR(Camera::GetActive()->object->GetPosition().y, eyes.y, 0.1f);
    player.Press("Gamepad/Menu");
    Play(0.5f);
    EXPECT_TRUE(GameInputManager::IsPlaying());
    EXPECT_EQ(Camera::GetActive(), PlayerScript::Instance()->playerCamera.Get());
}

TEST_F(Photos, AreTakenWithFingersAndWhoeverLeavesAtOnceHasThemToo)
{
    Platform::isPhone = true;
    ComeToSchool();
    player.TapOn("Photo");
    Play(0.3f);
    player.TapOn("Take");
    // No frame is played between taking and leaving, so the photo has to outlive the screen it was
    // taken on.
    player.Press("Escape");
    Play(1);
    EXPECT_TRUE(GameInputManager::IsPlaying());
    WaitFor("Photo saved");
    player.TapOn("Photo");
    Play(0.3f);
    player.TapOn("Take");
    Play(1);
    player.TapOn("Close");
    Play(0.5f);
    EXPECT_TRUE(GameInputManager::IsPlaying());
    // No notice is awaited here: loading a scene has to finish the writing first, or the second
    // file would be missing from the count.
    LoadScene("Street");  // what is still being written will be there
    EXPECT_EQ(FindPictures().size(), 2);
}

TEST_F(Photos, SayWhenTheyCannotBeSaved)
{
    // A file has the name of the folder, so no folder can be made there and saving fails. Such a
    // photo must not count as a deed.
    std::ofstream(userFolder.path + "/Pictures") << "no folder";
    ComeToSchool();
    player.Press("P");
    Play(0.3f);
    player.Press("Mouse/Left");
    WaitFor("The photo was not saved");
    EXPECT_EQ(photos, 0);
    WaitFor("Take");  // the shutter opens again
}
}  // namespace
