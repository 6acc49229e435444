#pragma once
#include "engine/base/Color.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

/// A letter or picture of a text, with the look that the tags before it ask for.
struct StyledLetter
{
    char32_t letter;
    bool isBold = false;
    std::optional<Color> color = {};

    bool operator==(const StyledLetter&) const = default;
};

using StyledText = std::vector<StyledLetter>;

/// Takes tags out of a text: "<b>", "<#FF393A>", "<color=\"red\">" and what closes them, which may be missing.
/// "<sprite index=0>" stands for the left button of the mouse; 1 is the right one, 2 the middle one.
/// "<text=settings>" stands for what findText returns for "settings".
/// Where data says "\\n", a line ends. Other tags are no tags.
StyledText ReadStyledText(const std::string& text);
std::string TagOf(const Color& color);  // "<#FF393A>"

/// The game's texts by their names, in the player's language. It is asked whenever one is painted, so all that is shown
/// follows a change of language. Each run of the game sets it.
inline std::function<std::string(const std::string& name)> findText;

/// As somebody has typed it: what looks like a tag is none.
StyledText PlainText(const std::string& text);

/// What "<sprite index=0>" becomes. The others follow.
inline constexpr char32_t MouseButtonLetter = U'\uE000';
