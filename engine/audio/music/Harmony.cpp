/*
 * Looks up scales and chords by name. A scale is a list of cents above its root, a chord a root
 * with three distances in semitones. Names must match exactly; an unknown one gives nullopt.
 */
#include "engine/audio/music/Harmony.h"

#include "engine/audio/basics/Pitch.h"

#include <map>

std::optional<Scale> ScaleOfName(const std::string& name)
{
    static const std::map<std::string, Scale> scales = {{"major", {0, 200, 400, 500, 700, 900, 1100}},
                                                        {"minor", {0, 200, 300, 500, 700, 800, 1000}},
                                                        {"pelog", {0, 120, 258, 539, 675, 785, 943}}};
    const auto scale = scales.find(name);
    return scale == scales.end() ? std::nullopt : std::optional(scale->second);
}

std::optional<Chord> ChordOfName(const std::string& name)
{
    // third, fifth, seventh; a chord without one of them has another of its notes there
    static const std::map<std::string, std::array<int, 3>> kinds = {
        {"", {4, 7, 12}},    {"m", {3, 7, 12}},    {"7", {4, 7, 10}}, {"m7", {3, 7, 10}}, {"maj7", {4, 7, 11}},
        {"dim", {3, 6, 12}}, {"sus4", {5, 7, 12}}, {"6", {4, 7, 9}},  {"5", {7, 7, 12}}};
    size_t rootLength = 0;
    const std::optional<int> root = PitchClassOfName(name, &rootLength);
    // What follows the root names the kind: "Am7" leaves "m7" and so 3, 7 and 10, while a bare "A"
    // leaves the empty name, which is major. Without a root nothing is looked up.
    const auto kind = root ? kinds.find(name.substr(rootLength)) : kinds.end();
    if (kind == kinds.end())
        return std::nullopt;
    const auto [third, fifth, seventh] = kind->second;
    return Chord{.root = *root, .third = third, .fifth = fifth, .seventh = seventh};
}
