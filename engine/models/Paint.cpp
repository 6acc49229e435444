/*
 * Turns paint words into paints. Words can be the name of a slot, the name of a paint, a hex
 * colour, or a mix of three parts such as main*white*0.5. PaintBook fills its table in Read; Knows
 * tells whether words can be resolved, and Mix resolves them, with pink for what it cannot find.
 */
#include "engine/models/Paint.h"

#include "engine/data/DataNode.h"

#include <sstream>

// Empty text gives no parts at all, and a star at the very end adds no empty part.
static std::vector<std::string> SplitAtStars(const std::string& words)
{
    std::vector<std::string> parts;
    std::stringstream stream(words);
    for (std::string part; std::getline(stream, part, '*');)
        parts.push_back(part);
    return parts;
}

static bool IsHexColor(const std::string& text)
{
    return text.size() == 7 && text[0] == '#' && text.find_first_not_of("0123456789ABCDEFabcdef", 1) == text.npos;
}

glm::vec3 ColorFromHex(const std::string& hex)
{
    const unsigned value = IsHexColor(hex) ? std::stoul(hex.substr(1), nullptr, 16) : 0xFF00FF;  // pink: seen at once
    // #D2504A gives 210, 80 and 74, each divided by 255.
    return glm::vec3(value >> 16 & 255, value >> 8 & 255, value & 255) / 255.0f;
}

// Each part is replaced once, and what a slot holds is not looked up again: if main is red,
// main*white*0.5 becomes red*white*0.5.
std::string FillSlots(const std::string& words, const Slots& slots)
{
    std::string filled;
    for (const std::string& part : SplitAtStars(words))
    {
        const auto slot = slots.find(part);
        filled += (filled.empty() ? "" : "*") + (slot == slots.end() ? part : slot->second);
    }
    return filled;
}

void PaintBook::Read(const DataNode& data)
{
    for (const auto& [name, entry] : data.Fields())
    {
        entry.AllowOnly({"color", "gloss", "glow", "opacity", "pattern", "material"});
        const std::string hex = entry.IsText() ? entry.Text() : entry["color"].Text();
        if (!IsHexColor(hex))
        {
            entry.Report("needs a color like #D2504A");
            continue;
        }
        Paint paint{ColorFromHex(hex)};
        paint.gloss = entry["gloss"].Number();
        paint.glow = entry["glow"].Number();
        paint.opacity = entry["opacity"].Number(1);
        paint.pattern = entry["pattern"].Count();
        paint.material = entry["material"].Text();
        paints[name] = paint;
    }
}

bool PaintBook::Knows(const std::string& words, const Slots& slots) const
{
    const std::vector<std::string> parts = SplitAtStars(words);
    if (parts.size() != 1 && parts.size() != 3)
        return false;
    // The third part is a share and not a name, so only the first two are looked up.
    for (size_t i = 0; i < parts.size() && i < 2; ++i)
        if (!IsHexColor(parts[i]) && !slots.count(parts[i]) && !paints.count(parts[i]))
            return false;
    return true;
}

Paint PaintBook::Mix(const std::string& words, const Slots& slots, int depth) const
{
    // A slot may name another, for bare arms are skin; but "main" may not be "main*white*0.5".
    constexpr int deepest = 8;
    const auto slot = slots.find(words);
    // A slot that names itself goes on to the paint of that name. The depth ends circles, such as
    // a slot a that names b while b names a.
    if (slot != slots.end() && slot->second != words && depth < deepest)
        return Mix(slot->second, slots, depth + 1);

    const std::vector<std::string> parts = SplitAtStars(words);
    if (parts.size() == 3 && depth < deepest)
    {
        // The first paint lends its gloss, pattern and the rest; only the colour is blended. Black
        // with white and 0.25 gives 0.25 in each channel.
        Paint mix = Mix(parts[0], slots, depth + 1);
        const float share = std::strtof(parts[2].c_str(), nullptr);
        mix.color = glm::mix(mix.color, Mix(parts[1], slots, depth + 1).color, share);
        return mix;
    }
    const auto paint = paints.find(words);
    return paint == paints.end() ? Paint{ColorFromHex(words)} : paint->second;
}
