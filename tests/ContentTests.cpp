#include "engine/animation/AnimatorMachine.h"
#include "engine/audio/effects/EffectShelf.h"
#include "engine/audio/music/TuneShelf.h"
#include "engine/data/Describe.h"
#include "engine/input/Action.h"
#include "engine/models/ModelView.h"
#include "engine/navigation/FloorMeasures.h"
#include "engine/people/PersonView.h"
#include "engine/physics/Layers.h"
#include "engine/render/ParticleEffect.h"
#include "engine/scene/World.h"
#include "game/core/clock/DayNightLightningPreset.h"
#include "game/core/items/BuildItem.h"
#include "game/core/items/DataManager.h"
#include "tests/DataFaults.h"

#include <filesystem>
#include <gtest/gtest.h>

/// Reads everything in data/ as the game does. What is wrong there is listed with file and place.
TEST(Content, HasNoFaults)
{
    const auto forEachFile = [](const std::string& folder, const auto& read)
    {
        for (const auto& file : std::filesystem::recursive_directory_iterator(folder))
            if (file.path().extension() == ".json")
                read(std::filesystem::relative(file.path(), folder).replace_extension().string());
    };
    const auto readItem = [](const std::string& name)
    {
        if (const BuildItem* item = DataManager::GetBuildItemData(name))
            item->IsValid();
        else
            ReportDataFault("data/items/" + name + ".json must hold the item with the itemID " + name);
    };
    const auto readAll = [&]
    {
        Looks::Models();
        EffectShelf("data/sound");
        TuneShelf("data/sound", /*soundFont*/ "");
        ReadActions("data/input.json");
        forEachFile("data/look/effects",
                    [](const std::string& name) { LoadAsset<ParticleEffect>("data/look/effects/" + name + ".json"); });
        Looks::Clothes();
        Looks::People();
        forEachFile("data/animators",
                    [](const std::string& name) { LoadAsset<AnimatorMachine>("data/animators/" + name + ".json"); });
        GetLayer(0);  // which reads them all
        FloorMeasures::Get();
        forEachFile("data/presets", [](const std::string& name)
                    { LoadAsset<DayNightLightningPreset>("data/presets/" + name + ".json"); });
        forEachFile("data/items", readItem);
        forEachFile("data/scenes", World::CheckScene);
        forEachFile("data/templates", World::GetTemplate);
    };
    for (const std::string& fault : FaultsOf(readAll))
        ADD_FAILURE() << fault;
}
