#include "game/Options.h"

#include <charconv>

const char* const OptionsHelp = R"(Brelline: run a school canteen in a small Indonesian town.

  --scene NAME      begin in that scene instead of the menu
  --phone           play as on a phone, with touch controls
  --user-dir DIR    keep saves and settings there
  --seed N          the same chance every time
  --cheats          F2 gives money, claims quests and leads everywhere

For tests and pictures:
  --frames N        play N frames of 0.02 s without a window, as fast as it goes
  --picture FILE    write the last of them to a PNG file
  --view PLACES     from one place towards another: 0,1.4,3,0,0.5,0
)";

template <class Number> static bool ReadNumber(const std::string& word, Number& number)
{
    const char* const end = word.data() + word.size();
    const auto [rest, error] = std::from_chars(word.data(), end, number);
    return error == std::errc() && rest == end && number > 0;
}

static bool ReadView(const std::string& word, glm::vec3& eye, glm::vec3& target)
{
    int length = 0;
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
        const std::string& word = words[i];
        if (word == "--phone")
            options.isPhone = true;
        else if (word == "--cheats")
            options.hasCheats = true;
        else if (word == "--help" || word == "-h")
            options.wantsHelp = true;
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
    if (!options.picture.empty() && options.frames == 0)
        options.frames = 1;
    return options;
}
