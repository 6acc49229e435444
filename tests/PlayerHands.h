#pragma once
#include "game/core/GameInit.h"
#include "tests/GameTest.h"

#include <functional>
#include <glm/vec2.hpp>
#include <set>
#include <string>

/// What a player does with keyboard, mouse, gamepad and fingers. The game hears of it as from its window.
///
/// Keys and buttons have the names of data/input.json; "W" is "Keyboard/W". Places are pixels, (0, 0) at the bottom
/// left. A piece of a screen is found by its name, or by the text, the picture or the key that it shows, as long as the
/// player can see it.
class PlayerHands
{
public:
    /// What happens after each deed, such as a frame; else all of them count for the next one.
    explicit PlayerHands(std::function<void()> afterEachDeed = [] {});

    void Press(const std::string& control);  // and let it go
    void Hold(const std::string& control);
    void LetGo(const std::string& control);
    void Push(const std::string& stick, glm::vec2 way);  // 1 = to its end, until it is pushed otherwise
    void Type(const std::string& letters);

    void Look(glm::vec2 pixels);  // with the mouse, right and up
    void Scroll(int steps);
    void Point(glm::vec2 place);
    void Click(glm::vec2 place);
    void Drag(glm::vec2 from, glm::vec2 to);
    void Touch(int finger, glm::vec2 place);  // or move there
    void Lift(int finger, glm::vec2 place);

    bool Sees(const std::string& piece) const;
    std::set<std::string> ReadAll() const;  // that is written on the screen
    bool Hears(const std::string& tune) const;
    void ClickOn(const std::string& piece);
    void TapOn(const std::string& piece);               // with a finger
    void Slide(const std::string& piece, float share);  // the slider on or beside it, to that part of its way

    void LookAway();  // to another window
    void ComeBack();

private:
    void Move(const std::string& control, bool isDown);
    void PressMouse(int button, bool isDown);
    void TellFinger(unsigned kind, int finger, glm::vec2 place);

    std::function<void()> afterEachDeed;
    glm::ivec2 mouse{0};  // as the window counts, from the top
    unsigned heldButtons = 0;
    std::set<int> fingers;
};

/// A run of the game with a player, who does one thing in each frame.
class PlayedGame : public GameTest
{
protected:
    /// She has played the first chapter, unless she is new.
    explicit PlayedGame(bool isNew = false);

    static void HavePlayed(const std::string& questID);  // and those before it, as the next scene will find
    static bool IsOver(const std::string& questID);      // and its reward hers
    void StartAgain();                                   // as after a power cut
    void QuitAndStartAgain();                            // by the cross of the window
    void LookAt(glm::vec3 place);                        // with the mouse
    void WalkTo(glm::vec3 place, float within);          // straight ahead, until it is so many metres away
    void StandAt(glm::vec3 feet, glm::vec3 lookAt);      // there at once, on the ground

    // On the way through town.
    void GoTo(glm::vec3 place);  // round whatever stands there
    void Use(glm::vec3 thing, const std::string& prompt);
    void Leave(const std::string& exitName, const std::string& scene);
    void ArriveIn(const std::string& scene);

    /// "21" gives the second answer and then the first; after that she always gives the first.
    void TalkTo(const std::string& person, const std::string& answers = "");
    void Greet(const std::string& person);  // who may have nothing to say
    void HearOut(const std::string& answers = "");
    void Listen(const std::string& answers = "");  // to somebody who speaks up by themselves, within some seconds

    static glm::vec3 PlaceOf(const std::string& thing);
    static bool IsThere(const std::string& thing);

    /// From before it, where it looks to.
    void UseThing(const std::string& name, float distance, float height, const std::string& prompt);

    void TakeFromBag(const std::string& itemID);  // into the first free place of her hotbar

    // What is in the first place of her hotbar; none: "".
    void Hold(const std::string& itemID, const std::string& properties = "");
    static bool HoldsSomething();
    static bool HasOnHer(const std::string& itemID);  // in a hand or the bag

    /// To look at while a test is written: what the player sees now, as a PNG file.
    void SavePicture(const std::string& file);
    /// The same in the folder that TEST_PICTURES names: "Witch-03-bus.png".
    void TakePicture(const std::string& name);

    PlayerHands player{[this] { PlayFrame(); }};

private:
    int pictures = 0;
};
