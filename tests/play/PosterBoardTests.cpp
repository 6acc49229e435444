/*
 * Hangs posters on the board of the canteen with mouse, keys, gamepad and fingers, and finds new
 * ones in other scenes. What hangs is read from the board's item properties, one string with a
 * slot for each of six places, while MadingManager knows which posters are unlocked and which are
 * in use. Both have to agree, also after the board has been picked up and destroyed. The same
 * fixture serves desktop and phone, with the game as its template parameter.
 */
#include "game/activities/board/MadingInteractionScript.h"
#include "game/activities/board/MadingManager.h"
#include "game/interaction/PickupPlaceScript.h"
#include "game/interaction/PlayerScript.h"
#include "game/inventory/InventoryManager.h"
#include "game/quests/QuestManager.h"
#include "tests/game/player/PhoneGame.h"

using glm::vec3;

namespace
{
/// She has three posters and stands before the board of her canteen.
template <class Game> class BoardBefore : public Game
{
protected:
    // The base class depends on the template parameter, so its members are found through this->
    // alone.
    BoardBefore()
    {
        this->LoadScene("Canteen");
        this->Play(0.5f);
        World::FindObject("People")->SetActive(false);
        for (const char* poster : {"poster-zebra", "poster-sea", "poster-thumb"})
            MadingManager::Instance()->UnlockMading(poster);
        const SceneObject& board = *GetBoard().object;
        // Stands 2 before the board. The factor takes the height away, so that her feet are on the
        // ground: (3, 1.4, 5) becomes (3, 0, 5).
        this->StandAt(board.ToWorld({0, 0, 2}) * vec3(1, 0, 1), board.GetPosition());
    }

    static MadingInteractionScript& GetBoard() { return *World::Find<MadingInteractionScript>(); }
    // Places are divided by bars and empty ones stay empty: "poster-zebra||||poster-sea|" has
    // posters in the places 1 and 5, and "|||||" has none.
    static std::string GetPosters() { return GetBoard().GetItemProperties(); }

    void Click(const std::string& piece)
    {
        this->player.ClickOn(piece);
        this->Play(0.3f);
    }
    void Press(const std::string& control)
    {
        this->player.Press(control);
        this->Play(0.5f);
    }
    // Place first, then poster, then the button. The test with fingers picks the poster before the
    // place, so both orders have to work.
    void Hang(const std::string& poster, const std::string& place)
    {
        Click(place);
        Click(poster);
        Click("Pin it up");
    }
};
using PosterBoard = BoardBefore<PlayedGame>;
using PosterBoardOnPhone = BoardBefore<PhoneGame>;
using PosterBoardFinds = PlayedGame;

TEST_F(PosterBoard, ShowsWhatSheHangsThereHoweverSheLeaves)
{
    Press("E");
    Hang("poster-zebra", "Place 1");
    Hang("poster-sea", "Place 5");
    EXPECT_EQ(GetPosters(), "poster-zebra||||poster-sea|");

    // Hanging a poster in a taken place replaces the old one without taking it down first.
    Hang("poster-thumb", "Place 1");  // in place of the other one
    Click("Place 5");
    Click("Take it down");
    EXPECT_EQ(GetPosters(), "poster-thumb|||||");

    // A poster hangs in one place at a time: the choice brings a notice, and the button then
    // changes nothing.
    Click("Place 2");
    Click("poster-thumb");  // hangs already
    EXPECT_TRUE(player.Sees("It hangs on a board already. Take it down there first."));
    Click("Pin it up");
    EXPECT_EQ(GetPosters(), "poster-thumb|||||");
    Press("Escape");
    EXPECT_FALSE(player.Sees("Place 1"));
    EXPECT_TRUE(player.Sees("Choose posters"));
}

TEST_F(PosterBoard, TellsWhereToLookForWhatSheLacks)
{
    // Begins at a known poster, so that Right leads to the same locked neighbour both times.
    const auto chooseNext = [&]
    {
        Click("poster-sea");
        for (const char* key : {"Right", "Return"})
            Press(key);
        EXPECT_TRUE(player.Sees("???"));
    };
    Press("E");
    chooseNext();
    EXPECT_TRUE(player.Sees("Not even printed yet. First play on with the story!"));
    // The hint depends on the story: once this quest is claimed, it tells where to look.
    QuestManager::Instance()->ClaimCompletedQuest("Story1-36");
    chooseNext();
    EXPECT_TRUE(player.Sees("Rabas at school hides a sheet of paper behind his back."));
    // A locked poster does not hang even if a place is chosen and the button clicked.
    Click("Place 1");
    Click("Pin it up");
    EXPECT_EQ(GetPosters(), "|||||");
}

TEST_F(PosterBoard, GivesItsPostersBackWhenItIsGone)
{
    // The board's slots and the manager's note of what is in use are two records, so both are set
    // here.
    GetBoard().SetItemProperties("poster-zebra|||||");
    MadingManager::Instance()->UseMading("poster-zebra", true);
    Press("Mouse/Right");  // takes it off the wall
    EXPECT_EQ(InventoryManager::Instance()->hand.GetItemRuntime(0)->ItemProperties, "poster-zebra|||||");
    // The posters travel with the board in her hand. If it is destroyed there, they have to be
    // free to hang again.
    PlayerScript::Instance()->pickupScript->DestroyCurrHeldItem();
    EXPECT_FALSE(MadingManager::Instance()->IsUsed("poster-zebra"));
}

TEST_F(PosterBoard, IsUsedWithAGamepad)
{
    // The way of the buttons depends on where the selection starts and how the pieces lie; it ends
    // with the thumb in place 3.
    for (const char* button : {"Gamepad/X", "Gamepad/A", "Gamepad/D-pad Left", "Gamepad/A", "Gamepad/A", "Gamepad/B"})
        Press(button);
    EXPECT_EQ(GetPosters(), "||poster-thumb|||");
    EXPECT_TRUE(player.Sees("Choose posters"));
}

TEST_F(PosterBoardOnPhone, IsUsedWithFingers)
{
    const auto tap = [this](const std::string& piece)
    {
        player.TapOn(piece);
        Play(0.5f);
    };
    for (const char* piece : {"Choose posters", "poster-zebra", "Place 3", "Pin it up"})
        tap(piece);
    tap("Close");
    EXPECT_EQ(GetPosters(), "||poster-zebra|||");
    EXPECT_TRUE(player.Sees("Choose posters"));
}

TEST_F(PosterBoardFinds, HangWhereOnlyTheCuriousLook)
{
    struct Find
    {
        const char *scene, *object, *poster, *name;
    };
    constexpr Find finds[] = {{"School", "Map poster", "poster-map", "The Way to School, by Ladnes"},
                              {"Village", "Kite poster", "poster-kite", "Who Is Flying Whom?"}};
    for (const auto& [scene, object, poster, name] : finds)
    {
        SCOPED_TRACE(poster);
        LoadScene(scene);
        Play(0.5f);
        const SceneObject& there = *World::FindObject(object);
        StandAt(there.ToWorld({0, 0, 2}), there.GetPosition());
        Use(there.GetPosition(), "Take the poster");
        Play(0.5f);
        EXPECT_TRUE(MadingManager::Instance()->IsUnlocked(poster));
        // The poster on the wall is hidden but not destroyed, so it can still be asked after it
        // was taken.
        EXPECT_FALSE(there.IsActive());
    }
}
}  // namespace
