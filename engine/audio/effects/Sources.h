#pragma once
#include "engine/audio/basics/SeededChance.h"
#include "engine/audio/effects/EffectRecipe.h"

#include <vector>

/// The raw samples of one time of a layer, before envelope and filters. `pitchFactor` moves all of its pitches.
std::vector<float> MakeSource(const Layer& layer, const Curve& pitch, float pitchFactor, SeededChance& chance);
