#pragma once
#include "engine/audio/basics/Sound.h"

/// What can be said about a sound without hearing it.
struct Measures
{
    float seconds = 0;
    float loudness = 0;  // decibels, of the loudest 0.2 s
    float onPhone = 0;   // how loud it is from a small speaker, which plays no low tones
    float peak = 0;      // decibels
    float centre = 0;    // hertz: half of what ears hear lies below
    float edge = 0;      // how far the first and the last sample are from silence
};

/// The sound must have been made.
Measures Measure(const Sound& sound);
