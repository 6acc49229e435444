#pragma once
#include "engine/render/ScreenPainter.h"

/// The face of a plate, the darker lip below it, and the ink of what is written on it.
struct Lacquer
{
    Color face, lip, ink;
};

namespace Lacquers
{
using namespace ScreenColors;
inline constexpr Lacquer Paper{ScreenColors::Paper, PaperLip, Ink}, Card{ScreenColors::Card, PaperLip, Ink},
    Green{ScreenColors::Green, GreenLip, White}, Red{ScreenColors::Red, RedLip, White},
    Mango{ScreenColors::Mango, ColorOf(0xC98A2B), Ink}, Sky{ScreenColors::Sky, ColorOf(0x4B8CAF), White},
    Teak{ColorOf(0xA96C45), DarkTeak, White}, Plum{Key, KeyLip, White}, Tab{ScreenColors::Card, PaperLip, SoftInk},
    Off{ColorOf(0xEADFCC), ColorOf(0xD8C8AE), ColorOf(0xA08A80)};
}

/// The lacquers by name, for data.
enum class Look
{
    Paper,
    Card,
    Green,  // yes
    Red,    // no, close
    Mango,  // chosen
    Sky,    // a side path
    Teak,
    Plum,
    Tab,  // not chosen
    Off   // what cannot be used, or not yet
};
const Lacquer& LacquerOf(Look look);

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

/// The looks of the pieces that every screen is made of.
class ScreenPieces : public ScreenPainter
{
public:
    using ScreenPainter::ScreenPainter;

    static constexpr float RingWidth = 10;  // of the mark round what has the focus
    static constexpr float PressDepth = 6;  // how far a pressed piece sinks
    static constexpr float SliderKnob = 48;
    static constexpr float ListMargin = 10;  // round the options of a drop-down

    /// An emoji, or somebody from data/look/crowd.json, who looks out of a round frame.
    void Picture(const std::string& name, glm::vec2 middle, float size, const Color& tint = ScreenColors::White);

    // Plates. They return their face, which is where things on it belong.
    void Tile(Rect rect, float radius, const Lacquer& lacquer = Lacquers::Paper, float lift = 8);
    Rect Plate(Rect rect, float radius, const Lacquer& lacquer, PieceState state);
    Rect Button(Rect rect, float radius, const Lacquer& lacquer, PieceState state);
    void Hollow(Rect rect);  // an empty cell

    // Frames. What stands out is above the rectangle.
    void Window(Rect rect, const std::string& picture, const std::string& title);
    void PopUp(Rect rect, const std::string& title, const Color& titleChalk, const Lacquer& awning);
    void Awning(Rect rect, int scallops, const Lacquer& lacquer = Lacquers::Red);

    // What the player changes.
    void Slider(Rect rect, float share, PieceState state);
    void DropDown(Rect rect, const std::string& text, PieceState state);
    void DropDownList(Rect list, const std::vector<std::string>& options, int chosen, int focused);
    void CheckBox(glm::vec2 corner, bool isOn, PieceState state);

    // Things to read.
    void Slot(glm::vec2 corner, int number, const std::string& emoji, int count, bool isChosen);
    void Key(glm::vec2 corner, const std::string& letter, float size = 56, bool isGamepad = false);
    float KeyWidth(const std::string& letter, float size = 56);
    void KeyHints(Rect line, const std::vector<KeyHint>& hints, bool isGamepad, bool hasPlate = false);
    void Bar(Rect rect, float share, const Color& color);
    void Badge(glm::vec2 middle, const std::string& text, const Color& color, const Color& ink);
    glm::vec2 GetBadgeSize(const std::string& text);
    void Divider(Rect rect, const std::string& text);
    void ScrollBar(Rect rect, float from, float to);
    void EmptyNote(Rect rect, const std::string& picture, const std::string& text);

    void Tick(glm::vec2 middle, float size, const Color& color);
    void Arrow(glm::vec2 middle, glm::vec2 direction, float size, const Color& color);  // half as long as wide
};
