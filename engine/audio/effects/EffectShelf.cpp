/*
 * Reads the materials and recipes at the start and keeps one sound for each name. The samples
 * themselves are made later, when a sound is first needed.
 */
#include "engine/audio/effects/EffectShelf.h"

#include "engine/audio/effects/EffectMaker.h"
#include "engine/audio/effects/RecipeReader.h"

#include <filesystem>

EffectShelf::EffectShelf(const std::string& dataFolder)
    : materials(ReadMaterials(DataNode::FromFile(dataFolder + "/materials.json")))
{
    for (const auto& file : std::filesystem::directory_iterator(dataFolder + "/effects"))
        for (const EffectRecipe& recipe : ReadRecipes(DataNode::FromFile(file.path().string()), materials))
        {
            // The recipe is copied, but its layers point into materials, so the shelf must live as
            // long as a sound may still be made.
            const auto make = [recipe] { return MakeEffect(recipe); };
            const auto effect = std::make_shared<Sound>(SoundGroup::Effects, /*channels*/ 1, make);
            effect->vary = recipe.vary;
            // The first of two equal names stays. Folder order is not fixed, so across files
            // either may be the first.
            if (!effects.emplace(recipe.name, effect).second)
                ReportDataFault(file.path().string() + ": " + recipe.name + " exists twice");
        }
}

SoundRef EffectShelf::Find(const std::string& name) const
{
    const auto effect = effects.find(name);
    return effect == effects.end() ? nullptr : effect->second;
}
