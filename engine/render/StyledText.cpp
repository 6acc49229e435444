/*
 * Turns a text with tags into a flat list of letters that each carry their own boldness and
 * colour. The reader walks through the letters, hands whatever stands between angle brackets to
 * ReadTag, and keeps it as ordinary letters when that refuses. Texts fetched through findText go
 * through the same reader, so the style around such a tag applies inside it, and tags left open
 * inside it stay in force after it.
 */
#include "engine/render/StyledText.h"

#include "engine/render/GlyphAtlas.h"
#include "engine/render/ScreenPainter.h"

#include <charconv>
#include <cmath>
#include <fmt/format.h>

namespace
{
/// "#FF393A", "#FF393AC0" or one of a few names, which stand for the colours of our screens.
std::optional<Color> ReadColor(std::string_view name)
{
    using namespace ScreenColors;
    constexpr std::pair<std::string_view, Color> names[] = {{"red", Red},      {"green", GreenLip}, {"blue", Sky},
                                                            {"yellow", Mango}, {"orange", Mango},   {"white", White},
                                                            {"black", Ink},    {"grey", SoftInk}};
    for (const auto& [known, color] : names)
        if (name == known)
            return color;

    if (!name.starts_with('#') || (name.size() != 7 && name.size() != 9))
        return {};
    unsigned digits = 0;
    const char* const end = name.data() + name.size();
    // Parsing stops at the first character that isn't a hex digit, so "#FF39ZZ" ends too early and
    // is no colour.
    if (std::from_chars(name.data() + 1, end, digits, 16).ptr != end)
        return {};
    // With nine characters the last two are the opacity: "#FF393AC0" gives the colour 0xFF393A and
    // 0xC0 / 255, about 0.75.
    return name.size() == 7 ? ColorOf(digits) : ColorOf(digits >> 8, (digits & 0xFF) / 255.0f);
}

/// Reads letter by letter, and remembers what the tags have asked for.
class StyledTextReader
{
public:
    void Read(const std::u32string& letters)
    {
        for (std::size_t i = 0; i < letters.size(); ++i)
        {
            // A "<" that isn't part of a tag costs only itself: in "<3 <b>" the tag "3 <b" is
            // refused, "<" is added, and reading goes on with "3", so "<b>" still counts.
            const std::size_t end = letters[i] == U'<' ? letters.find(U'>', i) : letters.npos;
            if (end != letters.npos && ReadTag(std::string(letters.begin() + i + 1, letters.begin() + end)))
                i = end;
            else if (letters[i] == U'\\' && i + 1 < letters.size() && letters[i + 1] == U'n')
            {
                Add(U'\n');
                ++i;
            }
            else
                Add(letters[i]);
        }
    }

    StyledText text;

private:
    void Add(char32_t letter)
    {
        text.push_back({letter, isBold, colors.empty() ? std::optional<Color>() : colors.back()});
    }

    bool ReadTag(std::string tag)
    {
        // Quotes don't matter: color="red" and color=red are the same.
        std::erase(tag, '"');
        if (tag == "b" || tag == "/b")
            isBold = tag == "b";
        else if (tag == "/color")
        {
            // A closing tag too many is swallowed without effect.
            if (!colors.empty())
                colors.pop_back();
        }
        else if (tag.starts_with("text=") && findText && !isInFoundText)
        {
            // Keeps a text that names itself from being read without end. A text tag met meanwhile
            // is refused and shows up as letters.
            isInFoundText = true;
            Read(LettersOf(findText(tag.substr(5))));
            isInFoundText = false;
        }
        else if (tag.starts_with("sprite index=") && tag.size() == 14 && tag[13] >= '0' && tag[13] <= '2')
            Add(MouseButtonLetter + (tag[13] - '0'));
        else if (const auto color = ReadColorTag(tag))
            colors.push_back(*color);
        else
            return false;
        return true;
    }

    static std::optional<Color> ReadColorTag(const std::string& tag)
    {
        if (tag.starts_with("color="))
            return ReadColor(tag.substr(6));
        return tag.starts_with('#') ? ReadColor(tag) : std::nullopt;
    }

    bool isInFoundText = false;  // which has no others in it
    bool isBold = false;
    std::vector<Color> colors;  // the last one counts, until it is closed
};
}  // namespace

StyledText ReadStyledText(const std::string& text)
{
    StyledTextReader reader;
    reader.text.reserve(text.size());
    reader.Read(LettersOf(text));
    // A member of a local variable isn't moved by itself, so without std::move all letters would
    // be copied.
    return std::move(reader.text);
}

std::string TagOf(const Color& color)
{
    // Rounds, since a share such as 57 / 255 may come back slightly below 57 and would be cut to
    // 56. Opacity isn't written.
    const auto digits = [](float share) { return std::lround(share * 255); };
    return fmt::format("<#{:02X}{:02X}{:02X}>", digits(color.r), digits(color.g), digits(color.b));
}

StyledText PlainText(const std::string& text)
{
    StyledText letters;
    for (const char32_t letter : LettersOf(text))
        letters.push_back({letter});
    return letters;
}
