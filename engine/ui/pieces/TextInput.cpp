/*
 * Edits one line of text with keys, a gamepad or the pointer. The text is stored as a std::string,
 * but each edit works on its letters as char32_t, and caret counts those. Typing, gamepad steps
 * and SetText meet in Change, which cleans and cuts the letters, sets the caret and tells
 * listeners. Drawing and pointer hits share GetLeft and GetWidth, so a press lands on the letter
 * that is seen.
 */
#include "engine/ui/pieces/TextInput.h"

#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Focus.h"
#include "engine/ui/Screens.h"

#include <algorithm>
#include <cmath>

static constexpr float Margin = 30, CaretWidth = 5;

DESCRIBE(TextInput)
{
    Control::Describe(description);
    FIELDS(text, placeholder, mostLetters, textSize, OnChange, OnSubmit);
    OPERATION(SetText);
}

void TextInput::SetText(const std::string& newText)
{
    const std::u32string letters = LettersOf(newText);
    Change(letters, letters.size());
}

void TextInput::Change(const std::u32string& letters, std::size_t newCaret)
{
    std::u32string kept = letters;
    // Everything below the space goes, line breaks and tabs among them.
    std::erase_if(kept, [](char32_t letter) { return letter < U' '; });  // it is one line
    if (mostLetters > 0 && kept.size() > static_cast<std::size_t>(mostLetters))
        kept.resize(mostLetters);
    // Set before OnChange is raised, so a listener that calls SetText keeps the caret of its own
    // call.
    caret = std::min(newCaret, kept.size());
    if (std::string newText = TextOf(kept); newText != text)
    {
        text = std::move(newText);
        OnChange.Raise(text);
    }
}

void TextInput::Type(const std::string& letterOrKey)
{
    std::u32string letters = LettersOf(text);
    // The caret starts as the largest size_t, and substr throws for a start beyond the end, so it
    // is brought back first.
    caret = std::min(caret, letters.size());
    const std::u32string before = letters.substr(0, caret), after = letters.substr(caret);
    // The comparison counts as 0 or 1, so the caret stops at the start.
    if (letterOrKey == "Left")
        caret -= caret > 0;
    else if (letterOrKey == "Right")
        caret += !after.empty();
    else if (letterOrKey == "Home")
        caret = 0;
    else if (letterOrKey == "End")
        caret = letters.size();
    else if (letterOrKey == "Up" || letterOrKey == "Down")
        Focus::Go({0, letterOrKey == "Up" ? -1 : 1});
    else if (letterOrKey == "Backspace" && !before.empty())
        Change(before.substr(0, before.size() - 1) + after, caret - 1);
    else if (letterOrKey == "Delete" && !after.empty())
        Change(before + after.substr(1), caret);
    else if (letterOrKey != "Backspace" && letterOrKey != "Delete")
    {
        std::u32string typed = LettersOf(letterOrKey);
        // Cuts what is typed to the room left: with at most 10 letters and 8 there, "abc" becomes
        // "ab". Left to Change, the end of the old text would be cut instead. The inner min keeps
        // the unsigned subtraction from wrapping when the text is already longer than allowed.
        if (mostLetters > 0)
            typed.resize(std::min(typed.size(), mostLetters - std::min<std::size_t>(letters.size(), mostLetters)));
        Change(before + typed + after, caret + typed.size());
    }
}

/// A gamepad writes as on an arcade machine: up and down turn the letter before the caret, right adds one and left
/// takes one away. Keys of a keyboard are typed instead.
bool TextInput::TakeStep(glm::ivec2 way)
{
    static const std::u32string wheel = U"ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789-.,!? ";
    std::u32string letters = LettersOf(text);
    caret = std::min(caret, letters.size());
    // At the very start there is no letter to turn, so up and down add an "A" as well.
    if (way.x != 0 || caret == 0)
        Type(way.x < 0 ? "Backspace" : "A");
    else
    {
        char32_t& letter = letters[caret - 1];
        const std::size_t place = wheel.find(letter);
        // Up is -1, so "A" becomes (0 + 42 + 1) % 42 = 1, "B", and down gives 41, the space.
        // Adding the size keeps the sum from falling below 0. A letter that is not on the wheel,
        // such as a small one, becomes "A".
        letter = place == wheel.npos ? wheel.front() : wheel[(place + wheel.size() - way.y) % wheel.size()];
        Change(letters, caret);
    }
    return true;
}

void TextInput::Hear(PointerMoment moment, const Pointer& pointer)
{
    Control::Hear(moment, pointer);
    if (moment != PointerMoment::Down)
        return;
    ScreenPieces& painter = GetCanvas()->GetPainter();
    const float place = Screens::ToCanvas(pointer.place).x - shownRect.x - GetLeft(painter);
    const std::size_t all = LettersOf(text).size();
    std::size_t letters = 0;
    // Passes a letter once the pointer is beyond its middle: for one from 20 to 40, 35 puts the
    // caret after it and 25 before.
    while (letters < all && (GetWidth(painter, letters) + GetWidth(painter, letters + 1)) / 2 < place)
        ++letters;
    caret = letters;
}

float TextInput::GetWidth(ScreenPieces& painter, std::size_t letters) const
{
    // Goes through PlainText as the drawing does, so both have the same width. A caret beyond the
    // end measures the whole text.
    return painter.TextWidth(PlainText(TextOf(LettersOf(text).substr(0, letters))), textSize);
}

/// A text that is too long moves along with the caret.
float TextInput::GetLeft(ScreenPieces& painter) const
{
    // With room for 200 and the caret at 250, the text starts at 30 - 50 = -20, and the caret
    // stays inside.
    const float room = shownRect.width - 2 * Margin - CaretWidth;
    return Margin - std::max(0.0f, GetWidth(painter, caret) - room);
}

void TextInput::Paint(ScreenPieces& painter, ScreenPainter::Rect rect)
{
    constexpr float radius = 26, frame = 8, caretHeight = 52;
    const bool isTyping = Focus::Get() == this;
    painter.Box(rect.Grown(isTyping ? frame : frame / 2), radius + frame,
                isTyping ? ScreenColors::Mango : ScreenColors::PaperLip);
    painter.Box(rect, radius, ScreenColors::Card);

    const float left = rect.x + GetLeft(painter), middle = rect.Middle().y;
    painter.BeginClip({rect.x + Margin / 2, rect.y, rect.width - Margin, rect.height});
    if (text.empty())
        painter.Text(placeholder, {left, middle}, textSize, ScreenColors::SoftInk);
    painter.Text(PlainText(text), {left, middle}, textSize, ScreenColors::Ink);
    // The caret blinks: 0.6 of each second on, the rest off.
    const bool isCaretShown = isTyping && std::fmod(Time::RealNow(), 1.0) < 0.6;
    if (isCaretShown)
        painter.Box({left + GetWidth(painter, caret) + 2, middle - caretHeight / 2, CaretWidth, caretHeight}, 2,
                    ScreenColors::Red);
    painter.EndClip();
}
