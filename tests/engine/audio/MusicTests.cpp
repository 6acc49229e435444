/*
 * Judges the real tunes of the game as written music, and tests the way from notation to samples.
 * The Music fixture reads the instruments first, because ReadTune needs them, and then each file
 * in the tunes folder. Length, harmony and melody are checked on the notes alone, without playing
 * them. Other tests render a small tune through a sound font, do without the font, or read single
 * lines of notation.
 */
#include "engine/audio/music/Notation.h"
#include "engine/audio/music/Orchestra.h"
#include "engine/audio/music/TuneReader.h"
#include "engine/audio/music/TuneShelf.h"
#include "tests/DataFaults.h"

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <gtest/gtest.h>
#include <set>

/// The real tunes of the game.
class Music : public testing::Test
{
protected:
    Music()
    {
        const std::string folder = "data/sound";
        instruments = ReadInstruments(DataNode::FromFile(folder + "/instruments.json"));
        for (const auto& file : std::filesystem::directory_iterator(folder + "/tunes"))
            tunes.push_back(ReadTune(DataNode::FromFile(file.path().string()), instruments));
    }

    InstrumentBook instruments;
    std::vector<Tune> tunes;
};

static bool IsHeardAt(const Note& note, double beat)
{
    // The end does not count: a note from beat 0 to 2 is heard at 0 but not at 2.
    return note.start <= beat + 0.15 && note.start + note.length > beat + 0.15;  // after a grace note
}

static bool IsSemitone(int key, int other)
{
    // Octaves are left out, so 13 keys apart counts like 1. A distance of 11 is a semitone too,
    // turned round: C at 60 and B at 71.
    const int distance = std::abs(key - other) % 12;
    return distance == 1 || distance == 11;
}

/// "tune 65 with F" for each written melody note that rubs against the harmony or another melody on a strong beat.
static std::vector<std::string> Clashes(const Tune& tune)
{
    std::vector<std::string> clashes;
    // Every second beat, from the first on, counts as strong.
    for (int beat = 0; beat < tune.Beats(); beat += 2)
    {
        // What sounds at this beat, by name and key. Chord tones go in first and each melody note
        // after its own comparison, so two melodies are compared once and not twice.
        std::vector<std::pair<std::string, int>> heard;
        for (const Chord& chord : tune.chords)
            if (IsHeardAt({.start = chord.start, .length = chord.length}, beat))
                for (const int step : {0, chord.third, chord.fifth})
                    heard.emplace_back("chord", chord.root + step);
        for (const Part& part : tune.parts)
            for (const Note& note : part.notes)
                if (!part.followsChords && !part.instrument->IsKit() && IsHeardAt(note, beat))
                {
                    // Bars and beats are counted from 1 in the message: beat 6 with four to the
                    // bar is bar 2, beat 3.
                    for (const auto& [name, key] : heard)
                        if (IsSemitone(note.key, key))
                            clashes.push_back(part.name + " against " + name + " in bar "
                                              + std::to_string(beat / tune.beatsPerBar + 1) + ", beat "
                                              + std::to_string(beat % tune.beatsPerBar + 1));
                    heard.emplace_back(part.name, note.key);
                }
    }
    return clashes;
}

TEST_F(Music, HasAllTunesInALengthThatDoesNotTire)
{
    const std::set<std::string> ofThings{"Piano", "Gramophone", "Jar choir", "Little shadows", "Little town"};
    std::set<std::string> names;
    for (const Tune& tune : tunes)
    {
        SCOPED_TRACE(tune.name);
        names.insert(tune.name);
        const bool isHeardOnce = tune.name.starts_with("Spot") || tune.name == "Busker";
        const bool isOfThing = ofThings.contains(tune.name);  // whoever wants more plays on
        // Pieces heard once last 5 to 10 s, those of things 10 to 90 s, and the others 45 to 90 s.
        EXPECT_GE(tune.Seconds(), isHeardOnce ? 5 : isOfThing ? 10 : 45);
        EXPECT_LE(tune.Seconds(), isHeardOnce ? 10 : 90);
    }
    // Compares whole sets, so a new tune must be entered here just as a missing one is noticed.
    EXPECT_EQ(names, (std::set<std::string>{"Menu BGM",     "Day BGM",          "Night BGM",   "Fight Theme",
                                            "Horror BGM",   "Ch2 Ending",       "bgmwin",      "Fishing BGM",
                                            "Treasure BGM", "Party BGM",        "Market BGM",  "Busker",
                                            "Spot boxes",   "Spot bus",         "Spot optics", "Spot orange cat",
                                            "Spot satay",   "Spot school fair", "Piano",       "Gramophone",
                                            "Jar choir",    "Little shadows",   "Little town"}));
}

TEST_F(Music, MelodiesAgreeWithTheHarmonyOnStrongBeats)
{
    for (const Tune& tune : tunes)
        if (!tune.chords.empty())  // gamelan has no chords, and rubs as it likes
            for (const std::string& clash : Clashes(tune))
                ADD_FAILURE() << tune.name << ": " << clash;
}

TEST_F(Music, MelodiesCanBeHummed)
{
    for (const Tune& tune : tunes)
        for (const Part& part : tune.parts)
        {
            if (part.name != "tune" || tune.name == "Fight Theme")  // nobody hums in a fight
                continue;
            SCOPED_TRACE(tune.name);
            // The extremes start at the wrong ends, so that the first note sets both.
            int wideSteps = 0, lowest = 127, highest = 0;
            for (size_t i = 0; i < part.notes.size(); ++i)
            {
                const int step = i == 0 ? 0 : std::abs(part.notes[i].key - part.notes[i - 1].key);
                EXPECT_LE(step, 12);
                // Wider than a fifth, which is 7 semitones; the comparison adds 1 when true.
                wideSteps += step > 7;
                lowest = std::min(lowest, part.notes[i].key);
                highest = std::max(highest, part.notes[i].key);
            }
            // Whole division: 47 notes allow 4 wide steps, and fewer than 10 allow none.
            EXPECT_LE(wideSteps, static_cast<int>(part.notes.size()) / 10);
            EXPECT_LE(highest - lowest, 19);  // an octave and a half
        }
}

/// A gong that is struck near the end rings on over the beginning, as if the players had gone on.
TEST_F(Music, LoopsWithoutASeam)
{
    // The gong is struck on the third of four beats, 1 s before the end. The bar begins with
    // rests, so whatever sounds there is the ringing brought round.
    const std::string written = R"({
        "name": "gong", "tempo": 120, "form": "A", "players": { "gong": { "plays": "gong" } },
        "sections": { "A": { "bars": 1, "gong": "0 0 1 ." } } })";
    const Tune tune = ReadTune(DataNode::FromText(written, "gong.json"), instruments);
    const Samples samples = PlayTune(tune, "/usr/share/sounds/sf2/TimGM6mb.sf2");
    // Four beats at 120 a minute are 2 s, times two channels; the ringing adds no length.
    ASSERT_EQ(samples.size(), 2 * 2 * SampleRate);

    const size_t moment = 2 * SampleRate / 20;
    const auto loudestFrom = [&](size_t begin)
    { return *std::max_element(samples.begin() + begin, samples.begin() + begin + moment); };
    EXPECT_NEAR(loudestFrom(0), loudestFrom(samples.size() - moment), 0.5f * loudestFrom(0));

    // The largest step on one side near the beginning is the measure for the seam, where the first
    // left sample follows the last left one, at size - 2.
    int largestStep = 0;
    for (size_t i = 2; i < moment; ++i)
        largestStep = std::max(largestStep, std::abs(samples[i] - samples[i - 2]));
    EXPECT_LE(std::abs(samples[0] - samples[samples.size() - 2]), 2 * largestStep);
}

TEST_F(Music, IsMissedOnceWithoutASoundFont)
{
    const LogCatcher log;
    // Two tunes are made without the font, yet the shelf complains once and not for each.
    TuneShelf shelf("data/sound", "no such font.sf2");
    for (const char* name : {"Day BGM", "Night BGM"})
        shelf.Find(name)->Make();
    EXPECT_EQ(log.lines, std::vector<std::string>{"There is no music: no such font.sf2 cannot be read"});
    EXPECT_GT(shelf.Find("Day BGM")->Seconds(), 45);  // it takes its time in silence
}

TEST(MusicNotation, SharesBeatsAndReportsWhatItCannotRead)
{
    const auto read = [&](const std::string& line) {
        // Wraps the line in quotes to make it a JSON string, and knows one named pattern,
        // "groove", in bars of four beats.
        return ReadLine(DataNode::FromText('"' + line + '"', "tune.json"), {{"groove", "1 1 1 1"}}, 4);
    };

    // The first bar gives four notes: 5 held for a beat and a half, 3 an octave higher, and 1 and
    // 3 struck together. The groove adds 2 * 4, and the last bar only holds, which makes 12 notes
    // in 1 + 2 + 1 bars.
    const WrittenLine line = read("5 .3' (13)! 0 | groove*2 | . . 0 0");
    EXPECT_EQ(line.bars, 4);
    ASSERT_EQ(line.notes.size(), 12u);
    EXPECT_DOUBLE_EQ(line.notes[0].length, 1.5);
    EXPECT_DOUBLE_EQ(line.notes[1].start, 1.5);
    EXPECT_EQ(line.notes[1].octave, 1);
    EXPECT_DOUBLE_EQ(line.notes[3].start, 2);  // together with the one before
    EXPECT_EQ(line.notes[2].strength, 1);
    // The last note of the groove lasts its own beat and the two dots after the bar line.
    EXPECT_DOUBLE_EQ(line.notes.back().length, 3);

    const auto faults = FaultsOf(
        [&]
        {
            read("1 2 3");
            // Four signs fill the bar, so the length is right and the unknown sign is the one
            // fault.
            read("1 2 3 &");
        });
    ASSERT_EQ(faults.size(), 2u);
    EXPECT_EQ(faults[0], "tune.json: has a bar of 3 beats: 1 2 3");
    EXPECT_EQ(faults[1], "tune.json: has an unknown sign in &");
}
