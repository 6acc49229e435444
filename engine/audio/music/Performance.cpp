/*
 * Turns the written notes of a tune into key presses and releases that sound as if people played
 * them. Each part gets a Performer, which converts beats to seconds, adds swing, accents and small
 * delays, and appends a down move and an up move for each press. The moves are gathered part by
 * part, so only the sort at the end brings them into the order of time.
 */
#include "engine/audio/music/Performance.h"

#include "engine/audio/basics/SeededChance.h"
#include "engine/audio/basics/Sound.h"

#include <algorithm>
#include <cmath>

namespace
{
class Performer
{
public:
    Performer(const Tune& tune, int part) : tune(tune), part(part), chance(tune.name + tune.parts[part].name) {}

    void Play(const Note& note, std::vector<KeyMove>& moves)
    {
        const Instrument& instrument = *tune.parts[part].instrument;
        const double start = SecondsAt(note.start), end = SecondsAt(note.start + note.length);
        const double late = 0.006 * chance.Next();  // nobody is exact, and more would sound careless
        if (instrument.shake > 0)
            Shake(note, start + late, end, moves);
        else
            Press(note.key, Force(note), start + late, std::max(start + 0.05, end - 0.015), moves);
    }

private:
    double SecondsAt(double beat) const
    {
        // The tiny addition keeps a beat like 2.9999999 from counting as the end of beat 2.
        const double whole = std::floor(beat + 1e-6), share = beat - whole;
        // The delay is greatest at the half beat and gone at the next whole one. With swing 0.2
        // and tempo 120, beat 1.5 sounds like 1.7 and comes at 0.85 seconds instead of 0.75.
        const double late = tune.swing * (share < 0.5 ? 2 * share : 2 * (1 - share));
        return (whole + share + late) * 60 / tune.tempo;
    }

    int Force(const Note& note)
    {
        const double inBar = std::fmod(note.start, tune.beatsPerBar);
        const bool isOnBeat = std::fabs(inBar - std::round(inBar)) < 0.01;
        const float accent = inBar < 0.01 ? 7.0f : isOnBeat ? 0.0f : -7.0f;
        // Force swells over four bars and is greatest in the middle.
        const double phrase = std::fmod(note.start, 4 * tune.beatsPerBar) / (4 * tune.beatsPerBar);
        const float swell = 7 * static_cast<float>(std::sin(3.14159 * phrase));
        return std::clamp(static_cast<int>(78 + accent + swell + 20 * note.strength + 5 * chance.Next()), 20, 127);
    }

    /// Two bamboo tubes, an octave apart, knock in turn while somebody shakes their frame.
    void Shake(const Note& note, double start, double end, std::vector<KeyMove>& moves)
    {
        const int force = Force(note);
        const double gap = 1 / tune.parts[part].instrument->shake;
        bool isHighTube = false;
        // The second limit grants even the shortest note one knock; the first leaves out a knock
        // in the last half gap.
        for (double time = start; time < std::max(end - gap / 2, start + gap / 2); isHighTube = !isHighTube)
        {
            const bool isFirst = time == start;
            const float weaker = isFirst ? 0.0f : 16 + 8 * chance.Next();
            Press(note.key + (isHighTube ? 12 : 0), force - static_cast<int>(weaker) - (isHighTube ? 14 : 0), time,
                  time + gap * 1.6, moves);
            time += gap * (1 + 0.12 * chance.Next());
        }
    }

    void Press(int key, int force, double start, double end, std::vector<KeyMove>& moves) const
    {
        const auto frame = [](double seconds) { return static_cast<size_t>(std::max(0.0, seconds) * SampleRate); };
        // A weak knock on the high tube can fall to 0 or below, which would mean a release.
        moves.push_back({frame(start), part, key, std::max(force, 10)});
        moves.push_back({frame(end), part, key, 0});
    }

    const Tune& tune;
    int part;
    SeededChance chance;
};
}

std::vector<KeyMove> Perform(const Tune& tune)
{
    std::vector<KeyMove> moves;
    for (size_t part = 0; part < tune.parts.size(); ++part)
    {
        // A chance for each part keeps a change in one part from shifting the mistakes of the
        // others.
        Performer performer(tune, static_cast<int>(part));
        for (const Note& note : tune.parts[part].notes)
            performer.Play(note, moves);
    }
    // a key must go up before it goes down again
    std::stable_sort(moves.begin(), moves.end(),
                     [](const KeyMove& one, const KeyMove& other)
                     { return std::pair(one.frame, one.force > 0) < std::pair(other.frame, other.force > 0); });
    return moves;
}
