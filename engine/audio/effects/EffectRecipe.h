#pragma once
#include "engine/audio/effects/Curve.h"

#include <map>
#include <string>
#include <vector>

/// One of the tones in which a struck thing rings, against its lowest one.
struct Partial
{
    float pitch = 1, volume = 1, length = 1;
};

using Material = std::vector<Partial>;

/// Where the mouth lets a voice through: three bands of tones.
struct Vowel
{
    float hertz[3] = {500, 1500, 2500};
};

enum class Source
{
    Tone,    // steady: sine, triangle, saw, pulse
    Noise,   // wind, paper, cloth, sand
    Strike,  // something solid is hit and rings
    Voice    // a throat and a mouth
};

enum class Wave
{
    Sine,      // pure, like a whistle
    Triangle,  // round, like a clay flute
    Saw,       // bright, like a trumpet
    Pulse      // nasal, like a reed
};

/// One line of a recipe: a source, how it is shaped, and how often it comes.
struct Layer
{
    Source source = Source::Tone;
    Wave wave = Wave::Sine;  // of a tone
    float grain = 0;         // of noise: crackles a second, 0 = smooth
    const Material* material = nullptr;
    std::vector<const Vowel*> vowels;
    float breath = 0.1f;  // of a voice: share of noise

    Curve pitch = {{440}};                // hertz
    std::vector<float> notes;             // hertz; one for each time, in place of the pitch
    float wobble = 0, wobbleRate = 6;     // semitones, hertz
    float flutter = 0, flutterRate = 20;  // share of the volume, hertz

    float rise = 0.002f, hold = 0, fall = 0.2f;  // seconds
    Curve volume = {{1}};
    Curve low, high, band;  // filters in hertz: lets pass what is lower, higher, near
    float narrow = 1;       // of the filters: 1 wide, 20 whistles

    float at = 0;  // seconds
    int times = 1;
    Curve every = {{0.1f}};  // seconds from one time to the next
    float vary = 0;          // how much the times differ by chance, 0 to 1

    float Length() const { return rise + hold + fall; }
};

struct EffectRecipe
{
    std::string name;
    std::vector<Layer> layers;
    float room = 0.12f;  // share of the echoes of a small room
    float echo = 0, echoTime = 0.15f;
    float loud = 0;   // decibels above what all effects share
    float vary = 0;   // the share by which its pitch differs each time it is played
    float round = 0;  // seconds until it begins again, if it goes on without an end
};

/// Everything the recipes of effects may refer to.
struct SoundMaterials
{
    std::map<std::string, Material> solids;
    std::map<std::string, Vowel> vowels;
};
