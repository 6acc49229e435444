/*
 * Spends a day off in the Village scene: she sows, helps a neighbour, paints and decorates a wall,
 * takes a photo, sleeps and harvests. Each helper plays one of these steps with hands and feet,
 * and the test checks nearly all results only after a restart, so they must come from the save.
 * The steps depend on one another: the board must hang before a poster can be pinned to it, the
 * poster comes from the neighbour, and the harvest needs the sown plot.
 */
#include "engine/models/ModelView.h"
#include "engine/platform/GameWindow.h"
#include "engine/platform/PicturesFolder.h"
#include "engine/render/Picture.h"
#include "engine/ui/Screens.h"
#include "game/activities/board/MadingInteractionScript.h"
#include "game/core/items/DataManager.h"
#include "game/inventory/InventoryManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/ui/popups/OneTimePopUpManagers.h"
#include "tests/PlayerHands.h"

#include <algorithm>
#include <chrono>
#include <filesystem>
#include <thread>

using glm::vec3;

namespace
{
/// The canteen is closed, and she is at home with what she bought in town. She has money for a bag of seeds.
class DayOff : public PlayedGame
{
protected:
    DayOff()
    {
        // Sends her photos into the test's own folder. The function holds this fixture, so the
        // destructor has to put the usual one back.
        PicturesFolder::get = [this] { return userFolder.path + "/Pictures"; };
        OfflineDataManager::Instance()->money = 20;
        OneTimePopUpManagers::NoteAsShown(OneTimePopUpType::AfterSchool);
        ComeHome();
        for (const char* thing : {"item-paint-sky", "item-poster-board", "item-painting-mountains"})
            InventoryManager::Instance()->globalBag.AddItem(*DataManager::GetBuildItemData(thing));
    }
    ~DayOff() override { PicturesFolder::get = PicturesFolder::Find; }

    void ComeHome()
    {
        LoadScene("Village");
        Play(1);
    }

    void TakeAHelloAlongTheBench()
    {
        TalkTo("kakek-kiri");
        UseThing("Other end", 1.5f, 1, "Say hello");
        HearOut();
        TalkTo("kakek-kiri");
    }
    void SowChillies()
    {
        UseThing("Garden/Stall/Chilli seeds", 1, 0.1f, "Chilli Seeds");
        TakeFromBag("item-seed");
        UsePlot("Plant");
    }
    // Needs a plant in the list, so SowChillies has to come first.
    void Harvest()
    {
        OfflineDataManager::Instance()->landPlantList.front().currentDuration = 0.1f;  // ten minutes are long
        UsePlot("Harvest");
    }
    void UsePlot(const std::string& prompt)
    {
        // Stands about 1.7 from the middle of the plot, beside it and not on it.
        GoTo(plot + vec3(1.3f, 0, 1.1f));
        Use(plot + vec3(0, 0.3f, 0), prompt);
        Play(0.5f);
    }
    void PaintTheWall()
    {
        TakeFromBag("item-paint-sky");
        GoTo(room);
        Use(wall, "Paint the wall");
        Play(0.5f);
    }
    // Does not walk, so she must already be in the room, where PaintTheWall leaves her. An empty
    // hand afterwards shows that the thing was placed.
    void Hang(const std::string& item, vec3 place)
    {
        TakeFromBag(item);
        LookAt(place);
        player.Press("Mouse/Right");
        Play(0.5f);
        EXPECT_FALSE(HoldsSomething()) << item;
    }
    // The place is chosen first, then the poster, and only then is it pinned up.
    void PinUpWhatTheOldManGaveHer()
    {
        Use(wall, "Choose posters");
        Play(0.5f);
        for (const char* piece : {"Place 1", "poster-branch", "Pin it up"})
        {
            player.ClickOn(piece);
            Play(0.3f);
        }
        player.Press("Escape");
        Play(0.5f);
    }
    void TakeAPhoto()
    {
        // A photo needs a real window to draw in, which can stay hidden.
        ASSERT_TRUE(GameWindow::Open({.size = Screens::GetPixels(), .isHidden = true}));
        player.Press("P");
        Play(0.3f);
        player.Press("Mouse/Left");
        // Gives the writing up to 1000 times 5 ms, at least 5 s of real time, with a frame after
        // each so that the message can appear.
        for (int tries = 0; tries < 1000 && !player.Sees("Photo saved"); ++tries)
        {
            std::this_thread::sleep_for(std::chrono::milliseconds(5));  // it is written beside the game
            PlayFrame();
        }
        player.Press("Escape");
        Play(0.5f);
        // The picture is closed while its window still exists.
        Picture::Close();
        GameWindow::Close();
    }
    void SleepUntilTomorrow()
    {
        GoTo(besideBed);
        // The first sleep takes her into the night and the second into the next morning.
        for (const char* const sky : {"Moon", "Sun"})
        {
            Use(bed, "Go to sleep");
            Play(3);
            EXPECT_TRUE(player.Sees(sky));
        }
    }

    // Looks through all models in the scene, wherever they stand.
    static bool Shows(const std::string& model)
    {
        const auto isIt = [&](const ModelView* view) { return view->GetModel() == model; };
        return std::ranges::any_of(World::FindAll<ModelView>(), isIt);
    }

    static constexpr vec3 plot{-10.6f, 0, 2.6f}, room{-12.5f, 0.16f, -4.6f}, wall{-12.1f, 1.4f, -2.4f};
    static constexpr vec3 belowTheShelf{-12.5f, 1.2f, -7.5f}, besideBed{-14, 0.16f, -4.9f}, bed{-15, 0.6f, -3.8f};
};

TEST_F(DayOff, MakesAHomeOfTheHouse)
{
    SowChillies();
    TakeAHelloAlongTheBench();
    PaintTheWall();
    Hang("item-poster-board", wall);
    PinUpWhatTheOldManGaveHer();
    Hang("item-painting-mountains", belowTheShelf);
    TakeAPhoto();
    SleepUntilTomorrow();
    Harvest();

    QuitAndStartAgain();
    ComeHome();
    const OfflineDataManager& save = *OfflineDataManager::Instance();
    EXPECT_EQ(save.miniQuestCompleted, 1);
    EXPECT_EQ(save.money, 15);
    EXPECT_TRUE(save.landPlantList.empty());
    // The harvest may be of either kind.
    EXPECT_TRUE(HasOnHer("item-chilli") || HasOnHer("item-golden-chilli"));
    // The first of six places has the poster, and the other five are empty.
    EXPECT_EQ(World::Find<MadingInteractionScript>()->GetItemProperties(), "poster-branch|||||");
    EXPECT_TRUE(Shows("painting-mountains"));
    ASSERT_EQ(save.paintableSurfaceDataList.size(), 1);
    EXPECT_EQ(save.paintableSurfaceDataList.front().surfaceID, "surface-house-back");
    // A folder that does not exist fails here too, since is_empty then throws.
    EXPECT_FALSE(std::filesystem::is_empty(userFolder.path + "/Pictures/Fennowick"));
}
}  // namespace
