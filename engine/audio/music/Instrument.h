#pragma once
#include "engine/data/DataNode.h"

#include <map>
#include <string>

/// Something of the sound font, and how we like it to be played.
struct Instrument
{
    int program = 0;
    int lowest = 0, highest = 127;  // keys
    int octave = 0;                 // where it reads its notes
    float volume = 0;               // decibels
    float pan = 0;                  // -1 left, 1 right
    float room = 0.3f;
    float vibrato = 0;
    float shake = 0;            // strikes a second: an angklung sounds only while it is shaken
    std::map<char, int> drums;  // a kit: letters and keys

    bool IsKit() const { return !drums.empty(); }
};

using InstrumentBook = std::map<std::string, Instrument>;

InstrumentBook ReadInstruments(const DataNode& file);
