#pragma once
#include "engine/audio/effects/EffectRecipe.h"
#include "engine/data/DataNode.h"

SoundMaterials ReadMaterials(const DataNode& file);

/// `materials` must outlive the recipes.
std::vector<EffectRecipe> ReadRecipes(const DataNode& file, const SoundMaterials& materials);
