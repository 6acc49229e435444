#pragma once
#include "engine/audio/basics/Sound.h"
#include "engine/audio/effects/EffectRecipe.h"
#include "engine/data/DataNode.h"

#include <map>
#include <string>

/// All effects of the game by their names, made when the game starts.
class EffectShelf
{
public:
    /// Reads `materials.json` and every file in `effects/`.
    void Fill(const std::string& dataFolder);

    /// Empty if there is none of that name; the mixer plays nothing then.
    SoundRef Find(const std::string& name) const;
    const std::map<std::string, SoundRef>& All() const { return effects; }

private:
    std::map<std::string, SoundRef> effects;
};
