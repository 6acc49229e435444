#pragma once
#include "engine/audio/basics/Sound.h"
#include "engine/audio/music/Tune.h"

#include <string>

/// Plays a whole tune with the instruments of a sound font. The result loops without a seam.
/// Empty when the font cannot be read. Takes under a second; any thread will do.
SoundRef PlayTune(const Tune& tune, const std::string& soundFont);
