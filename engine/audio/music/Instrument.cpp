/*
 * Reads the instrument book from a data file, one Instrument for each named field.
 */
#include "engine/audio/music/Instrument.h"

#include "engine/audio/basics/Pitch.h"

InstrumentBook ReadInstruments(const DataNode& file)
{
    InstrumentBook book;
    for (const auto& [name, node] : file.Fields())
    {
        node.AllowOnly({"program", "range", "octave", "volume", "pan", "room", "vibrato", "shake", "drums"});
        Instrument instrument;
        instrument.program = node["program"].Count();
        if (node.Has("range"))
        {
            // A name that is no key leaves that end of the range open, at 0 or 127.
            instrument.lowest = KeyOfName(node["range"][0].Text()).value_or(0);
            instrument.highest = KeyOfName(node["range"][1].Text()).value_or(127);
        }
        instrument.octave = node["octave"].Count();
        instrument.volume = node["volume"].Number();
        instrument.pan = node["pan"].Number();
        instrument.room = node["room"].Number(instrument.room);
        instrument.vibrato = node["vibrato"].Number();
        instrument.shake = node["shake"].Number();
        // Just the first character of a drum's name counts, and a later one with the same
        // character replaces it. A single entry already makes the instrument a kit, which
        // Orchestra seats on a drum channel.
        for (const auto& [letter, key] : node["drums"].Fields())
            instrument.drums[letter[0]] = key.Count();
        book[name] = instrument;
    }
    return book;
}
