/*
 * Builds a tune by writing out its sections in the order of the form. Scale and players come
 * first, because sections need the tonic and the parts. Each section then adds its chords before
 * its notes, since parts that follow the chords look them up, and moves the bar count on for the
 * next section. Faults are reported at their data node, and reading goes on without the faulty
 * piece or with a fallback.
 */
#include "engine/audio/music/TuneReader.h"

#include "engine/audio/basics/Pitch.h"
#include "engine/audio/music/Harmony.h"
#include "engine/audio/music/Notation.h"

#include <cmath>
#include <optional>
#include <sstream>

namespace
{
class TuneReader
{
public:
    TuneReader(const DataNode& file, const InstrumentBook& instruments) : file(file), instruments(instruments) {}

    Tune Read()
    {
        file.AllowOnly(
            {"name", "tempo", "beats", "swing", "loud", "key", "scale", "players", "patterns", "sections", "form"});
        tune.name = file["name"].Text();
        tune.tempo = file["tempo"].Number(tune.tempo);
        tune.swing = file["swing"].Number();
        tune.loud = file["loud"].Number();
        tune.beatsPerBar = file["beats"].Count(tune.beatsPerBar);
        patterns = file["patterns"].Texts();
        ReadScale();
        ReadPlayers();

        std::stringstream form(file["form"].Text());
        for (std::string section; form >> section;)
            if (file["sections"].Has(section))
                ReadSection(file["sections"][section]);
            else
                file["form"].Report("names an unknown section: " + section);
        // A member is not moved by a plain return, so this saves a copy of all notes. The reader
        // can be used only once.
        return std::move(tune);
    }

private:
    void ReadScale()
    {
        const std::string name = file["scale"].Text("major");
        if (const std::optional<Scale> known = ScaleOfName(name))
            scale = *known;
        else
            file["scale"].Report("names an unknown scale: " + name);

        const int pitchClass = PitchClassOfName(file["key"].Text("C")).value_or(0);
        // Pitch classes above 6 go below middle C, so that the tonic stays near it: 7 gives 55,
        // while 6 gives 66.
        tonic = 60 + (pitchClass > 6 ? pitchClass - 12 : pitchClass);
        // Steps that lie between piano keys go to the nearest key, and the rest becomes its
        // tuning. A step of 386 cents is played 4 keys above the tonic, and that pitch class gets
        // -14 cents.
        for (const double cents : scale)
            tune.tuning[(pitchClass + std::lround(cents / 100)) % 12] = cents - 100 * std::round(cents / 100);
    }

    void ReadPlayers()
    {
        for (const auto& [name, node] : file["players"].Fields())
        {
            node.AllowOnly({"plays", "follows", "volume"});
            const auto instrument = instruments.find(node["plays"].Text());
            // A player without a known instrument gets no part, so its lines in the sections are
            // reported as well.
            if (instrument == instruments.end())
                node["plays"].Report("names an unknown instrument: " + node["plays"].Text());
            else
                tune.parts.push_back(
                    {name, &instrument->second, node["follows"].Text() == "chords", node["volume"].Number(), {}});
        }
    }

    /// A section may be like another one and write only what differs.
    const DataNode& LineOf(const DataNode& section, const std::string& name) const
    {
        constexpr int MostSteps = 8;  // sections that are like each other in a ring must end too
        const DataNode* owner = &section;
        // Goes from section to section until one has the line. If B is like A and writes only
        // chords, its bars come from A. If none has it, the result is a missing node.
        for (int step = 0; step < MostSteps && !owner->Has(name) && owner->Has("like"); ++step)
            owner = &file["sections"][(*owner)["like"].Text()];
        return (*owner)[name];
    }

    void ReadSection(const DataNode& section)
    {
        for (const auto& [name, line] : section.Fields())
            if (name != "bars" && name != "like" && name != "chords" && !IsPlayer(name))
                line.Report("is no player");
        if (section.Has("like") && !file["sections"].Has(section["like"].Text()))
            section["like"].Report("names an unknown section: " + section["like"].Text());

        const int bars = LineOf(section, "bars").Count(8);
        // Must come before the parts: KeyInChord searches the chords that are written so far.
        ReadChords(LineOf(section, "chords"), bars);
        // A player without a line here or in the sections that this one is like stays silent.
        for (Part& part : tune.parts)
            if (const DataNode& line = LineOf(section, part.name); !line.IsMissing())
                ReadPart(part, line, bars);
        // Comes last, because chords and notes of this section count their beats from the old
        // value.
        tune.bars += bars;
    }

    bool IsPlayer(const std::string& name) const
    {
        for (const Part& part : tune.parts)
            if (part.name == name)
                return true;
        return false;
    }

    /// The chords of a bar share it evenly; too few bars are repeated.
    void ReadChords(const DataNode& node, int bars)
    {
        // There is one bar from the start, so the modulo below never divides by zero, even for an
        // empty text.
        std::vector<std::vector<std::string>> written(1);
        std::stringstream words(node.Text());
        for (std::string word; words >> word;)
            if (word == "|")
                written.emplace_back();
            else
                written.back().push_back(word);

        for (int bar = 0; bar < bars; ++bar)
        {
            // With 2 written bars, bar 5 takes the second one again, as 5 % 2 is 1.
            const std::vector<std::string>& names = written[bar % written.size()];
            // Two chords in a bar of 4 beats get 2 beats each.
            const double length = static_cast<double>(tune.beatsPerBar) / static_cast<double>(names.size());
            double start = (tune.bars + bar) * tune.beatsPerBar;
            for (const std::string& name : names)
            {
                const std::optional<Chord> chord = ChordOfName(name);
                if (!chord)
                    node.Report("has an unknown chord: " + name);
                // An unknown chord still takes its time as a default one, so that those after it
                // keep their places.
                tune.chords.push_back(chord.value_or(Chord()));
                tune.chords.back().start = start;
                tune.chords.back().length = length;
                start += length;
            }
        }
    }

    /// A line that is shorter than its section is repeated.
    void ReadPart(Part& part, const DataNode& node, int bars)
    {
        const WrittenLine line = ReadLine(node, patterns, tune.beatsPerBar);
        // The test for 0 must come first: it guards the division here and keeps the loop below
        // from running forever. A line of 2 bars fills 8 by sounding four times, while one of 3 is
        // refused.
        if (line.bars == 0 || bars % line.bars != 0)
        {
            node.Report("has " + std::to_string(line.bars) + " bars, which do not fill " + std::to_string(bars));
            return;
        }
        for (int bar = 0; bar < bars; bar += line.bars)
            for (WrittenNote written : line.notes)
            {
                written.start += (tune.bars + bar) * tune.beatsPerBar;
                AddNote(part, written, node);
            }
    }

    void AddNote(Part& part, const WrittenNote& written, const DataNode& node)
    {
        const std::optional<int> key = KeyOf(part, written);
        if (!key || *key < part.instrument->lowest || *key > part.instrument->highest)
        {
            // Counts from 1 through the whole tune, not through the section: beat 40 with 4 beats
            // a bar is in bar 11.
            const std::string place =
                " in bar " + std::to_string(static_cast<int>(written.start) / tune.beatsPerBar + 1);
            node.Report(std::string(key ? "is out of the instrument's range: " : "has an unknown note: ") + written.sign
                        + place);
            return;
        }
        Note note = {written.start, written.length, *key, written.strength};
        // A grace note is the next degree above, played softly for 0.12 beats. The main note
        // starts later by as much and gets shorter, so its end stays where it was.
        if (written.hasGrace)
        {
            constexpr double GraceBeats = 0.12;
            WrittenNote above = written;
            // After '7' comes '1' an octave higher. After '8' comes '9', which has no key on a
            // melodic instrument, so the grace falls back to the main key.
            above.sign = written.sign == '7' ? '1' : static_cast<char>(written.sign + 1);
            above.octave += written.sign == '7';
            part.notes.push_back({note.start, GraceBeats, KeyOf(part, above).value_or(*key), -0.5f});
            note.start += GraceBeats;
            note.length -= GraceBeats;
        }
        part.notes.push_back(note);
    }

    std::optional<int> KeyOf(const Part& part, const WrittenNote& written) const
    {
        // In a kit each sign names a drum directly; octave and sharp have no effect.
        if (part.instrument->IsKit())
        {
            const auto drum = part.instrument->drums.find(written.sign);
            return drum == part.instrument->drums.end() ? std::nullopt : std::optional(drum->second);
        }
        // Without this test KeyInChord would take the front of an empty list.
        const bool hasNoChord = part.followsChords && tune.chords.empty();
        if (hasNoChord || written.sign < '1' || written.sign > '8')
            return std::nullopt;
        const int shift = 12 * (part.instrument->octave + written.octave) + written.sharp;
        return shift + (part.followsChords ? KeyInChord(written) : KeyInScale(written));
    }

    int KeyInScale(const WrittenNote& written) const
    {
        const int step = written.sign - '1';
        // Degree 8 is step 7 and wraps to the first step an octave up: with tonic 60 and a scale
        // that begins at 0 it gives 72.
        return tonic + 12 * (step / 7) + static_cast<int>(std::lround(scale[step % 7] / 100));
    }

    int KeyInChord(const WrittenNote& written) const
    {
        const Chord* chord = &tune.chords.front();
        // Chords stand in the order of their starts, so the last match is the one that sounds. The
        // tolerance absorbs rounding where a bar is split into uneven fractions such as thirds.
        for (const Chord& next : tune.chords)
            if (next.start <= written.start + 0.001)
                chord = &next;
        // Degrees 3, 5 and 7 change with the chord; the others keep a fixed distance from its
        // root.
        const int steps[] = {0, 2, chord->third, 5, chord->fifth, 9, chord->seventh, 12};
        constexpr int LowestRoot = 4;  // E: below it basses growl and guitars have no strings
        // Roots 0 to 3 move up an octave, so the root key lies between 52 and 63: root 4 gives 52,
        // root 3 gives 63.
        return 48 + (chord->root < LowestRoot ? chord->root + 12 : chord->root) + steps[written.sign - '1'];
    }

    const DataNode& file;
    const InstrumentBook& instruments;
    Patterns patterns;
    Scale scale = {};
    int tonic = 60;
    Tune tune;
};
}

Tune ReadTune(const DataNode& file, const InstrumentBook& instruments) { return TuneReader(file, instruments).Read(); }
