/*
 * Turns lines of number notation into notes with a start and a length in beats. BarsOf() writes
 * out patterns and repeats, ReadLine() cuts each bar into words of one beat, and a BeatReader
 * divides a word into equal slots. The readers add to the same WrittenLine, which lets a dot
 * prolong a note from an earlier beat or bar. Signs that mean nothing and bars of the wrong length
 * are reported on the data node.
 */
#include "engine/audio/music/Notation.h"

#include <cctype>
#include <cmath>
#include <cstdlib>
#include <sstream>

/// The texts between separators, without the spaces around them.
static std::vector<std::string> Split(const std::string& text, char separator)
{
    std::vector<std::string> pieces;
    std::stringstream stream(text);
    for (std::string piece; std::getline(stream, piece, separator);)
    {
        const size_t first = piece.find_first_not_of(' ');
        // Drops empty pieces. Double spaces thus add no beat and a closing | adds no bar, but an
        // empty bar between two | vanishes as well.
        if (first != std::string::npos)
            pieces.push_back(piece.substr(first, piece.find_last_not_of(' ') - first + 1));
    }
    return pieces;
}

/// The bars of a line. "groove*3" stands for three times the bars of the pattern "groove", "1 . 5 .*2" for two bars.
static std::vector<std::string> BarsOf(const std::string& line, const Patterns& patterns)
{
    std::vector<std::string> bars;
    for (const std::string& written : Split(line, '|'))
    {
        const size_t star = written.find('*');
        const std::string bar = written.substr(0, star);
        // The star must follow a pattern's name without a space, or the name is not found. A count
        // that is no number becomes 0 and drops the bar. Names and stars inside a pattern are not
        // expanded again.
        const int times = star == std::string::npos ? 1 : std::atoi(written.c_str() + star + 1);

        const auto pattern = patterns.find(bar);
        const std::vector<std::string> meant =
            pattern == patterns.end() ? std::vector{bar} : Split(pattern->second, '|');
        for (int time = 0; time < times; ++time)
            bars.insert(bars.end(), meant.begin(), meant.end());
    }
    return bars;
}

namespace
{
/// Reads the notes of one beat, which share it evenly.
class BeatReader
{
public:
    BeatReader(const std::string& word, double beat, WrittenLine& line) : word(word), line(line), start(beat) {}

    /// False if the word has a sign that means nothing.
    bool Read()
    {
        // Must come before the reading, as every slot gets the same length. "1(35)'2" has three
        // slots, so each lasts a third of a beat.
        length = 1.0 / CountSlots();
        for (place = 0; place < word.size();)
            if (!ReadSlot())
                return false;
        return true;
    }

private:
    static bool IsMark(char sign) { return std::string("',#b!?~").find(sign) != std::string::npos; }
    bool IsNote(char sign) const
    {
        // The cast is needed because these functions are undefined for negative chars. A 0 is no
        // note but a rest.
        return (std::isdigit(static_cast<unsigned char>(sign)) && sign != '0')
               || std::isalpha(static_cast<unsigned char>(sign));
    }

    int CountSlots() const
    {
        int slots = 0;
        bool isTogether = false;
        for (const char sign : word)
        {
            // A group counts once, at its opening bracket. Marks take no time.
            slots += !isTogether && !IsMark(sign) && sign != ')';
            isTogether = sign == '(' || (isTogether && sign != ')');
        }
        // A word of nothing but marks has no slots; 1 avoids dividing by zero.
        return std::max(slots, 1);
    }

    bool ReadSlot()
    {
        const char sign = word[place];
        if (sign == '(')
        {
            // Notes from this index on belong to the group. They share one start, since start
            // moves on only after the slot, and the marks behind the bracket reach them all.
            const size_t first = line.notes.size();
            for (++place; place < word.size() && word[place] != ')';)
                if (!ReadNote())
                    return false;
            // If the closing bracket is missing, place ends beyond the word, where the comparisons
            // with its size still stop the reading.
            ++place;
            ReadMarks(first);
        }
        else if (sign == '.')
        {
            Hold();
            ++place;
        }
        else if (sign == '0')
            ++place;
        else if (!ReadNote())
            return false;
        start += length;
        return true;
    }

    bool ReadNote()
    {
        if (!IsNote(word[place]))
            return false;
        line.notes.push_back({.sign = word[place++], .start = start, .length = length});
        ReadMarks(line.notes.size() - 1);
        return true;
    }

    /// Marks after a note are for it alone, those after ) for the whole group.
    void ReadMarks(size_t firstNote)
    {
        for (; place < word.size() && IsMark(word[place]); ++place)
            for (size_t i = firstNote; i < line.notes.size(); ++i)
            {
                WrittenNote& note = line.notes[i];
                const char mark = word[place];
                // Marks add up: two ' raise the note by two octaves, and ' with , cancel out.
                note.octave += (mark == '\'') - (mark == ',');
                note.sharp += (mark == '#') - (mark == 'b');
                note.hasGrace |= mark == '~';
                note.strength += static_cast<float>((mark == '!') - (mark == '?'));
            }
    }

    void Hold()
    {
        constexpr double Rounding = 1e-6;
        // Lengthens the notes that end right here, all of them if they are a group. After a rest
        // none do, so a dot there prolongs the silence. The rounding comes first, or a note made
        // of thirds could seem to be over already.
        for (auto note = line.notes.rbegin(); note != line.notes.rend(); ++note)
            if (std::fabs(note->start + note->length - start) < Rounding)
                note->length += length;
            else if (note->start + note->length < start)
                break;
    }

    const std::string& word;
    WrittenLine& line;
    double start, length = 1;
    size_t place = 0;
};
}

WrittenLine ReadLine(const DataNode& node, const Patterns& patterns, int beatsPerBar)
{
    std::string text = node.IsList() ? "" : node.Text();
    for (const DataNode& item : node.Items())
        text += item.Text() + "|";

    WrittenLine line;
    for (const std::string& bar : BarsOf(text, patterns))
    {
        const std::vector<std::string> words = Split(bar, ' ');
        if (static_cast<int>(words.size()) != beatsPerBar)
            node.Report("has a bar of " + std::to_string(words.size()) + " beats: " + bar);
        // The start is counted from the bar: the third word of the third bar in four beats starts
        // at 2 * 4 + 2 = 10. A bar of the wrong length therefore does not shift the later ones.
        for (size_t beat = 0; beat < words.size(); ++beat)
            if (!BeatReader(words[beat], line.bars * beatsPerBar + static_cast<double>(beat), line).Read())
                node.Report("has an unknown sign in " + words[beat]);
        ++line.bars;
    }
    return line;
}
