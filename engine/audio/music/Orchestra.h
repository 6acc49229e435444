#pragma once
#include "engine/audio/basics/Sound.h"
#include "engine/audio/music/Tune.h"

#include <string>

/// Plays a whole tune with the instruments of a sound font, in stereo. The result loops without a seam.
/// Empty when the font cannot be read. Takes up to a second; any thread will do.
Samples PlayTune(const Tune& tune, const std::string& soundFont);
