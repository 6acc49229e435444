/*
 * Reads the game's data with the game's own loaders and checks what ties the files to each other
 * and to the code. One group of functions loads each kind of file and reports faults, which
 * HasNoFaults gathers and turns into failures. The other tests search the text of files with
 * regular expressions or go through templates and language tables. The paths are relative, so the
 * tests must run from the folder that holds data and game.
 */
#include "engine/animation/AnimatorMachine.h"
#include "engine/audio/effects/EffectShelf.h"
#include "engine/audio/music/TuneShelf.h"
#include "engine/data/DataNode.h"
#include "engine/data/Describe.h"
#include "engine/input/Action.h"
#include "engine/models/ModelView.h"
#include "engine/navigation/FloorMeasures.h"
#include "engine/people/PersonView.h"
#include "engine/physics/Layers.h"
#include "engine/render/ParticleEffect.h"
#include "engine/render/PictureSettings.h"
#include "engine/scene/World.h"
#include "game/canteen/StandData.h"
#include "game/canteen/StockPickableScript.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/clock/DayNightLightningPreset.h"
#include "game/core/items/BuildItem.h"
#include "game/core/items/DataManager.h"
#include "game/extensions/BrellineBaseItemData.h"
#include "game/pets/Pet.h"
#include "game/pets/PetData.h"
#include "game/pets/PetHouseData.h"
#include "game/quests/QuestNPC.h"
#include "game/quests/errands/MiniQuestData.h"
#include "game/shop/CaseConfig.h"
#include "game/ui/localisation/LanguageLibraryManager.h"
#include "tests/DataFaults.h"
#include "tests/GameTest.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <map>
#include <regex>
#include <set>

namespace
{
class Content : public GameTest
{
};

// Passes on the path below the folder without its extension: data/items/food/rice.json read from
// data/items gives "food/rice". Callers that need the file put the folder and ".json" back.
template <class Read> void ForEachFile(const std::string& folder, const Read& read)
{
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder))
        if (file.path().extension() == ".json")
            read(std::filesystem::relative(file.path(), folder).replace_extension().string());
}

// The results are dropped, because what matters here is the faults that get reported while
// reading.
template <class Asset> void LoadAll(const std::string& folder)
{
    ForEachFile(folder, [&](const std::string& name) { LoadAsset<Asset>(folder + '/' + name + ".json"); });
}

void CheckTexts(std::initializer_list<TextID> texts)
{
    for (const TextID& text : texts)
        if (!LanguageLibraryManager::HasText(text))
            ReportDataFault("data/LanguageLibrary needs a text " + text);
}

// The item is looked up by its ID and not by its path, so a file whose name differs from its
// itemID is reported here.
void ReadItem(const std::string& name)
{
    const BuildItem* const item = DataManager::GetBuildItemData(name);
    if (!item)
        return ReportDataFault("data/items/" + name + ".json must hold the item with the itemID " + name);
    item->IsValid();
    CheckTexts({item->itemNameID, item->itemDescriptionID});
}

void ReadStand(const std::string& name)
{
    const std::string file = "data/stands/" + name + ".json";
    const auto* const stand = LoadAsset<StandData>(file);
    // The null check must stay first, for the other conditions look into the stand. Returning here
    // also keeps the checks below from using a stand that was not loaded.
    if (!stand || std::string(stand->standID) != name || stand->tiers.empty())
        return ReportDataFault(file + " must hold the tiers of the stand with the standID " + name);
    CheckTexts({stand->standID});
    if (!Looks::Models().Make(stand->food).model)
        ReportDataFault(file + "/food finds no model \"" + stand->food + '"');
    // Each item's template must have a StockPickableScript with the stand's own stockType; one
    // without the script is reported as well, before its type is looked at.
    for (const BuildItem* item : stand->stockItems)
        if (const auto* stock = item->GetTemplate()->GetComponent<StockPickableScript>();
            !stock || stock->stockType != stand->stockType)
            ReportDataFault(file + "/stockItems holds " + item->itemID + ", which is no food for it");
}

void ReadSkin(const std::string& name)
{
    const std::string file = "data/skins/" + name + ".json";
    const auto* const skin = LoadAsset<BrellineBaseItemData>(file);
    // The name must match because looks are known by their itemID, and a look without a building
    // counts as a fault too.
    if (!skin || skin->itemID != name || !skin->building)
        return ReportDataFault(file + " must hold the building of the look with the itemID " + name);
    CheckTexts({skin->itemNameID});
}

// Found by its ID as items are, so the file name and the QuestID have to agree.
void ReadErrand(const std::string& name)
{
    const BaseMiniQuestData* const errand = DataManager::GetMiniQuestData(name);
    if (!errand)
        return ReportDataFault("data/errands/" + name + ".json must hold the errand with the QuestID " + name);
    CheckTexts({errand->QuestTitleID, errand->QuestDescID, errand->QuestPopUpTextID});
}

void ReadPet(const std::string& name)
{
    const std::string file = "data/pets/" + name + ".json";
    const auto* const pet = LoadAsset<PetData>(file);
    // The conditions run from left to right: first that there is a pet, then that it has a
    // template, and only then whether that template has a Pet component.
    if (!pet || pet->itemID != name || pet->TierData.empty() || !pet->GetTemplate()
        || !pet->GetTemplate()->GetComponent<Pet>())
        return ReportDataFault(file + " must hold the tiers and the object of the pet with the itemID " + name);
    CheckTexts({pet->itemNameID, pet->itemDescriptionID});
}

void ReadPetHouse(const std::string& name)
{
    const std::string file = "data/pethouses/" + name + ".json";
    const auto* const house = LoadAsset<PetHouseData>(file);
    if (!house || house->itemID != name || !house->GetTemplate())
        return ReportDataFault(file + " must hold the object of the pet house with the itemID " + name);
    CheckTexts({house->itemNameID, house->itemDescriptionID});
}

/// Everything in data/, as the game does.
void ReadAll()
{
    LanguageLibraryManager::Instance();  // first, for all others name texts and sounds
    AudioManager::Instance();
    Looks::Models();
    // The shelf is made and thrown away at once; making it is what reads the folder.
    EffectShelf("data/sound");
    TuneShelf("data/sound", /*soundFont*/ "");
    ReadActions("data/input.json");
    LoadAll<ParticleEffect>("data/look/effects");
    LoadAll<PictureSettings>("data/look/quality");
    Looks::Clothes();
    Looks::People();
    LoadAll<AnimatorMachine>("data/animators");
    GetLayer(0);  // which reads them all
    FloorMeasures::Get();
    LoadAll<DayNightLightningPreset>("data/presets");
    ForEachFile("data/items", ReadItem);
    ForEachFile("data/stands", ReadStand);
    LoadAll<CaseConfig>("data/boxes");
    ForEachFile("data/skins", ReadSkin);
    ForEachFile("data/errands", ReadErrand);
    ForEachFile("data/pets", ReadPet);
    ForEachFile("data/pethouses", ReadPetHouse);
    LoadAll<QuestChain>("data/quests");
    ForEachFile("data/scenes", World::CheckScene);
    ForEachFile("data/templates", World::GetTemplate);
}

/// Each with its file and place.
TEST_F(Content, HasNoFaults)
{
    // Each fault becomes a failure of its own and none stops the test, so one run lists them all.
    for (const std::string& fault : FaultsOf(ReadAll))
        ADD_FAILURE() << fault;
}

/// The player, the quests and all else that belongs to a game that is played.
TEST_F(Content, LetsNobodyPlayInTheMenu)
{
    // Goes through a component's fields by way of its own Describe and picks out one by its name.
    // The pointer leads into the component itself, so it holds only as long as the template does.
    struct SceneReader : Description
    {
        void VisitField(std::string_view name, void* value, DescribeAt) override
        {
            // The type is lost on the way here, so the cast relies on every field of this name
            // being a vector of SceneName.
            if (name == "sceneSelection")
                barred = static_cast<const std::vector<SceneName>*>(value);
        }
        const std::vector<SceneName>* barred = nullptr;  // if the component cares
    };
    const auto check = [](const std::string& name)
    {
        for (const auto& component : World::GetTemplate(name)->GetComponents())
        {
            SceneReader scenes;
            component->Describe(scenes);
            // Components without the field pass. One that has it must list both menus: with
            // MainMenu alone it fails for BuildRoom.
            for (const char* menu : {"MainMenu", "BuildRoom"})
                EXPECT_TRUE(!scenes.barred || std::ranges::count(*scenes.barred, menu, &SceneName::name) > 0)
                    << name << " may be in " << menu;
        }
    };
    ForEachFile("data/templates", check);
}

/// What the expression finds in the files of a folder, each with the place where it stands.
std::multimap<std::string, std::string> FindAll(const std::string& folder, const std::regex& expression)
{
    const std::set<std::string> readable = {".json", ".h", ".cpp"};
    std::multimap<std::string, std::string> all;
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder))
    {
        // Other kinds of files are not opened, and the loop below then finds no lines in them.
        std::ifstream lines(readable.contains(file.path().extension()) ? file.path() : "");
        std::string line;
        for (int number = 1; std::getline(lines, line); ++number)
            for (std::sregex_iterator found(line.begin(), line.end(), expression), end; found != end; ++found)
                all.emplace(found->str(1), file.path().string() + ':' + std::to_string(number));
    }
    return all;
}

TEST_F(Content, HasTheTextsThatScreensShow)
{
    // Both folders are searched, since such a tag can stand in a data file as well as in a string
    // in the code. From <text=Shop-Title> the id is Shop-Title.
    for (const char* folder : {"data", "game"})
        for (const auto& [id, place] : FindAll(folder, std::regex("<text=([\\w-]+)>")))
            EXPECT_TRUE(LanguageLibraryManager::HasText(id)) << place << " shows the text " << id;
}

TEST_F(Content, PutsTheSameValuesIntoTheTextsOfAllLanguages)
{
    const auto findPlaceholders = [](const std::string& text)
    {
        // The first expression is loose on purpose, so that it also catches badly written
        // placeholders for the second to refuse. {count} passes both, while {{count}}, %count% and
        // an unclosed {count are found and fail.
        const std::regex ofAnyKind("\\{+[^}]*\\}*|%\\w+%"), rightKind("\\{\\w+\\}");
        // As a set, it ignores order and repetition: a translation may move a placeholder or use
        // it twice, but may not lose one or add another.
        const std::set<std::string> found(std::sregex_token_iterator(text.begin(), text.end(), ofAnyKind), {});
        for (const std::string& placeholder : found)
            EXPECT_TRUE(std::regex_match(placeholder, rightKind)) << placeholder << " in: " << text;
        return found;
    };
    const auto check = [&](const std::string& name)
    {
        const DataNode table = DataNode::FromFile("data/LanguageLibrary/" + name + ".json");
        // A table is made of named sheets, each a list of rows, and both languages stand in the
        // same row. The StringID in the message tells which row to mend.
        for (const auto& [title, sheet] : table.Fields())
            for (const DataNode& row : sheet.Items())
                EXPECT_EQ(findPlaceholders(row["English"].Text()), findPlaceholders(row["Indonesia"].Text()))
                    << row["StringID"].Text();
    };
    ForEachFile("data/LanguageLibrary", check);
}

/// A misspelt id in the code would show only when a player gets there. What a new player has may come to data later.
TEST_F(Content, HasTheIdsThatCodeNames)
{
    // Takes in every quoted text in the data, keys as well as values, so an id counts as known
    // wherever it stands there.
    const auto inData = FindAll("data", std::regex("\"([^\"]+)\""));
    // Only quoted texts whose parts are joined by - or _ are taken for ids: "Old_Town" is checked,
    // "Town" and "old town" are not. Places in game/save are let through.
    for (const auto& [id, place] : FindAll("game", std::regex("\"([A-Za-z0-9]+([-_][A-Za-z0-9]+)+)\"")))
        EXPECT_TRUE(inData.contains(id) || place.starts_with("game/save/")) << place << " names " << id;
}

TEST_F(Content, GivesEachChestAnIdOfItsOwn)
{
    std::set<std::string> ids;
    // The expression expects one space after the colon and both parts on one line, so a change in
    // how the data is laid out would make it find nothing.
    for (const auto& [id, place] : FindAll("data", std::regex("\"chestID\": \"([^\"]+)\"")))
        EXPECT_TRUE(ids.insert(id).second) << place << " is not the only " << id;
    // Catches chests without an id, which the loop cannot see: five chests with four ids fail
    // here. It also fails if both searches do not cover the same chests.
    EXPECT_EQ(FindAll("data", std::regex("\"template\": \"(things/Chest)\"")).size(), ids.size());
}
}  // namespace
