#pragma once
#include "engine/render/ScreenPainter.h"

/// The face of a plate, the darker lip below it, and the ink of what is written on it.
struct Lacquer
{
    const char *face, *lip, *ink;
};

namespace Lacquers
{
using namespace ScreenColors;
inline constexpr Lacquer Paper{ScreenColors::Paper, PaperLip, Ink}, Card{ScreenColors::Card, PaperLip, Ink},
    Green{ScreenColors::Green, GreenLip, White}, Red{ScreenColors::Red, RedLip, White},
    Mango{ScreenColors::Mango, "#C98A2B", Ink}, Sky{ScreenColors::Sky, "#4B8CAF", White},
    Teak{"#A96C45", DarkTeak, White}, Plum{Key, KeyLip, White}, Off{"#EADFCC", "#D8C8AE", "#A08A80"};
}

/// How a piece looks right now. Under the mouse it looks as with the focus of keyboard or gamepad.
enum class PieceState
{
    Idle,
    Focused,
    Pressed,
    Disabled
};

/// What a key or button does, for the line at the bottom of a screen.
struct KeyHint
{
    std::string key, meaning;
};

/// The pieces that every screen is made of.
class ScreenPieces : public ScreenPainter
{
public:
    using ScreenPainter::ScreenPainter;

    bool isForPhones = false;  // then there are no keys to hint at

    // Plates. They return their face, which is where things on it belong.
    void Tile(Rect rect, float radius, Lacquer lacquer = Lacquers::Paper, float lift = 8);
    Rect Plate(Rect rect, float radius, Lacquer lacquer, PieceState state);
    Rect Card(Rect rect, PieceState state = PieceState::Idle) { return Plate(rect, 32, Lacquers::Card, state); }
    void Inset(Rect rect, float radius = 32) { Box(rect, radius, ScreenColors::Inset); }

    // Windows. They return the room inside.
    void Curtain();
    Rect Window(const std::string& picture, const std::string& title);
    Rect PopUp(Rect rect, const std::string& title, const char* titleChalk, Lacquer awning);
    Rect Centred(glm::vec2 size) const;
    void Awning(Rect rect, int scallops, Lacquer lacquer = Lacquers::Red);
    void KeyHints(const std::vector<KeyHint>& hints, bool isGamepad = false);
    void Wallet(const std::string& amount);

    /// A name on the left; returns the room for its control on the right.
    Rect Row(Rect rect, const std::string& picture, const std::string& name, float controlWidth);

    // Things to press.
    void Button(Rect rect, const std::string& text, Lacquer lacquer, PieceState state = PieceState::Idle,
                float textSize = 36);
    void RoundButton(glm::vec2 middle, float size, const std::string& picture, PieceState state = PieceState::Idle);
    void ArrowButton(glm::vec2 middle, bool pointsRight, PieceState state = PieceState::Idle);
    void Tabs(glm::vec2 corner, const std::vector<std::string>& names, int chosen, int focused = -1);
    void Slider(Rect rect, float share, PieceState state = PieceState::Idle);
    void DropDown(Rect rect, const std::string& text, PieceState state = PieceState::Idle);
    void DropDownList(Rect field, const std::vector<std::string>& options, int chosen, int focused);
    void CheckBox(glm::vec2 corner, bool isOn, PieceState state = PieceState::Idle);
    void Cell(Rect rect, const std::string& picture, PieceState state = PieceState::Idle, bool isChosen = false);
    void Slot(glm::vec2 corner, int number, const std::string& emoji, int count, bool isChosen);

    // Things to read.
    void Key(glm::vec2 corner, const std::string& letter, float size = 56, bool isGamepad = false);
    float KeyWidth(const std::string& letter, float size = 56);
    void Bar(Rect rect, float share, const char* color);
    void Badge(glm::vec2 middle, const std::string& text, const char* color = "#DDF0D8",
               const char* ink = ScreenColors::GreenLip);
    void Divider(Rect rect, const std::string& text);
    void ScrollBar(Rect rect, float from, float to);
    void Tick(glm::vec2 middle, float size, const char* color);
    void EmptyNote(Rect rect, const std::string& picture, const std::string& text);
};
