/*
 * Reads materials and effect recipes from data files. Materials come first, because layers keep
 * pointers to the solids and vowels they name. What a node leaves out keeps the default of its
 * struct, and a faulty value is reported and replaced by something that can be played. ReadRecipes
 * reads each layer with ReadLayer, which leaves the choice of source to ReadSource and lists of
 * numbers to ReadList.
 */
#include "engine/audio/effects/RecipeReader.h"

#include "engine/audio/basics/Pitch.h"

#include <algorithm>
#include <fmt/format.h>
#include <tuple>

SoundMaterials ReadMaterials(const DataNode& file)
{
    file.AllowOnly({"solids", "vowels"});
    SoundMaterials materials;
    // A solid with an empty list gets no entry here, so a strike that names it is reported as
    // unknown.
    for (const auto& [name, partials] : file["solids"].Fields())
        for (const DataNode& partial : partials.Items())
        {
            // In the order of Partial: pitch, volume, length, each against the lowest tone.
            const glm::vec3 values = partial.Triple({1, 1, 1});
            materials.solids[name].push_back({values.x, values.y, values.z});
        }
    for (const auto& [name, bands] : file["vowels"].Fields())
    {
        const glm::vec3 hertz = bands.Triple({500, 1500, 2500});
        materials.vowels[name] = {{hertz.x, hertz.y, hertz.z}};
    }
    return materials;
}

/// Hertz, or the name of a note.
static float ReadPitch(const DataNode& node)
{
    if (!node.IsText())
        return node.Number(440);
    const std::optional<int> key = KeyOfName(node.Text());
    if (!key)
        node.Report("is no note: " + node.Text());
    // Key 69 is 440 Hz, the same that stands in for a missing number above.
    return HertzOfKey(static_cast<float>(key.value_or(69)));
}

// Fills values from a single value or a list, reading each with read. A missing node leaves them
// untouched, which is how low, high and band stay empty and their filters are skipped.
template <typename Read> static void ReadList(const DataNode& node, std::vector<float>& values, Read read)
{
    if (node.IsMissing())
        return;
    // What is given replaces the default as a whole and is not added to it.
    values.clear();
    if (!node.IsList())
        values.push_back(read(node));
    for (const DataNode& item : node.Items())
        values.push_back(read(item));
    if (values.empty())
    {
        node.Report("is empty");
        // A curve needs at least one point to be read at all.
        values.push_back(1);
    }
}

static void ReadCurve(const DataNode& node, Curve& curve)
{
    ReadList(node, curve.points, [](const DataNode& item) { return item.Number(); });
}

static Wave ReadWave(const DataNode& node)
{
    const std::map<std::string, Wave> waves = {
        {"sine", Wave::Sine}, {"triangle", Wave::Triangle}, {"saw", Wave::Saw}, {"pulse", Wave::Pulse}};
    const auto wave = waves.find(node.Text());
    if (wave != waves.end())
        return wave->second;
    node.Report("names an unknown wave: " + node.Text());
    return Wave::Sine;
}

// The first of tone, noise, strike and voice that is there decides, and the others are ignored.
// With none of them the layer stays a sine tone.
static void ReadSource(const DataNode& node, const SoundMaterials& materials, Layer& layer)
{
    if (node.Has("tone"))
    {
        layer.source = Source::Tone;
        layer.wave = ReadWave(node["tone"]);
    }
    else if (node.Has("noise"))
    {
        layer.source = Source::Noise;
        layer.grain = node["noise"].Number();
    }
    else if (node.Has("strike"))
    {
        layer.source = Source::Strike;
        const auto solid = materials.solids.find(node["strike"].Text());
        // The material stays null for an unknown solid, and MakeStrike then leaves the layer
        // silent.
        if (solid == materials.solids.end())
            node["strike"].Report("names an unknown solid: " + node["strike"].Text());
        else
            layer.material = &solid->second;
    }
    else if (node.Has("voice"))
    {
        layer.source = Source::Voice;
        // Each char is looked up as a name of its own, so only vowels with names of one char can
        // be reached. Two letters such as "ao" make the mouth glide from the first vowel to the
        // second.
        for (const char letter : node["voice"].Text())
        {
            const auto vowel = materials.vowels.find(std::string(1, letter));
            if (vowel == materials.vowels.end())
                node["voice"].Report(std::string("has an unknown vowel: ") + letter);
            else
                layer.vowels.push_back(&vowel->second);
        }
    }
    else
        node.Report("needs one of tone, noise, strike, voice");
}

static Layer ReadLayer(const DataNode& node, const SoundMaterials& materials)
{
    // A key that is read below must be listed here too.
    node.AllowOnly({"tone",   "noise",   "strike", "voice", "breath", "pitch",  "notes",
                    "wobble", "flutter", "rise",   "hold",  "fall",   "volume", "low",
                    "high",   "band",    "narrow", "at",    "times",  "every",  "vary"});
    Layer layer;
    ReadSource(node, materials, layer);
    layer.breath = node["breath"].Number(layer.breath);

    ReadList(node["pitch"], layer.pitch.points, ReadPitch);
    ReadList(node["notes"], layer.notes, ReadPitch);
    const glm::vec2 wobble = node["wobble"].Pair({layer.wobble, layer.wobbleRate});
    const glm::vec2 flutter = node["flutter"].Pair({layer.flutter, layer.flutterRate});
    std::tie(layer.wobble, layer.wobbleRate) = std::pair(wobble.x, wobble.y);
    std::tie(layer.flutter, layer.flutterRate) = std::pair(flutter.x, flutter.y);

    layer.rise = node["rise"].Number(layer.rise);
    layer.hold = node["hold"].Number(layer.hold);
    layer.fall = node["fall"].Number(layer.fall);
    ReadCurve(node["volume"], layer.volume);
    ReadCurve(node["low"], layer.low);
    ReadCurve(node["high"], layer.high);
    ReadCurve(node["band"], layer.band);
    layer.narrow = node["narrow"].Number(layer.narrow);

    layer.at = node["at"].Number(layer.at);
    // Needs the notes to be read before: three notes come three times unless the file says
    // otherwise. With times at 5 they start over, as 1, 2, 3, 1, 2.
    layer.times = node["times"].Count(std::max(1, static_cast<int>(layer.notes.size())));
    ReadCurve(node["every"], layer.every);
    layer.vary = node["vary"].Number(layer.vary);
    return layer;
}

std::vector<EffectRecipe> ReadRecipes(const DataNode& file, const SoundMaterials& materials)
{
    std::vector<EffectRecipe> recipes;
    for (const auto& [name, node] : file.Fields())
    {
        node.AllowOnly({"room", "echo", "loud", "vary", "round", "takes", "layers"});
        EffectRecipe recipe;
        recipe.room = node["room"].Number(recipe.room);
        const glm::vec2 echo = node["echo"].Pair({recipe.echo, recipe.echoTime});
        std::tie(recipe.echo, recipe.echoTime) = std::pair(echo.x, echo.y);
        recipe.loud = node["loud"].Number(recipe.loud);
        recipe.vary = node["vary"].Number(recipe.vary);
        recipe.round = node["round"].Number(recipe.round);
        for (const DataNode& layer : node["layers"].Items())
            recipe.layers.push_back(ReadLayer(layer, materials));
        if (recipe.layers.empty())
            node.Report("has no layers");
        const int takes = node["takes"].Count(1);
        // Takes share everything but the name, and the name seeds the chance in MakeEffect. So
        // three takes of "step" become "step 1" to "step 3" and differ only where chance has a
        // part: in noise, breath or vary.
        for (int take = 1; take <= takes; ++take)
        {
            recipe.name = takes > 1 ? fmt::format("{} {}", name, take) : name;
            recipes.push_back(recipe);
        }
    }
    return recipes;
}
