#pragma once
#include "engine/audio/basics/Sound.h"
#include "engine/audio/music/Harmony.h"
#include "engine/audio/music/Instrument.h"

#include <array>
#include <string>
#include <vector>

struct Note
{
    double start = 0, length = 1;  // beats
    int key = 60;
    float strength = 0;  // -1 soft to 1 strong
};

struct Part
{
    std::string name;
    const Instrument* instrument = nullptr;
    bool followsChords = false;  // its digits count from the root of the chord, not from the key
    float volume = 0;            // decibels
    std::vector<Note> notes;
};

/// A composition, all patterns and repeats written out.
struct Tune
{
    std::string name;
    float tempo = 100;  // beats a minute
    float swing = 0;    // how late the second half of a beat comes, as a share of the beat
    float loud = 0;     // decibels above what all tunes share
    int beatsPerBar = 4;
    int bars = 0;
    std::array<double, 12> tuning = {};  // cents that each pitch class differs from the piano
    std::vector<Chord> chords;
    std::vector<Part> parts;

    int Beats() const { return bars * beatsPerBar; }
    float Seconds() const { return static_cast<float>(Beats()) * 60 / tempo; }
    size_t Frames() const { return static_cast<size_t>(Seconds() * SampleRate); }
};
