/*
 * Turns keys into hertz and note names into keys. Key 69 is 440 Hz, and 12 keys more double it.
 */
#include "engine/audio/basics/Pitch.h"

#include <cctype>
#include <cmath>

float HertzOfKey(float key) { return 440 * std::exp2((key - 69) / 12); }

std::optional<int> PitchClassOfName(const std::string& name, size_t* length)
{
    // The place of a letter is its distance from C in half tones: E is at 4, F at 5. Blanks stand
    // for the keys between.
    static const std::string letters = "C D EF G A B";
    const size_t letter = name.empty() || name[0] == ' ' ? std::string::npos : letters.find(name[0]);
    if (letter == std::string::npos)
        return std::nullopt;
    const int sign = name.size() < 2 ? 0 : name[1] == '#' ? 1 : name[1] == 'b' ? -1 : 0;
    if (length)
        *length = sign == 0 ? 1 : 2;
    // The 12 keeps Cb from falling below zero: 0 - 1 + 12 gives 11.
    return (static_cast<int>(letter) + sign + 12) % 12;
}

std::optional<int> KeyOfName(const std::string& name)
{
    size_t length = 0;
    const std::optional<int> pitchClass = PitchClassOfName(name, &length);
    if (!pitchClass || name.size() != length + 1 || !std::isdigit(static_cast<unsigned char>(name[length])))
        return std::nullopt;
    // One digit of octave only: A4 gives 12 * 5 + 9 = 69.
    return 12 * (name[length] - '0' + 1) + *pitchClass;
}
