/*
 * Plays the game as a person would: deeds become SDL events handed to Input::Take, and pieces of
 * the screen are found by walking what the canvases show. PlayerHands remembers the mouse place,
 * the held buttons and the fingers that are down, because the events must agree with one another.
 * Its deeds end by calling afterEachDeed, which PlayedGame fills with a frame, so the game has
 * reacted before the next deed. PlayedGame builds journeys and talks on top: GoTo asks for a route
 * and walks it with WalkTo, which turns by Look and holds a key; Use looks at a thing, expects its
 * prompt and presses E.
 */
#include "tests/PlayerHands.h"

#include "engine/audio/AudioSource.h"
#include "engine/data/Describe.h"
#include "engine/input/Controls.h"
#include "engine/input/Input.h"
#include "engine/navigation/Navigation.h"
#include "engine/navigation/Route.h"
#include "engine/platform/GameWindow.h"
#include "engine/render/Camera.h"
#include "engine/render/Picture.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Screens.h"
#include "engine/ui/pieces/DropDown.h"
#include "engine/ui/pieces/Image.h"
#include "engine/ui/pieces/KeyCap.h"
#include "engine/ui/pieces/Slider.h"
#include "game/core/GameInputManager.h"
#include "game/core/items/DataManager.h"
#include "game/core/travel/ChangeSceneTeleportManager.h"
#include "game/core/travel/OnTriggerChangeSceneTeleport.h"
#include "game/core/travel/SceneLoadManager.h"
#include "game/interaction/PlayerScript.h"
#include "game/inventory/InventoryManager.h"
#include "game/inventory/ui/ItemSlotButton.h"
#include "game/quests/QuestManager.h"
#include "game/save/OfflineDataManager.h"

#include <SDL.h>
#include <algorithm>
#include <cstdlib>
#include <fmt/format.h>

using glm::vec2;
using Rect = ScreenPainter::Rect;

namespace
{
// The object stays null when nothing was found, so callers ask for it before they use the rect.
struct SeenPiece
{
    const SceneObject* object = nullptr;
    Rect rect{};  // on its canvas
};

/// What the player reads, without tags.
std::u32string LettersOnScreen(const std::string& text)
{
    std::u32string letters;
    for (const StyledLetter& shown : ReadStyledText(text))
        letters += shown.letter;
    return letters;
}

/// What is written on a piece: a label, a button, the title of a window and so on.
struct WrittenTexts : Description
{
    // Fields with other names are not described further, so strings in them never reach Visit.
    void VisitField(std::string_view name, void* value, DescribeAt describe) override
    {
        if (name == "text" || name == "title")
            describe(*this, value);
    }
    void Visit(std::string& text) override { texts.push_back(text); }

    std::vector<std::string> texts;
};

std::vector<std::string> ReadTexts(Element& element)
{
    WrittenTexts written;
    element.Describe(written);
    // The chosen option of a drop-down and the key on a key cap are added apart from the text and
    // title fields. A list without options has nothing to index, hence the check.
    if (const auto* list = dynamic_cast<const DropDown*>(&element); list && !list->GetOptions().empty())
        written.texts.push_back(list->GetOptions()[list->GetValue()]);
    if (const auto* key = dynamic_cast<const KeyCap*>(&element))
        written.texts.push_back(key->GetShown());
    return written.texts;
}

// The object's name and the picture must match exactly. Written texts are compared after both
// sides have lost their tags, so the wanted name may be given with or without them.
bool IsCalled(Element& element, const std::string& name)
{
    const auto isIt = [&](const std::string& text) { return LettersOnScreen(text) == LettersOnScreen(name); };
    const auto* const image = dynamic_cast<const Image*>(&element);
    return element.object->name == name || (image && image->picture == name)
           || std::ranges::any_of(ReadTexts(element), isIt);
}

// From a place on a canvas, whose y grows downwards, to pixels from the bottom left. With 2 pixels
// per unit on a screen 1080 high, {100, 50} becomes {200, 980}.
vec2 ToPixel(vec2 place)
{
    const float scale = Screens::GetPixelsPerUnit();
    return {place.x * scale, Screens::GetPixels().y - place.y * scale};
}

/// Of several, the one on top.
template <class Condition> SeenPiece FindPiece(const Condition& isWanted)
{
    // What comes later lies on top, so both loops run backwards and the first match ends the
    // search. A condition that keeps returning false is shown every running element, which ReadAll
    // makes use of.
    const auto& canvases = Screens::GetCanvases();
    for (auto canvas = canvases.rbegin(); canvas != canvases.rend(); ++canvas)
        for (auto shown = (*canvas)->GetShown().rbegin(); shown != (*canvas)->GetShown().rend(); ++shown)
            if (shown->element && shown->element->IsRunning() && isWanted(*shown->element))
                return {shown->element->object, (*canvas)->GetPlace(*shown)};
    return {};
}

SeenPiece FindPiece(const std::string& name)
{
    return FindPiece([&](Element& element) { return IsCalled(element, name); });
}

/// Fails unless a click in its middle finds it. What lies on a button is pressed with the button.
void ExpectInReach(const SeenPiece& piece, const std::string& name)
{
    // IsPartOf is asked both ways below: the object in front may be a label on the wanted button,
    // or the wanted piece may be the label and the button be in front.
    const SceneObject* const front = piece.object ? Screens::FindAt(ToPixel(piece.rect.Middle())) : nullptr;
    if (!piece.object)
        ADD_FAILURE() << "The player sees no " << name;
    else if (front && !front->IsPartOf(*piece.object) && !piece.object->IsPartOf(*front))
        ADD_FAILURE() << front->name << " covers " << name;
}

SDL_Event FocusChange(SDL_WindowEventID change)
{
    SDL_Event event{.type = SDL_WINDOWEVENT};
    event.window.event = change;
    return event;
}

// The first number whose name is the control, or -1. The callers differ in which numbers they
// accept, see Move.
template <class NameOf> int FindNumber(const std::string& control, int count, const NameOf& nameOf)
{
    for (int number = 0; number < count; ++number)
        if (nameOf(number) == control)
            return number;
    return -1;
}
}  // namespace

PlayerHands::PlayerHands(std::function<void()> afterEachDeed) : afterEachDeed(std::move(afterEachDeed)) {}

// Hold and LetGo each end with their own deed, so with a frame per deed a press takes three
// frames.
void PlayerHands::Press(const std::string& control)
{
    Hold(control);
    LetGo(control);
    afterEachDeed();  // what that has opened is seen with the next frame
}
void PlayerHands::Hold(const std::string& control) { Move(control, true); }
void PlayerHands::LetGo(const std::string& control) { Move(control, false); }

// Tries the name as a mouse button, then as a gamepad button, and takes whatever is left for a
// key.
void PlayerHands::Move(const std::string& control, bool isDown)
{
    // SDL counts mouse buttons from 1, so 0 is no button here, while the gamepad's first button
    // below is 0. PressMouse ends with the deed itself, hence the return.
    if (const int button = FindNumber(control, SDL_BUTTON_X2 + 1, Controls::OfMouseButton); button > 0)
        return PressMouse(button, isDown);

    SDL_Event event{};
    if (const int button = FindNumber(control, SDL_CONTROLLER_BUTTON_MAX, Controls::OfGamepadButton); button >= 0)
    {
        event.type = isDown ? SDL_CONTROLLERBUTTONDOWN : SDL_CONTROLLERBUTTONUP;
        event.cbutton.button = button;
        event.cbutton.state = isDown;
    }
    else
    {
        // Without a slash, find gives npos and adding 1 wraps round to 0, so "W" stays whole;
        // "Keyboard/W" is cut to "W" as well.
        const std::string key = control.substr(control.find('/') + 1);
        event.type = isDown ? SDL_KEYDOWN : SDL_KEYUP;
        event.key.state = isDown;
        event.key.keysym.scancode = SDL_GetScancodeFromName(key.c_str());
        // The key code follows from the scancode by SDL's present layout, so both fields speak of
        // the same key.
        event.key.keysym.sym = SDL_GetKeyFromScancode(event.key.keysym.scancode);
        if (event.key.keysym.scancode == SDL_SCANCODE_UNKNOWN)
            ADD_FAILURE() << "There is no key " << control;
    }
    Input::Take(event);
    afterEachDeed();
}

// A trigger has one axis and takes only way.x. A stick sends two events, one for each axis, but
// they count as one deed, so the game sees both in the same frame. Any name that is neither a
// trigger nor the left stick means the right one.
void PlayerHands::Push(const std::string& stick, vec2 way)
{
    const auto tell = [](SDL_GameControllerAxis axis, float value)
    {
        SDL_Event event{.type = SDL_CONTROLLERAXISMOTION};
        event.caxis.axis = axis;
        // Way goes from -1 to 1, which just fits the 16 bits of the axis: 1 gives 32767 and 0.5
        // gives 16383.
        event.caxis.value = static_cast<Sint16>(value * 32767);
        Input::Take(event);
    };
    if (stick == "Gamepad/LT" || stick == "Gamepad/RT")
        tell(stick == "Gamepad/LT" ? SDL_CONTROLLER_AXIS_TRIGGERLEFT : SDL_CONTROLLER_AXIS_TRIGGERRIGHT, way.x);
    else
    {
        const bool isLeft = stick == "Gamepad/Left Stick";
        tell(isLeft ? SDL_CONTROLLER_AXIS_LEFTX : SDL_CONTROLLER_AXIS_RIGHTX, way.x);
        // SDL's stick axis grows downwards, so pushing up, {0, 1}, is sent as -32767.
        tell(isLeft ? SDL_CONTROLLER_AXIS_LEFTY : SDL_CONTROLLER_AXIS_RIGHTY, -way.y);
    }
    afterEachDeed();
}

void PlayerHands::Type(const std::string& letters)
{
    SDL_Event event{.type = SDL_TEXTINPUT};
    // The event has a small array of fixed size, so one call takes a short text; snprintf cuts a
    // longer one and always ends it with a zero. The format "%s" keeps a percent sign among the
    // letters as it is.
    std::snprintf(event.text.text, sizeof(event.text.text), "%s", letters.c_str());
    Input::Take(event);
    afterEachDeed();
}

// Tells only of movement; the mouse keeps its place, which the event repeats along with the held
// buttons. Fractions of a pixel are cut off, so a move of less than one pixel is none. SDL counts
// y downwards, hence the minus.
void PlayerHands::Look(vec2 pixels)
{
    SDL_Event event{.type = SDL_MOUSEMOTION};
    event.motion.state = heldButtons;
    event.motion.x = mouse.x;
    event.motion.y = mouse.y;
    event.motion.xrel = static_cast<int>(pixels.x);
    event.motion.yrel = static_cast<int>(-pixels.y);
    Input::Take(event);
    afterEachDeed();
}

void PlayerHands::Scroll(int steps)
{
    SDL_Event event{.type = SDL_MOUSEWHEEL};
    // Whole and precise steps are both filled in, so a reader of either field gets the same
    // number.
    event.wheel.y = steps;
    event.wheel.preciseY = static_cast<float>(steps);
    Input::Take(event);
    afterEachDeed();
}

// Stores the new place before Look sends it. On a screen 1080 high, a place with y 100 is stored
// as 980. Moving up makes the stored y smaller, so before.y - mouse.y is positive for up, as Look
// expects.
void PlayerHands::Point(vec2 place)
{
    const glm::ivec2 before = std::exchange(mouse, {place.x, Screens::GetPixels().y - place.y});
    Look({mouse.x - before.x, before.y - mouse.y});
}

void PlayerHands::PressMouse(int button, bool isDown)
{
    // The mask changes with each press and release, and Look puts it into its motion events; that
    // is how a movement with the button down is told from a plain one.
    heldButtons = isDown ? heldButtons | SDL_BUTTON(button) : heldButtons & ~SDL_BUTTON(button);
    SDL_Event event{.type = isDown ? SDL_MOUSEBUTTONDOWN : SDL_MOUSEBUTTONUP};
    event.button.button = button;
    event.button.x = mouse.x;
    event.button.y = mouse.y;
    Input::Take(event);
    afterEachDeed();
}

void PlayerHands::Click(vec2 place)
{
    Point(place);
    Press("Mouse/Left");
}

void PlayerHands::Drag(vec2 from, vec2 to)
{
    Point(from);
    Hold("Mouse/Left");
    // The stop halfway gives the game two movements with the button down, each followed by a deed,
    // before the button is let go.
    Point((from + to) / 2.0f);
    Point(to);
    LetGo("Mouse/Left");
}

void PlayerHands::Touch(int finger, vec2 place)
{
    // Insert succeeds only for a finger that is not down yet, so the first call is a touch and
    // later ones with the same number are movements, until Lift forgets the finger.
    TellFinger(fingers.insert(finger).second ? SDL_FINGERDOWN : SDL_FINGERMOTION, finger, place);
}

void PlayerHands::Lift(int finger, vec2 place)
{
    fingers.erase(finger);
    TellFinger(SDL_FINGERUP, finger, place);
}

// SDL gives finger places as shares of the window, from the top left. On 1920 by 1080 pixels,
// {480, 270} becomes {0.25, 0.75}.
void PlayerHands::TellFinger(unsigned kind, int finger, vec2 place)
{
    SDL_Event event{.type = kind};
    event.tfinger.fingerId = finger;
    event.tfinger.x = place.x / Screens::GetPixels().x;
    event.tfinger.y = 1 - place.y / Screens::GetPixels().y;
    Input::Take(event);
    afterEachDeed();
}

bool PlayerHands::Sees(const std::string& piece) const { return FindPiece(piece).object; }

std::set<std::string> PlayerHands::ReadAll() const
{
    std::set<std::string> texts;
    // The condition never accepts a piece, so the search goes through all of them and its result
    // is of no interest. The set keeps a text that is shown twice only once.
    FindPiece(
        [&](Element& element)
        {
            for (const std::string& text : ReadTexts(element))
                texts.insert(TextOf(LettersOnScreen(text)));
            return false;
        });
    return texts;
}

bool PlayerHands::Hears(const std::string& tune) const
{
    const auto plays = [&](const AudioSource* source) { return source->clip == tune && source->IsPlaying(); };
    return std::ranges::any_of(World::FindAll<AudioSource>(), plays);
}

void PlayerHands::ClickOn(const std::string& piece)
{
    const SeenPiece found = FindPiece(piece);
    // A covered piece fails the test but is clicked all the same; only a piece that is not found
    // is left alone.
    ExpectInReach(found, piece);
    if (found.object)
        Click(ToPixel(found.rect.Middle()));
}

void PlayerHands::TapOn(const std::string& piece)
{
    const SeenPiece found = FindPiece(piece);
    ExpectInReach(found, piece);
    if (!found.object)
        return;
    // The rect was read before the touch, so the finger is lifted where it went down, even if the
    // piece moves in the frame between.
    Touch(0, ToPixel(found.rect.Middle()));
    Lift(0, ToPixel(found.rect.Middle()));
    afterEachDeed();  // what that has opened is seen with the next frame
}

// The name may belong to something around the slider or to a text next to it, so the slider is
// looked for in the named object first and then in its parent. Share goes from 0 at the left end
// to 1 at the right.
void PlayerHands::Slide(const std::string& piece, float share)
{
    const auto findOn = [](const SceneObject* around)
    {
        return FindPiece([around](const Element& element)
                         { return dynamic_cast<const Slider*>(&element) && element.object->IsPartOf(*around); });
    };
    const SceneObject* const named = FindPiece(piece).object;
    SeenPiece slider = named ? findOn(named) : SeenPiece();
    if (named && !slider.object && named->GetParent())  // a text beside it
        slider = findOn(named->GetParent());
    ExpectInReach(slider, "slider " + piece);
    if (!slider.object)
        return;
    const Rect& rect = slider.rect;
    // The middle of the knob stays half a knob away from either end. With a rect 220 wide and a
    // knob of 20, the way is 200 long, and a share of 0.25 lies 10 + 50 = 60 from the left edge.
    const float left = rect.x + ScreenPieces::SliderKnob / 2, width = rect.width - ScreenPieces::SliderKnob;
    Drag(ToPixel(rect.Middle()), ToPixel({left + width * share, rect.Middle().y}));
}

void PlayerHands::LookAway()
{
    Input::Take(FocusChange(SDL_WINDOWEVENT_FOCUS_LOST));
    afterEachDeed();
}

void PlayerHands::ComeBack()
{
    Input::Take(FocusChange(SDL_WINDOWEVENT_FOCUS_GAINED));
    afterEachDeed();
}

PlayedGame::PlayedGame(bool isNew)
{
    GameInit::Init();
    if (isNew)
        return;
    OfflineDataManager::Instance();
    PlayFrame();  // in which it makes a new player
    // Progress is written only once that frame has made the player, and saved at once.
    OfflineDataManager::Instance()->isTutorialFinished = true;
    OfflineDataManager::Instance()->questDataList = {{"Story0-13", 1, true}, {"Story0-14", 1, true}};
    OfflineDataManager::Instance()->SaveAllData();
}

// Works on the list in memory and saves nothing. "Story0-3" is split after its last dash, and
// Story0-1, Story0-2 and Story0-3 are entered. The ID must end in a number, or std::stoi throws.
void PlayedGame::HavePlayed(const std::string& questID)
{
    auto& quests = OfflineDataManager::Instance()->questDataList;
    const std::size_t end = questID.rfind('-') + 1;
    for (int number = 1; number <= std::stoi(questID.substr(end)); ++number)
    {
        const std::string played = questID.substr(0, end) + std::to_string(number);
        // An earlier entry of the same quest goes first, so that each quest stays in the list
        // once.
        std::erase_if(quests, [&](const Quest_Data& quest) { return quest.questID == played; });
        quests.push_back({played, 1, true});
    }
}

void PlayedGame::StartAgain()
{
    Loop::EndRun();
    GameInit::Init();
}

void PlayedGame::QuitAndStartAgain()
{
    // Whoever listens for the closing of the window is told while the run still exists; StartAgain
    // then ends it.
    GameWindow::closeRequested.Raise();
    StartAgain();
}

bool PlayedGame::IsOver(const std::string& questID)
{
    return QuestManager::Instance()->IsCompletedQuestClaimed(questID);
}

/// How far the player would have to turn to see it in the middle: degrees to the right and up.
static vec2 GetTurnTo(glm::vec3 place)
{
    const SceneObject& eyes = *Camera::GetActive()->object;
    const glm::vec3 way = glm::normalize(place - eyes.GetPosition()), ahead = eyes.GetForward();
    // Both angles are measured from the z axis towards x, so their difference is the turn to the
    // right.
    const float right = glm::degrees(std::atan2(way.x, way.z) - std::atan2(ahead.x, ahead.z));
    // The difference may go beyond half a turn; remainder brings it to the shorter way round, so
    // 350 degrees become -10.
    return {std::remainder(right, 360.0f), glm::degrees(std::asin(way.y) - std::asin(ahead.y))};
}

// A turn of 10 degrees is sent as 80 pixels. It need not match the game's mouse speed exactly,
// since LookAt and WalkTo measure the remaining turn again after each move.
static constexpr float pixelsPerDegree = 8;

void PlayedGame::LookAt(glm::vec3 place)
{
    // At most eight corrections, fewer when the view is within 0.2 degrees. That limit is 1.6
    // pixels, so there is still a whole pixel to send above it. Up to 2 degrees off is accepted at
    // the end.
    for (int tries = 0; tries < 8 && glm::length(GetTurnTo(place)) > 0.2f; ++tries)
    {
        player.Look(GetTurnTo(place) * pixelsPerDegree);
        Play(0.1f);  // the view follows softly
    }
    if (glm::length(GetTurnTo(place)) > 2)
        ADD_FAILURE() << "The player cannot look there";
}

void PlayedGame::WalkTo(glm::vec3 place, float within)
{
    const SceneObject& eyes = *Camera::GetActive()->object;
    const auto getDistance = [&]
    {
        // The place is lifted to the height of the eyes at every measurement, so the distance is
        // level and the player looks straight ahead, not at the ground. LookAt must therefore come
        // after the first call.
        place.y = eyes.GetPosition().y;
        return glm::distance(place, eyes.GetPosition());
    };
    float distance = getDistance();
    LookAt(place);
    player.Hold("W");
    // Starts with a made-up earlier distance so that the first step is taken. A step that gains no
    // more than 1 cm ends the walk: from 5 m to 4.995 m counts as stuck.
    for (float before = distance + 1; distance > within && distance < before - 0.01f;)
    {
        before = distance;
        player.Look(GetTurnTo(place) * pixelsPerDegree);
        Play(0.1f);
        distance = getDistance();
    }
    player.LetGo("W");
    if (distance > within)
        ADD_FAILURE() << "Something is in the player's way, " << distance << " m before the end";
}

void PlayedGame::StandAt(glm::vec3 feet, glm::vec3 lookAt)
{
    PlayerScript::Instance()->TeleportPlayer(feet, {}, /*applyRotation*/ false, /*snapToGround*/ true);
    // LookAt measures from the camera, so the camera gets time to arrive with the player first.
    Play(0.3f);
    LookAt(lookAt);
    Play(0.2f);
}

void PlayedGame::GoTo(glm::vec3 place)
{
    Route route(Navigation::GetMesh());
    // The path is found anew at each corner from where the player really is, and only its next
    // corner is walked to. WalkTo reports a failure when it is stuck, which ends the loop. A
    // failure earlier in the same test counts too: then nobody walks at all.
    for (bool isThere = false; !isThere && !HasFailure();)
    {
        route.PutDown(PlayerScript::Instance()->object->GetPosition() - glm::vec3(0, 0.8f, 0));
        route.SetDestination(place);
        route.FindPath();
        const Route::Corner next = route.GetNextCorner();
        WalkTo(next.position, 0.3f);
        isThere = next.isLast;
    }
}

void PlayedGame::Use(glm::vec3 thing, const std::string& prompt)
{
    LookAt(thing);
    EXPECT_TRUE(player.Sees(prompt)) << prompt;
    player.Press("E");
}

void PlayedGame::TalkTo(const std::string& person, const std::string& answers)
{
    SCOPED_TRACE("talk to " + person);
    Greet(person);
    EXPECT_TRUE(GameInputManager::Instance()->IsInDialogueCutscene());
    HearOut(answers);
}

void PlayedGame::Greet(const std::string& person)
{
    const SceneObject& there = *World::FindObject(person);
    // In the person's own directions: 1.4 in front of them, looking at a point 1 above their
    // origin.
    StandAt(there.ToWorld({0, 0, 1.4f}), there.ToWorld({0, 1, 0}));
    Play(0.3f);
    Use(there.ToWorld({0, 1, 0}), "Talk");
    Play(0.5f);
}

void PlayedGame::HearOut(const std::string& answers)
{
    // Goes on until the game leaves the dialogue: E moves the talk along, and a digit key chooses
    // when answers are shown. With "21" the keys are 2, then 1, and after the last one given
    // always 1. Without a dialogue only the wait at the end remains.
    for (std::size_t answer = 0; GameInputManager::Instance()->IsInDialogueCutscene(); Play(0.2f))
        if (!player.Sees("Answers"))
            player.Press("E");
        else
            player.Press(answer < answers.size() ? std::string(1, answers[answer++]) : "1");
    Play(0.5f);
}

void PlayedGame::Listen(const std::string& answers)
{
    const auto isSpokenTo = [] { return GameInputManager::Instance()->IsInDialogueCutscene(); };
    // Waits up to 200 tenths, 20 seconds of play, for the talk to begin.
    for (int tenths = 0; tenths < 200 && !isSpokenTo(); ++tenths)
        Play(0.1f);
    EXPECT_TRUE(isSpokenTo());
    Play(1);
    TakePicture("talk");
    HearOut(answers);
}

glm::vec3 PlayedGame::PlaceOf(const std::string& thing) { return World::FindObject(thing)->GetPosition(); }
bool PlayedGame::IsThere(const std::string& thing) { return World::FindObject(thing)->IsActive(); }

void PlayedGame::Leave(const std::string& exitName, const std::string& scene)
{
    SCOPED_TRACE("to the " + scene);
    const auto& exits = ChangeSceneTeleportManager::Instance()->teleporters;
    const auto exit = std::ranges::find_if(exits, [&](const auto& one) { return one->sceneName.name == scene; });
    // Ends Leave when no exit leads to the scene, before the end iterator would be read.
    ASSERT_NE(exit, exits.end());
    GoTo((*exit)->spawnAbisTeleportPos->GetPosition());
    Use((*exit)->object->GetPosition() + glm::vec3(0, 1.2f, 0), exitName);
    ArriveIn(scene);
}

void PlayedGame::ArriveIn(const std::string& scene)
{
    // Gives the loading time to begin; asked too early, IsInLoading could still say no and the
    // loop would end at once.
    Play(2);
    while (SceneLoadManager::IsInLoading())
        PlayFrame();
    ASSERT_EQ(World::GetSceneName(), scene);
    Play(1.5f);
    if (SceneObject* people = World::FindObject("People"))
        people->SetActive(false);  // they would stand in the way
}

void PlayedGame::UseThing(const std::string& name, float distance, float height, const std::string& prompt)
{
    SCOPED_TRACE(name);
    const SceneObject& thing = *World::FindObject(name);
    GoTo(thing.ToWorld({0, 0, distance}));
    Use(thing.ToWorld({0, height, 0}), prompt);
    Play(0.5f);
}

/// The first place with such a thing, or without any, on the bag's screen.
static vec2 FindInBag(const ItemSlots& slots, const std::string& itemID)
{
    int slot = 0;
    const auto getItem = [&](const BuildItem* there) { return there ? there->itemID : ""; };
    // An empty slot has the ID "", so asking for "" finds the first free one. If nothing matches,
    // slot ends at the amount, a number that belongs to no slot, and the failure below is
    // reported.
    while (slot < slots.GetAmount() && getItem(slots.GetItemRuntime(slot)->ItemData) != itemID)
        ++slot;
    for (const ItemSlotButton* button : World::FindAll<ItemSlotButton>())
        if (button->place.slots.Get() == &slots && button->place.slot == slot)
            return button->object->GetPosition();
    ADD_FAILURE() << "She has no " << itemID;
    return {0, 0};
}

void PlayedGame::TakeFromBag(const std::string& itemID)
{
    const InventoryManager& things = *InventoryManager::Instance();
    player.Press("Tab");
    Play(0.5f);
    // Goes by the places of the slot buttons on the screen, so the bag is opened and given its
    // half second first.
    player.Drag(FindInBag(things.globalBag, itemID), FindInBag(things.hand, ""));
    player.Press("Escape");
    Play(0.5f);
}

void PlayedGame::Hold(const std::string& itemID, const std::string& properties)
{
    InventoryManager::Instance()->hand.SetItem(0, DataManager::GetBuildItemData(itemID), properties,
                                               ItemSource::System);
    Play(0.5f);  // until her hand is up again
}

bool PlayedGame::HoldsSomething() { return InventoryManager::Instance()->hand.GetItemRuntime(0)->ItemData; }

bool PlayedGame::HasOnHer(const std::string& itemID)
{
    const InventoryManager& inventory = *InventoryManager::Instance();
    return inventory.hand.HasItem(itemID) || inventory.globalBag.HasItem(itemID);
}

void PlayedGame::SavePicture(const std::string& file)
{
    // The window exists only for this one picture. If it cannot be opened, the function ends
    // before anything has changed.
    ASSERT_TRUE(GameWindow::Open({.size = Screens::GetPixels(), .isHidden = true}));
    Loop::pictureSize = Screens::GetPixels();
    Loop::Draw();
    // EXPECT rather than ASSERT, so that a failed save still gets to the lines that reset the size
    // and close the window.
    EXPECT_TRUE(Picture::Save(file));
    Loop::pictureSize = {0, 0};
    Picture::Close();
    GameWindow::Close();
}

void PlayedGame::TakePicture(const std::string& name)
{
    // Needs a running test, since googletest has no current test info outside of one.
    const std::string suite = testing::UnitTest::GetInstance()->current_test_info()->test_suite_name();
    if (const char* const folder = std::getenv("TEST_PICTURES"))
        SavePicture(fmt::format("{}/{}-{:02}-{}.png", folder, suite, ++pictures, name));
}
