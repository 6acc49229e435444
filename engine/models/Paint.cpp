#include "engine/models/Paint.h"

#include "engine/data/DataNode.h"

#include <sstream>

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
    return glm::vec3(value >> 16 & 255, value >> 8 & 255, value & 255) / 255.0f;
}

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
        entry.AllowOnly({"color", "gloss", "glow", "opacity", "pattern"});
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
        paints[name] = paint;
    }
}

bool PaintBook::Knows(const std::string& words, const Slots& slots) const
{
    const std::vector<std::string> parts = SplitAtStars(words);
    if (parts.size() != 1 && parts.size() != 3)
        return false;
    for (size_t i = 0; i < parts.size() && i < 2; ++i)
        if (!IsHexColor(parts[i]) && !slots.count(parts[i]) && !paints.count(parts[i]))
            return false;
    return true;
}

Paint PaintBook::Mix(const std::string& words, const Slots& slots) const
{
    const std::vector<std::string> parts = SplitAtStars(words);
    if (parts.size() == 3)
    {
        Paint mix = Mix(parts[0], slots);
        mix.color = glm::mix(mix.color, Mix(parts[1], slots).color, std::strtof(parts[2].c_str(), nullptr));
        return mix;
    }

    std::string name = words;
    for (int level = 0; level < 4; ++level)  // a slot may name another: bare arms are skin
    {
        const auto slot = slots.find(name);
        if (slot == slots.end())
            break;
        name = slot->second;
    }
    if (name[0] == '#')
        return Paint{ColorFromHex(name)};
    if (name.find('*') != std::string::npos)
        return Mix(name, slots);
    const auto paint = paints.find(name);
    return paint == paints.end() ? Paint{ColorFromHex("")} : paint->second;
}
