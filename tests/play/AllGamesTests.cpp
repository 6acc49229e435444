/*
 * Plays the minigames of a scene in turn, each with another ending, and checks that the world and
 * the player are afterwards as they were before the first one. LookRound takes the picture to
 * compare: the player's state, the long tunes and a count of objects by their path.
 * PlayAgainAndAgain takes it once, then for each round resets bag, money and time, starts a game,
 * lets it end in the chosen way, waits until the player is free and compares. The methods that
 * play a single game expect that she has just pressed E at its start.
 */
#include "engine/animation/Animator.h"
#include "engine/audio/Audio.h"
#include "engine/audio/AudioSource.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Element.h"
#include "game/core/GameInputManager.h"
#include "game/core/GameManager.h"
#include "game/core/HiddenButtons.h"
#include "game/core/clock/DayNightManager.h"
#include "game/core/travel/SceneLoadManager.h"
#include "game/interaction/PickupPlaceScript.h"
#include "game/interaction/PlayerScript.h"
#include "game/inventory/InventoryManager.h"
#include "game/minigames/basket/BolaBasketScript.h"
#include "game/minigames/basket/MinigameBasketSystem.h"
#include "game/minigames/course/ObstacleObject.h"
#include "game/player/body/Player.h"
#include "game/player/body/PlayerMovement.h"
#include "game/player/input/InputManager.h"
#include "game/quests/QuestManager.h"
#include "game/save/SavedItems.h"
#include "game/ui/popups/OneTimePopUpManagers.h"
#include "game/ui/popups/PopUpWindow.h"
#include "game/ui/popups/UIUtilityManager.h"
#include "game/ui/screens/GameUIScreensManager.h"
#include "tests/PlayerHands.h"

#include <cstdlib>
#include <fmt/ranges.h>
#include <nlohmann/json.hpp>

using glm::vec3;

namespace
{
// Lost and GivenUp differ only where a game tells them apart, as Fish does; the others simply stop
// for both. The number appears in the trace of a failed round.
enum class GameEnd
{
    Won,
    Lost,
    GivenUp,
    Disturbed,  // she presses anything
    Left        // with its scene, at any moment
};

/// Somebody who plays all games, one after the other, however they end.
class AllGames : public PlayedGame
{
public:
    /// How many there are of everything, by its place, and how the player is.
    static nlohmann::json LookRound()
    {
        const PlayerScript& player = *PlayerScript::Instance();
        const GameUIScreensManager& screens = *GameUIScreensManager::Instance();
        nlohmann::json seen = {{"time", Time::scale},
                               {"sight", player.playerCamera->farClip},
                               {"size", player.object->GetLocalScale().y},
                               {"place of the hotbar", player.pickupScript->GetSelected()},
                               {"hand", player.mainPlayerHandAnimator->object->IsActive()},
                               {"is held", player.playerMovementScript->controller->movementDisabled},
                               {"cannot look", InputManager::Instance()->disableMouseLook},
                               {"display", screens.hudPanel->IsActive()},
                               {"buttons", screens.topRightButtons->IsActive()},
                               {"way to the map", screens.minimap->isInteractive},
                               {"things", nlohmann::json::object()}};
        // Clips of up to 15 seconds are left out, since a short sound that happens to be playing
        // says nothing about what a game left behind. Without a long tune the key "tunes" does not
        // exist at all, so a tune that stopped or started shows up as a difference.
        for (const AudioSource* source : World::FindAll<AudioSource>())
            if (source->IsPlaying() && Audio::GetLength(source->clip) > 15)
                seen["tunes"].push_back(source->clip);
        for (const auto& object : World::GetObjects())
            Count(*object, "", seen["things"]);
        return seen;
    }
    static void Count(const SceneObject& object, const std::string& parent, nlohmann::json& things)
    {
        if (object.GetComponent<Canvas>())
            return;  // screens keep what they have shown, to use it again
        if (object.name == "Visitors")
            return;  // come and go as they like
        const std::string place = parent + '/' + object.name;
        // Siblings of one name share an entry: two balls under "/Court" count as 2 at
        // "/Court/Ball". A leftover copy therefore raises a number even if its name is nothing
        // new.
        things[place] = things.value(place, 0) + 1;
        for (const auto& child : object.GetChildren())
            Count(*child, place, things);
    }

    // Free means that she can walk about with no game running. A game is recognised by the buttons
    // it hides, which is what tells this state from IsInGame; while a screen or a talk takes the
    // input, neither holds.
    static bool IsFree()
    {
        return GameInputManager::IsPlaying() && !HiddenButtons::IsAnyOn() && !PopUpWindow::IsAnyLocking();
    }

    static bool IsInGame() { return GameInputManager::IsPlaying() && HiddenButtons::IsAnyOn(); }

    /// Answers whatever is said meanwhile.
    template <class Condition> void GoOnUntil(const Condition& isSo, const std::vector<std::string>& keys = {"Return"})
    {
        // Asks before each press, so nothing is pressed if the state is already reached. 150 tries
        // of 0.4 s each give it a minute at least; after that the test fails and prints what is on
        // the screen.
        for (int tries = 0; tries < 150 && !isSo(); ++tries)
        {
            player.Press(keys[tries % keys.size()]);
            Play(0.4f);
        }
        EXPECT_TRUE(isSo()) << fmt::format("{}", fmt::join(player.ReadAll(), "\n"));
    }
    void GiveUp()
    {
        Play(0.5f);  // she may have been asked already, or have said no just now
        // Escape brings up the question, but once the question is there another Escape would take
        // it back. So it is pressed only while there is no OK to click on.
        if (!player.Sees("OK"))
            player.Press("Escape");
        Play(0.5f);
        player.ClickOn("OK");
    }

    void ThrowBalls(GameEnd end)
    {
        GoOnUntil(IsInGame);
        LookAt(World::Find<BolaBasketScript>()->GetMiddle());
        player.Press("Mouse/Right");
        Play(0.3f);
        // A ball is in her hand when the game ends, which is the harder case for cleaning up.
        EXPECT_TRUE(HoldsSomething());
        // The points are given directly, because aiming is tested elsewhere. Won or not, the round
        // then ends by giving up; only the score differs.
        for (int baskets = end == GameEnd::Won ? 10 : 0; baskets > 0; --baskets)
            World::Find<MinigameBasketSystem>()->AddScore();
        GiveUp();
    }
    void RunCourse(GameEnd end)
    {
        GoOnUntil(IsInGame);
        if (end != GameEnd::Won)
            return GiveUp();
        const vec3 goal = World::Find<ObstacleDestination>()->object->GetPosition();
        // She is set down at the goal instead of running there: one metre above it, then lowered
        // to the ground.
        PlayerScript::Instance()->TeleportPlayer(goal + vec3(0, 1, 0), {}, /*applyRotation*/ false,
                                                 /*snapToGround*/ true);
    }
    void HuntTreasures(GameEnd end)
    {
        GoOnUntil(IsInGame);
        // Giving up happens with a treasure in her hand, so that the game has to take it away
        // again.
        Hold("item-treasure");
        if (end != GameEnd::Won)
            return GiveUp();
        // Seven are the most she brings. The loop ends sooner if the game does, since holding one
        // more treasure afterwards would itself leave something behind.
        for (int treasures = 0; treasures < 7 && IsInGame(); ++treasures)
        {
            Hold("item-treasure");
            StandAt({-6.9f, 0, -19.3f}, {-8.2f, 1.2f, -19.5f});
            player.Press("E");
            Play(0.3f);
        }
    }
    void Fish(GameEnd end)
    {
        GoOnUntil([this] { return player.Sees("Pull!"); });
        if (end == GameEnd::GivenUp)
            return player.Press("Escape");
        // The bite comes in its own time, so each frame is listened to until it is heard.
        while (!player.Hears("Bite"))
            PlayFrame();
        player.Press("F");
        const auto placeOf = [](const char* piece)
        { return World::FindObject(piece)->GetComponent<Element>()->GetAnchoredPosition().x; };
        // The needle is on the zone when less than 30 lies between them. With the needle at 100
        // and the zone at 120 a winner presses F and a loser waits; with the zone at 150 it is the
        // other way round. Both places are read afresh for each decision, as they move.
        while (player.Sees("Reel in!"))
            if ((std::abs(placeOf("Needle") - placeOf("Zone")) < 30) == (end == GameEnd::Won))
                player.Press("F");
            else
                PlayFrame();
    }

    /// Opens and closes whatever she can, at any moment.
    void Fidget()
    {
        // The keys and pauses are left to chance, so a round may open screens, answer questions or
        // start the game.
        for (int presses = Chance::Whole(5, 30); presses > 0; --presses)
        {
            player.Press(Chance::OneOf(keys));
            Play(Chance::Number(0, 1));
        }
        // Her pressing may have led into the game or past it, and either is a state to go on from.
        // A game that did start has to be given up, else the round would not end.
        GoOnUntil([] { return IsFree() || IsInGame(); }, anyWayOut);
        if (IsInGame())
            GiveUp();
    }
    void LeaveSoon()
    {
        // Between 0 and 30 presses, at 0.4 s each, put the departure anywhere from the first word
        // to some 12 seconds later, be it in the talk or in the game.
        for (int presses = Chance::Whole(0, 30); presses > 0; --presses)
        {
            player.Press("Return");
            Play(0.4f);
        }
        const std::string scene = World::GetSceneName();
        // The same scene is loaded again, so that its objects can still be compared with the first
        // look.
        SceneLoadManager::Instance()->LoadScene(scene, /*teleportOnArrival*/ true);
        ArriveIn(scene);
    }

    struct Game
    {
        // Where she stands and what she looks at when she presses E.
        vec3 feet, thing;
        void (AllGames::*play)(GameEnd);
        const char* runner = nullptr;  // a host who may be elsewhere by now
    };
    void PlayAgainAndAgain(const std::string& scene, const std::vector<Game>& games)
    {
        SceneLoadManager::Instance()->LoadScene(scene);
        ArriveIn(scene);
        UIUtilityManager::Instance();  // else the first game would make them
        OneTimePopUpManagers::Instance();
        // Taken once, not before each round: whatever a game leaves behind stays visible in the
        // comparison.
        const nlohmann::json before = LookRound();
        const char* const count = std::getenv("GAMES");
        // Five rounds unless GAMES says otherwise. It stops at the first failure, because the
        // later rounds would only report the same leftovers again.
        for (int number = 0; number < (count ? std::atoi(count) : 5) && !HasFailure(); ++number)
        {
            const Game& game = games[number % games.size()];
            // Games and endings advance together. With two games and five endings, the first five
            // rounds give the first game Won, GivenUp and Left and the second one Lost and
            // Disturbed; after ten rounds each game has had each ending.
            const GameEnd end = ends[number % ends.size()];
            SCOPED_TRACE(fmt::format("{}, game {}, end {}", scene, number, static_cast<int>(end)));
            // Each round starts with the same means: an empty bag with room for prizes, enough
            // money for the entry and a time in the morning.
            InventoryManager::Instance()->globalBag.LoadListItem({});
            for (const CurrencyType currency : {CurrencyType::Lp, CurrencyType::Ticket})
                GameManager::Instance()->SetCurrency(currency, 2000);
            DayNightManager::Instance()->timeOfDay = 10;

            // A host who has walked away takes both points along. If he is expected at x = -13.9
            // and stands at -12, her feet and her gaze move by 1.9 too, so she faces him from the
            // same side. Without a runner nothing is moved.
            const vec3 away = game.runner ? PlaceOf(game.runner) - vec3(game.thing.x, 0, game.thing.z) : vec3(0);
            StandAt(game.feet + away, game.thing + away);
            player.Press("E");
            if (end == GameEnd::Disturbed)
                Fidget();
            else if (end == GameEnd::Left)
                LeaveSoon();
            else
                (this->*game.play)(end);
            Play(5);
            // The end of a game may leave a result or a talk open, which has to be closed before
            // anything can be compared.
            GoOnUntil(IsFree, anyWayOut);
            Play(1);
            // The difference is a list of changes, empty if nothing changed. Comparing it with an
            // empty list makes a failure name the very places that differ.
            EXPECT_EQ(nlohmann::json::diff(before, LookRound()), nlohmann::json::array());
        }
    }

    const std::vector<std::string> anyWayOut{"Return", "Escape",
                                             "Escape"};  // the second from what the first has uncovered
    const std::vector<std::string> keys{"Escape", "Return", "E", "F", "Tab", "M", "J"};
    const std::vector<GameEnd> ends{GameEnd::Won, GameEnd::Lost, GameEnd::GivenUp, GameEnd::Disturbed, GameEnd::Left};
};

/// With GAMES=80 she plays for an hour.
TEST_F(AllGames, OfTheSchoolLeaveNothingBehind)
{
    PlayAgainAndAgain("School", {{{19.9f, 0, -3}, {19.9f, 0.4f, -4.75f}, &AllGames::ThrowBalls},
                                 {{-13.9f, 0, -5.8f}, {-13.9f, 0.9f, -7.2f}, &AllGames::RunCourse, "host-lintasan"}});
}

TEST_F(AllGames, OfTheVillageLeaveNothingBehind)
{
    LoadScene("Street");
    Play(0.5f);
    // Claimed in another scene, so that the village is loaded with the quest already behind her.
    QuestManager::Instance()->ClaimCompletedQuest("mainan-10");
    PlayAgainAndAgain("Village", {{{13, 0.2f, -8.75f}, {13.5f, 0, -5.5f}, &AllGames::Fish},
                                  {{-6.7f, 0, -19.25f}, {-8.2f, 1.2f, -19.5f}, &AllGames::HuntTreasures}});
}
}  // namespace
