/*
 * Paints the pieces of the screens out of boxes, lines, text and pictures. Nearly everything is
 * layered, so the order of calls is the order from back to front: shadow, lip, face, then content.
 * Tile is the common base; Plate adds the states to it, and Button, Slider, DropDown and CheckBox
 * build on Plate. Plate returns the face where it really lies, and content placed by that
 * rectangle sinks along with a pressed piece. Nothing is kept between calls: state, share and
 * choice come in as arguments.
 */
#include "engine/ui/ScreenPieces.h"

#include "engine/people/PersonView.h"
#include "engine/render/Picture.h"

#include <algorithm>
#include <numeric>

using namespace glm;
using namespace ScreenColors;

// The value of the look is the index, so this list must keep the order of Look and have an entry
// for each of its values. The reference stays valid, as the array is static.
const Lacquer& LacquerOf(Look look)
{
    using namespace Lacquers;
    static constexpr Lacquer lacquers[] = {Lacquers::Paper,
                                           Lacquers::Card,
                                           Lacquers::Green,
                                           Lacquers::Red,
                                           Lacquers::Mango,
                                           Lacquers::Sky,
                                           Lacquers::Teak,
                                           Plum,
                                           Tab,
                                           Off};
    return lacquers[static_cast<int>(look)];
}

/// Everybody has a colour of their own behind them.
static const Color& BackdropOf(const std::string& person)
{
    static constexpr Color colours[] = {ColorOf(0xBFE0EC), ColorOf(0xCDE8C4), ColorOf(0xF9DDA4), ColorOf(0xE3C7EE),
                                        ColorOf(0xF6C9BC)};
    // The sum of the characters picks the colour, so a name keeps its colour from run to run: "Al"
    // gives 65 + 108 = 173, and 173 % 5 = 3, the fourth. Adding or reordering colours changes it
    // for many names.
    return colours[std::accumulate(person.begin(), person.end(), 0u) % std::size(colours)];
}

// Three cases: a name without a portrait goes to the base class, a portrait of somebody not among
// the people is drawn square and bare, and a person gets a round picture on their backdrop. The ::
// is needed, as this method hides the class Picture.
void ScreenPieces::Picture(const std::string& name, vec2 middle, float size, const Color& tint)
{
    if (!::Picture::HasPortrait(name))
        return ScreenPainter::Picture(name, middle, size, tint);
    const Rect frame{middle.x - size / 2, middle.y - size / 2, size, size};
    if (!Looks::People().Find(name))
        return Image(::Picture::GetPortrait(name), frame, 0, tint);
    Box(frame, size / 2, BackdropOf(name), tint.a);
    Image(::Picture::GetPortrait(name), frame, size / 2, tint);
}

// The lip is the same box, lift further down, so just a strip of that height shows below the face.
// The whole piece is thus lift higher than rect, which callers must leave room for.
void ScreenPieces::Tile(Rect rect, float radius, const Lacquer& lacquer, float lift)
{
    Box({rect.x + 2, rect.y + lift + 8, rect.width - 4, rect.height}, radius, Shadow, 0.26f, 16);
    Box({rect.x, rect.y + lift, rect.width, rect.height}, radius, lacquer.lip);
    Box(rect, radius, lacquer.face);
}

ScreenPieces::Rect ScreenPieces::Plate(Rect rect, float radius, const Lacquer& lacquer, PieceState state)
{
    constexpr float Lift = 8, Gap = 3;  // the gap shows the ring round mango plates too
    if (state == PieceState::Focused || state == PieceState::Pressed)
    {
        // Ring and gap go round face and lip together, so the height of the lip is added before
        // they grow.
        const Rect whole{rect.x, rect.y, rect.width, rect.height + Lift};
        Box(whole.Grown(RingWidth), radius + RingWidth, Mango);
        Box(whole.Grown(Gap), radius + Gap, ScreenColors::Card);
    }
    // What the face goes down, the lip loses: the lower edge stays at the old rect.y + height + 8,
    // and the piece seems pushed in, not moved.
    const float sunk = state == PieceState::Pressed ? PressDepth : 0;
    rect.y += sunk;
    Tile(rect, radius, state == PieceState::Disabled ? Lacquers::Off : lacquer, Lift - sunk);
    return rect;
}

ScreenPieces::Rect ScreenPieces::Button(Rect rect, float radius, const Lacquer& lacquer, PieceState state)
{
    const Rect face = Plate(rect, radius, lacquer, state);
    // The shine is white, so it is kept to wide pieces whose lacquer has white ink.
    const bool shines = state != PieceState::Disabled && lacquer.ink == White && rect.width > rect.height;
    if (shines)
        Box({face.x + 10, face.y + 5, face.width - 20, face.height * 0.38f}, rect.height * 0.25f, White, 0.16f);
    return face;
}

void ScreenPieces::Hollow(Rect rect)
{
    Box(rect, 22, ColorOf(0xEBD6AE));
    // Leaves 5 of the darker box visible at the top, like a shadow cast into a recess.
    Box({rect.x, rect.y + 5, rect.width, rect.height - 5}, 20, ColorOf(0xF1E0BD));
}

void ScreenPieces::Window(Rect rect, const std::string& picture, const std::string& title)
{
    const float middle = rect.Middle().x;
    Tile(rect, 44, Lacquers::Paper, 14);
    Awning({rect.x - 16, rect.y - 14, rect.width + 32, 92}, static_cast<int>(rect.width / 75));

    // 130 is 94 up to the text, which holds the picture, and 36 after it. The numbers below must
    // change together with it.
    const float titleWidth = TextWidth(title, 54) + 130;
    Tile({middle - titleWidth / 2, rect.y - 98, titleWidth, 92}, 30, {ScreenColors::Card, Teak, Ink}, 9);
    Picture(picture, {middle - titleWidth / 2 + 54, rect.y - 52}, 58);
    Text(title, {middle - titleWidth / 2 + 94, rect.y - 50}, 54, Ink);
}

void ScreenPieces::PopUp(Rect rect, const std::string& title, const Color& titleChalk, const Lacquer& awning)
{
    const float middle = rect.Middle().x;
    Tile(rect, 44, Lacquers::Paper, 14);
    // An odd number, so both ends have the awning's own colour: a width of 600 gives 4 * 2 + 1 =
    // 9. It is also at least 1 for narrow pop-ups.
    Awning({rect.x - 14, rect.y - 14, rect.width + 28, 76}, static_cast<int>(rect.width / 150) * 2 + 1, awning);

    // A little blackboard: chalk of every colour can be read on it.
    const float width = std::max(TextWidth(title, 50) + 100, 300.0f);
    Tile({middle - width / 2, rect.y - 104, width, 98}, 26, {Teak, DarkTeak, White}, 9);
    Box({middle - width / 2 + 11, rect.y - 93, width - 22, 76}, 17, ColorOf(0x3A2A36));
    Text(title, {middle, rect.y - 55}, 50, titleChalk, Align::Middle);
}

// Needs at least one scallop, as the width is divided by their number.
void ScreenPieces::Awning(Rect rect, int scallops, const Lacquer& lacquer)
{
    const float width = rect.width / scallops;
    Box({rect.x + 6, rect.y + 10, rect.width - 12, rect.height}, width / 2, Shadow, 0.25f, 14);
    for (int i = 0; i < scallops; ++i)
    {
        // Half a pixel wider on either side, so no seam shows between neighbours. They begin 30
        // higher, where the rail painted last covers their upper ends.
        const Rect scallop{rect.x + i * width - 0.5f, rect.y - 30, width + 1, rect.height + 30};
        Box(scallop, width / 2, i % 2 ? ScreenColors::Card : lacquer.face);
        Fade({scallop.x, scallop.y, scallop.width, rect.height * 0.5f + 30}, Shadow, 0.1f, 0);
    }
    Box({rect.x - 14, rect.y - 34, rect.width + 28, 44}, 22, DarkTeak);
    Box({rect.x - 14, rect.y - 38, rect.width + 28, 40}, 20, Teak);
    Box({rect.x, rect.y - 33, rect.width, 9}, 5, White, 0.22f);
}

/// They shrink where the player has chosen keys with long names.
void ScreenPieces::KeyHints(Rect line, const std::vector<KeyHint>& hints, bool isGamepad, bool hasPlate)
{
    constexpr float smallest = 26;
    float size = 42, gap = 0, between = 0, textSize = 0, width = 0;
    // Sets the measures for the present size as well as testing it; the drawing below uses them.
    const auto fits = [&]
    {
        gap = size / 3, between = size * 8 / 7, textSize = size * 2 / 3;
        // There is one space fewer between the hints than there are hints, so one is taken off
        // beforehand. Without hints the width stays negative, and no plate is drawn.
        width = -between;
        for (const KeyHint& hint : hints)
            width += KeyWidth(hint.key, size) + gap + TextWidth(hint.meaning, textSize) + between;
        return width <= line.width;
    };
    // fits() must come first: it then also runs for the last size, and the measures match it. At
    // 26 the hints are drawn even if they are still too wide.
    while (!fits() && size > smallest)
        size -= 2;
    if (hasPlate && width > 0)
        Tile({line.Middle().x - width / 2 - 24, line.y, width + 54, line.height}, 26, Lacquers::Teak);

    vec2 pen{line.Middle().x - width / 2, line.Middle().y - size / 2};
    for (const KeyHint& hint : hints)
    {
        Key(pen, hint.key, size, isGamepad);
        pen.x += KeyWidth(hint.key, size) + gap;
        Text(hint.meaning, pen + vec2(0, size / 2), textSize, White);
        pen.x += TextWidth(hint.meaning, textSize) + between;
    }
}

void ScreenPieces::Slider(Rect rect, float share, PieceState state)
{
    constexpr float Knob = SliderKnob;
    // The middle of the knob travels the width less one knob, so at 0 and at 1 the knob ends flush
    // with the rect. The share is not clamped here and should lie from 0 to 1.
    const float middle = rect.y + rect.height / 2, at = rect.x + Knob / 2 + (rect.width - Knob) * share;
    Box({rect.x, middle - 12, rect.width, 24}, 12, ColorOf(0xE4CFA8));
    Box({rect.x + 3, middle - 9, at - rect.x, 18}, 9, state == PieceState::Disabled ? Lacquers::Off.lip : Mango);
    Plate({at - Knob / 2, middle - Knob / 2 - 3, Knob, Knob}, Knob / 2, Lacquers::Card, state);
}

void ScreenPieces::DropDown(Rect rect, const std::string& text, PieceState state)
{
    const Rect face = Plate(rect, 22, Lacquers::Card, state);
    // Plate swaps only its own lacquer when disabled, so the ink for text and arrow is chosen
    // here.
    const Color& ink = state == PieceState::Disabled ? Lacquers::Off.ink : Ink;
    Label(text, {face.x + 26, face.Middle().y}, face.width - 92, 30, ink);
    Arrow({face.x + face.width - 38, face.Middle().y}, {0, 1}, 13, ink);
}

// The rows divide the height inside the margins equally, so the caller sets their height through
// that of the list. An index that is no row, such as -1, marks none.
void ScreenPieces::DropDownList(Rect list, const std::vector<std::string>& options, int chosen, int focused)
{
    Tile(list, 26, Lacquers::Card);
    const float height = (list.height - 2 * ListMargin) / options.size();
    for (int i = 0; i < static_cast<int>(options.size()); ++i)
    {
        const Rect row{list.x + ListMargin, list.y + ListMargin + i * height, list.width - 2 * ListMargin, height};
        if (i == focused)
            Box(row, 18, Mango);
        Label(options[i], {row.x + 18, row.Middle().y}, row.width - 78, 30, Ink);
        // On the mango of the focused row the tick takes the colour of the text.
        if (i == chosen)
            Tick({row.x + row.width - 34, row.Middle().y}, 26, i == focused ? Ink : GreenLip);
    }
}

void ScreenPieces::CheckBox(vec2 corner, bool isOn, PieceState state)
{
    const Rect face = Plate({corner.x, corner.y, 52, 52}, 18, isOn ? Lacquers::Green : Lacquers::Card, state);
    if (isOn)
        Tick(face.Middle(), 28, White);
}

void ScreenPieces::Slot(vec2 corner, int number, const std::string& emoji, int count, bool isChosen)
{
    constexpr float Size = 88;
    if (isChosen)
    {
        // The slot rises by 10 and the frame begins at 16, which leaves 6 of it on each side: 6 +
        // 88 + 6 = 100. The frame must be painted before corner moves.
        Box({corner.x - 6, corner.y - 16, Size + 12, Size + 12}, 26, Mango);
        corner.y -= 10;
    }
    Box({corner.x, corner.y + 6, Size, Size}, 22, isChosen ? PaperLip : Shadow, isChosen ? 1 : 0.35f);
    Box({corner.x, corner.y, Size, Size}, 22, Paper, isChosen ? 1 : 0.86f);
    if (!emoji.empty())
        Picture(emoji, corner + vec2(Size / 2, Size / 2 - 2), Size * 0.68f);
    Text(std::to_string(number), corner + vec2(11, 17), 20, SoftInk);
    // A single thing shows no number, nor does an empty slot.
    if (count > 1)
    {
        const std::string text = "×" + std::to_string(count);
        const float width = TextWidth(text, 24) + 16;
        // Sticks out 6 to the right and 8 below, and grows to the left: a width of 46 reaches from
        // 48 to 94.
        Box({corner.x + Size - width + 6, corner.y + Size - 24, width, 32}, 16, Ink);
        Text(text, corner + vec2(Size - width / 2 + 6, Size - 8), 24, White, Align::Middle);
    }
}

static bool IsArrow(char32_t letter) { return letter >= U'←' && letter <= U'↓'; }

// Key and KeyHints both measure with this, so what is drawn takes up the room that was reckoned.
// Only the first letter decides whether the text counts as arrows. At size 42 four arrows need 4 *
// 25.2 + 14 = 114.8, while one needs 39.2 and gets the least width, 42.
float ScreenPieces::KeyWidth(const std::string& letter, float size)
{
    const std::u32string letters = LettersOf(letter);
    const bool hasArrows = !letters.empty() && IsArrow(letters[0]);
    const float width = hasArrows ? letters.size() * size * 0.6f + 14 : TextWidth(letter, size * 0.6f) + 24;
    return std::max(size, width);
}

void ScreenPieces::Key(vec2 corner, const std::string& letter, float size, bool isGamepad)
{
    const float width = KeyWidth(letter, size), radius = isGamepad ? size / 2 : 15;
    Box({corner.x, corner.y + 6, width, size}, radius, KeyLip);
    Box({corner.x, corner.y, width, size}, radius, ScreenColors::Key);

    const vec2 middle = corner + vec2(width, size) * 0.5f;
    const std::u32string letters = LettersOf(letter);
    if (letters.empty() || !IsArrow(letters[0]))
        return Text(letter, middle, size * 0.6f, White, Align::Middle);
    for (size_t i = 0; i < letters.size(); ++i)
    {
        constexpr vec2 Directions[] = {{-1, 0}, {0, -1}, {1, 0}, {0, 1}};  // ← ↑ → ↓
        // Centres the row on the key: four arrows stand at -1.5, -0.5, 0.5 and 1.5 steps from the
        // middle.
        const vec2 aside{(i - (letters.size() - 1) / 2.0f) * size * 0.6f, 0};
        // The table follows the order of the arrows in Unicode. The % keeps the index within it
        // even if another letter follows the first arrow.
        Arrow(middle + aside, Directions[(letters[i] - U'←') % 4], size * 0.18f, White);
    }
}

// Two strokes from the tip, each going back by size and sideways by size. The direction must have
// length 1: {0, 1} with size 13 gives a wedge 26 wide and 13 high that points down.
void ScreenPieces::Arrow(vec2 middle, vec2 direction, float size, const Color& color)
{
    const vec2 tip = middle + direction * size * 0.5f, aside{-direction.y * size, direction.x * size};
    Line(tip, tip - direction * size + aside, size * 0.6f, color);
    Line(tip, tip - direction * size - aside, size * 0.6f, color);
}

void ScreenPieces::Bar(Rect rect, float share, const Color& color)
{
    // A small share still fills a full round end: in a bar of 200 x 26, 0.05 would be 9.7 wide but
    // gets 20. A share above 1 would run out of the bar.
    const float full = rect.width - 6, filled = std::max(rect.height - 6, full * share);
    Box(rect, rect.height / 2, ColorOf(0xE4CFA8));
    if (share <= 0)
        return;
    Box({rect.x + 3, rect.y + 3, filled, rect.height - 6}, rect.height / 2, color);
    // Goes by the true share, not the widened one, and keeps 6 from either end of the filling; for
    // very small shares it has no width.
    Box({rect.x + 9, rect.y + 5, std::max(0.0f, full * share - 12), (rect.height - 6) * 0.35f}, 4, White, 0.35f);
}

// Badge draws with this same size, so callers can use it to leave room: 22 on each side of the
// text.
vec2 ScreenPieces::GetBadgeSize(const std::string& text) { return {TextWidth(text, 28) + 44, 46}; }

void ScreenPieces::Badge(vec2 middle, const std::string& text, const Color& color, const Color& ink)
{
    const vec2 size = GetBadgeSize(text), corner = middle - size / 2.0f;
    Box({corner.x, corner.y, size.x, size.y}, size.y / 2, color);
    Text(text, middle, 28, ink, Align::Middle);
}

void ScreenPieces::Divider(Rect rect, const std::string& text)
{
    const float middle = rect.Middle().y, width = TextWidth(text, 28) + 24;
    Text(text, {rect.x + 8, middle}, 28, SoftInk);
    // The line starts 16 after the text, which begins at 8: a text 76 wide puts it at 100. The
    // text must leave some of the width free.
    Box({rect.x + width, middle - 2, rect.width - width, 4}, 2, PaperLip);
}

void ScreenPieces::ScrollBar(Rect rect, float from, float to)
{
    Box(rect, rect.width / 2, ColorOf(0xE4CFA8));
    Box({rect.x, rect.y + rect.height * from, rect.width, rect.height * (to - from)}, rect.width / 2, Teak);
}

void ScreenPieces::Tick(vec2 middle, float size, const Color& color)
{
    // Both strokes start at this lowest point, so they join there: a short one to the left, a long
    // one up to the right.
    const vec2 low = middle + vec2(-0.12f, 0.32f) * size;
    Line(low, middle + vec2(-0.45f, 0) * size, size * 0.26f, color);
    Line(low, middle + vec2(0.45f, -0.34f) * size, size * 0.26f, color);
}

void ScreenPieces::EmptyNote(Rect rect, const std::string& picture, const std::string& text)
{
    const vec2 middle = rect.Middle();
    // The picture reaches from 114 above the middle to 6 below it, so the text at 20 clears it by
    // 14.
    Picture(picture, middle - vec2(0, 54), 120, ColorOf(0xFFFFFF, 0.55f));
    Paragraph(text, {rect.x + 30, middle.y + 20, rect.width - 60, 90}, 30, SoftInk, Align::Middle);
}
