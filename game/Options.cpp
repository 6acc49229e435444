/*
 * Turns the words of the command line into Options. The first word that cannot be understood stops
 * the reading and leaves a message in fault, which the caller must check before using the rest.
 */
#include "game/Options.h"

#include <charconv>

// The whole word must be the number: "12x", "0", "-3" and a number too big for the type all fail.
template <class Number> static bool ReadNumber(const std::string& word, Number& number)
{
    const char* const end = word.data() + word.size();
    const auto [rest, error] = std::from_chars(word.data(), end, number);
    return error == std::errc() && rest == end && number > 0;
}

static bool ReadView(const std::string& word, glm::vec3& eye, glm::vec3& target)
{
    int length = 0;
    // %n stores how many characters were read but does not count among the 6. "0,1.4,3,0,0.5,0"
    // gives 15, its full length, while anything after it makes the two differ. Equal places are
    // refused, as they stand for no view at all.
    const int count = std::sscanf(word.c_str(), "%f,%f,%f,%f,%f,%f%n", &eye.x, &eye.y, &eye.z, &target.x, &target.y,
                                  &target.z, &length);
    return count == 6 && length == static_cast<int>(word.size()) && eye != target;
}

Options ReadOptions(const std::vector<std::string>& words)
{
    Options options;
    const auto fail = [&](const std::string& fault)
    {
        options.fault = fault;
        return options;
    };
    for (std::size_t i = 0; i < words.size(); ++i)
    {
        // Still the option itself after ++i has moved on to its value.
        const std::string& word = words[i];
        if (word == "--phone")
            options.isPhone = true;
        else if (word == "--cheats")
            options.hasCheats = true;
        else if (word != "--scene" && word != "--user-dir" && word != "--seed" && word != "--frames"
                 && word != "--picture" && word != "--view")
            return fail("unknown option " + word);
        else if (++i == words.size())
            return fail(word + " needs a value");
        else if (word == "--scene")
            options.scene = words[i];
        else if (word == "--user-dir")
            options.userFolder = words[i];
        else if (word == "--picture")
            options.picture = words[i];
        else if (word == "--view")
        {
            if (!ReadView(words[i], options.eye, options.target))
                return fail("--view needs two places such as 0,1.4,3,0,0.5,0, not " + words[i]);
        }
        else if (!(word == "--seed" ? ReadNumber(words[i], options.seed) : ReadNumber(words[i], options.frames)))
            return fail(word + " needs a whole number above 0, not " + words[i]);
    }
    // With 0 frames the game would open for play, and no picture would be saved.
    if (!options.picture.empty() && options.frames == 0)
        options.frames = 1;
    return options;
}
