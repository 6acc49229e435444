#include "engine/audio/effects/EffectShelf.h"

#include "engine/audio/effects/EffectMaker.h"
#include "engine/audio/effects/RecipeReader.h"

#include <filesystem>

void EffectShelf::Fill(const std::string& dataFolder)
{
    const SoundMaterials materials = ReadMaterials(DataNode::FromFile(dataFolder + "/materials.json"));
    for (const auto& file : std::filesystem::directory_iterator(dataFolder + "/effects"))
        for (const EffectRecipe& recipe : ReadRecipes(DataNode::FromFile(file.path().string()), materials))
            if (!effects.emplace(recipe.name, MakeEffect(recipe)).second)
                ReportDataFault(file.path().filename().string() + ": " + recipe.name + " exists twice");
}

SoundRef EffectShelf::Find(const std::string& name) const
{
    const auto effect = effects.find(name);
    return effect == effects.end() ? nullptr : effect->second;
}
