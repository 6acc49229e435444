#pragma once
#include "engine/audio/basics/Sound.h"
#include "engine/audio/effects/EffectRecipe.h"

#include <map>
#include <string>

/// All effects of the game by their names.
class EffectShelf
{
public:
    /// Reads `materials.json` and every file in `effects/`.
    explicit EffectShelf(const std::string& dataFolder);

    SoundRef Find(const std::string& name) const;  // null if there is none of that name
    const std::map<std::string, SoundRef>& GetAll() const { return effects; }

private:
    SoundMaterials materials;
    std::map<std::string, SoundRef> effects;
};
