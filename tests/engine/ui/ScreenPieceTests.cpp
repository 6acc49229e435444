/*
 * Plays a slider, drop-downs and text boxes through mouse, keys, typing and gamepad, and compares
 * what they tell with an expected string. AddHeard puts a piece on the screen and ties its presses
 * to one Listener; most value changes are tied to the same Listener by the tests themselves, so
 * presses and values land in one diary in the order they were told. Reading the diary empties it,
 * so an expectation covers just the steps since the last reading. The last test leaves the pieces
 * aside and checks the glyph atlas.
 */
#include "engine/render/Picture.h"
#include "engine/scene/Describe.h"
#include "engine/ui/pieces/DropDown.h"
#include "engine/ui/pieces/Slider.h"
#include "engine/ui/pieces/TextInput.h"
#include "tests/engine/ui/ScreenUse.h"

namespace
{
/// Writes down what pieces tell.
struct Listener : Component
{
    // The default format drops needless decimals, so 4.0f is written as "4" and 3.9f as "3.9".
    template <class Value> void Hear(const Value& value) { diary += fmt::format("{} ", value); }
    void HearPress() { diary += "press "; }
    std::string Read() { return std::exchange(diary, {}); }
    std::string diary;
};

class ScreenPieceUse : public ScreenUse
{
protected:
    // Hooks up presses alone, since the type that OnChange hands over differs from piece to piece.
    template <class Piece> Piece* AddHeard(glm::vec2 size)
    {
        Piece* const piece = Add<Piece>("piece", {100, 100}, size);
        piece->OnPress.Add(listener, &Listener::HearPress);
        return piece;
    }
    Listener* listener = World::AddObject("Listener")->AddComponent<Listener>();
};

TEST_F(ScreenPieceUse, ASliderTellsEachRealChange)
{
    auto* const slider = AddHeard<Slider>({448, 64});
    slider->OnChange.Add(listener, &Listener::Hear<float>);
    slider->SetEnds(0, 4);
    slider->SetValue(3);
    slider->SetValue(3);
    // 9 is cut to the upper end 4 and told; the 5 that follows also comes to 4, which is no
    // change, so it stays silent.
    slider->SetValue(9);
    slider->SetValue(5);
    EXPECT_EQ(listener->Read(), "3 4 ");

    PlayFrame();
    // The slider runs from 100 to 548, so 324 is its middle and gives 2 of 4. The press is told
    // before the value.
    player.Click({324, 130});
    EXPECT_EQ(listener->Read(), "press 2 ");
    // The drag starts where the value is 2 already, so nothing but the press is told there; beyond
    // the right end it stays at 4.
    player.Drag({324, 130}, {900, 130});
    EXPECT_EQ(listener->Read(), "press 4 ");
    player.Press("Left");
    EXPECT_EQ(listener->Read(), "press 3.9 ");
    slider->isInteractive = false;
    PlayFrame();
    player.Click({324, 130});
    EXPECT_EQ(listener->Read(), "");
}

TEST_F(ScreenPieceUse, ADropDownTellsWhatItIsAskedToChange)
{
    auto* const quality = AddHeard<DropDown>({300, 64});
    quality->OnChange.Add(listener, &Listener::Hear<int>);
    quality->AddOptions({"High", "Medium", "Low"});
    EXPECT_EQ(quality->GetValue(), 0);
    // The cases build on each other, as the value is carried over. The asked number is compared
    // before it is cut to 0..2: asking for 7 while 2 is held tells "2" a second time, but asking
    // for 1 while 1 is held tells nothing.
    const struct
    {
        int asked, value;
        const char* told;
    } cases[] = {{0, 0, ""}, {1, 1, "1 "}, {1, 1, ""}, {7, 2, "2 "}, {7, 2, "2 "}, {-3, 0, "0 "}};
    for (const auto& [asked, value, told] : cases)
    {
        SCOPED_TRACE(asked);
        quality->SetValue(asked);
        EXPECT_EQ(quality->GetValue(), value);
        EXPECT_EQ(listener->Read(), told);
    }
    quality->SetValue(2);
    listener->Read();
    // New options start at 0 again without a word to the listener, though the value was 2.
    quality->ClearOptions();
    quality->AddOptions({"Off", "On"});
    EXPECT_EQ(quality->GetValue(), 0);
    EXPECT_EQ(listener->Read(), "");
}

TEST_F(ScreenPieceUse, ADropDownIsPaintedWhateverBecomesOfItsValueAndTheWindow)
{
    FromJson(*Add<DropDown>("broken", {900, 100}, {300, 64}), R"({"options": ["High", "Low"], "value": -1})");
    auto* const years = AddHeard<DropDown>({300, 64});
    for (int year = 1990; year < 2020; ++year)
        years->AddOptions({std::to_string(year)});
    // Of the 30 years, 29 is the last index, so the open list has to begin far down.
    years->SetValue(29);
    PlayFrame();
    player.Click({200, 130});
    SetWindow({1920, 1800});  // has room for more of them, with the last one at the end
    PlayFrame();
    canvas->Paint();
    player.Click({200, 200});
    EXPECT_EQ(years->GetValue(), 29);
}

TEST_F(ScreenPieceUse, AnOpenDropDownKeepsTheFocusUntilAChoiceOrEsc)
{
    auto* const language = AddHeard<DropDown>({300, 64});
    language->OnChange.Add(listener, &Listener::Hear<int>);
    language->AddOptions({"English", "Bahasa Indonesia"});
    Add<Slider>("other", {100, 20}, {300, 64});
    PlayFrame();
    EXPECT_EQ(GetFocus(), "piece");
    player.Press("Return");
    player.Press("Down");
    player.Press("Down");
    // This is over the slider, which would take the focus if the list were closed.
    player.Point({200, 40});
    EXPECT_EQ(GetFocus(), "piece");
    player.Press("Escape");
    EXPECT_EQ(listener->Read(), "press ");
    player.Press("Return");
    // One step from 0 marks index 1. Both Returns count as presses, but just the second brings a
    // value.
    player.Press("Down");
    player.Press("Return");
    EXPECT_EQ(listener->Read(), "press press 1 ");
    player.Click({200, 130});
    player.Click({200, 260});  // the list is above, for there is no room below
    EXPECT_EQ(listener->Read(), "press 0 ");
    player.Press("Down");
    EXPECT_EQ(GetFocus(), "other");
}

TEST_F(ScreenPieceUse, ATextBoxIsFilledWithAGamepad)
{
    auto* const box = AddHeard<TextInput>({600, 84});
    PlayFrame();
    PlayFrame();
    // The result fits this reading: Up makes an A, Right adds another A, two Ups turn it into C,
    // Right and Down give the space that comes before A, and Left takes back what the last Right
    // added.
    for (const char* way : {"Up", "Right", "Up", "Up", "Right", "Down", "Right", "Left"})
        player.Press(std::string("Gamepad/D-pad ") + way);
    EXPECT_EQ(box->GetText(), "AC ");
    std::string submitted;
    box->OnSubmit.Add(listener, [&](const std::string& text) { submitted = text; });
    player.Press("Gamepad/A");
    EXPECT_EQ(submitted, "AC ");
}

TEST_F(ScreenPieceUse, ATextBoxTakesLettersNotBytes)
{
    auto* const box = AddHeard<TextInput>({600, 84});
    box->mostLetters = 8;
    // Set before the listener is added, so this text is missing from the diary.
    box->SetText("Café");
    box->OnChange.Add(listener, &Listener::Hear<std::string>);
    PlayFrame();
    PlayFrame();
    player.Press("Backspace");
    player.Type("é");
    player.Press("Home");
    player.Type("<b>");
    player.Press("Delete");
    // The tag counts as three plain letters and "afé" as three more, so two of the three bowls fit
    // into 8.
    player.Type("🍜🍜🍜");
    EXPECT_EQ(listener->Read(), "Caf Café <b>Café <b>afé <b>🍜🍜afé ");
    std::string submitted;
    box->OnSubmit.Add(listener, [&](const std::string& text) { submitted = text; });
    player.Press("Return");
    EXPECT_EQ(submitted, "<b>🍜🍜afé");
}

TEST_F(ScreenPieceUse, ALongTextOnASignLeavesRoomForTheLettersOfAllOthers)
{
    GlyphAtlas& letters = Picture::GetGlyphs();
    // 332 pixels for 166 units means two pixels to a unit, so letters of size 76 need large glyphs
    // in the atlas that other painters share.
    ScreenPainter sign(letters, {712, 332}, 166);
    const std::string text =
        "The quick brown fox jumps over the lazy dog. THE QUICK BROWN FOX DOES IT, TOO: 1234567890!";
    sign.Paragraph(text, {0, 0, 356, 166}, 76, {1, 1, 1, 1}, Align::Middle);
    // A width of 0 would mean that the atlas had no place left for this letter.
    EXPECT_GT(letters.Find(U'Q', 33).size.x, 0);
}
}  // namespace
