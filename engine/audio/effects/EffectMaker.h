#pragma once
#include "engine/audio/basics/Sound.h"
#include "engine/audio/effects/EffectRecipe.h"

/// What a recipe sounds like. The same recipe always gives the same samples.
Samples MakeEffect(const EffectRecipe& recipe);
