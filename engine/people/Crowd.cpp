/*
 * Reads from data who may be met, and makes up people from it. Read has to come first: it fills
 * the groups, whose kinds hold clothes, hair, extras and colours to choose from. Invent draws from
 * one row of numbers that the seed begins, so its result depends on the seed, the data and the
 * order of the draws. People with a name are read as they are and found without chance.
 */
#include "engine/people/Crowd.h"

#include "engine/data/DataNode.h"

#include <random>

using Choices = std::map<std::string, std::vector<std::string>>;

// A single text and a list with just that text come out the same.
static std::vector<std::string> ReadTexts(const DataNode& data)
{
    if (data.IsText())
        return {data.Text()};
    std::vector<std::string> texts;
    for (const DataNode& text : data.Items())
        texts.push_back(text.Text());
    return texts;
}

static void ReadChoices(const DataNode& data, Choices& choices)
{
    for (const auto& [slot, texts] : data.Fields())
        choices[slot] = ReadTexts(texts);
}

Crowd::Kind Crowd::ReadKind(const DataNode& data, const Choices& groupColors)
{
    data.AllowOnly({"share", "clothes", "hair", "extras", "colors"});
    Kind kind;
    kind.share = data["share"].Number(1);
    kind.clothes = ReadTexts(data["clothes"]);
    for (const DataNode& style : data["hair"].Items())
        kind.hair.push_back(ReadTexts(style));
    // The kind is kept all the same; Invent then adds no hair, as oneOf gives an empty list.
    if (kind.hair.empty())
        data.Report("needs at least one kind of hair");

    for (const DataNode& extra : data["extras"].Items())
    {
        extra.AllowOnly({"wear", "chance"});
        kind.extras.push_back({ReadTexts(extra["wear"]), extra["chance"].Number()});
    }
    // The group's colours come first, and a slot that the kind names too is replaced, not added
    // to: white and blue shirts in the group and red in the kind leave red alone.
    kind.colors = groupColors;
    ReadChoices(data["colors"], kind.colors);
    return kind;
}

static PersonLook ReadLook(const DataNode& data)
{
    data.AllowOnly({"tall", "wide", "head", "face", "wear", "colors"});
    PersonLook look;
    look.tall = data["tall"].Number(1);
    look.wide = data["wide"].Number(1);
    look.head = data["head"].Number(1);
    look.face = data["face"].Text(look.face);
    look.wear = ReadTexts(data["wear"]);
    look.colors = data["colors"].Texts();
    return look;
}

void Crowd::Read(const DataNode& data)
{
    data.AllowOnly({"faces", "skins", "hairColors", "groups", "people"});
    faces = ReadTexts(data["faces"]);
    skins = ReadTexts(data["skins"]);
    hairColors = ReadTexts(data["hairColors"]);

    for (const auto& [name, entry] : data["groups"].Fields())
    {
        entry.AllowOnly({"tall", "head", "colors", "kinds"});
        Group group{entry["tall"].Number(1), entry["head"].Number(1), {}};
        Choices colors;
        ReadChoices(entry["colors"], colors);
        for (const DataNode& kind : entry["kinds"].Items())
            group.kinds.push_back(ReadKind(kind, colors));
        // Invent takes a kind without asking if there is one, so an empty group must stay out of
        // the map.
        if (group.kinds.empty())
            entry.Report("needs at least one kind of person");
        else
            groups[name] = group;
    }
    for (const auto& [name, look] : data["people"].Fields())
        people[name] = ReadLook(look);
}

const PersonLook* Crowd::Find(const std::string& name) const
{
    const auto person = people.find(name);
    return person == people.end() ? nullptr : &person->second;
}

PersonLook Crowd::Invent(const std::string& groupName, uint32_t seed) const
{
    const auto found = groups.find(groupName);
    if (found == groups.end())
        return {};
    const Group& group = found->second;

    // The standard distributions differ between libraries, so the numbers are made by hand.
    std::mt19937 source(seed * 2654435761u + 1);
    // A float holds 24 bits exactly, so the result stays below 1. With all 32 it could round up to
    // 1, and oneOf would reach past the end.
    const auto chance = [&source] { return static_cast<float>(source() >> 8) / (1 << 24); };
    // Four choices and a chance of 0.6 make 2.4, so the third is taken. An empty list uses up no
    // number.
    const auto oneOf = [&chance]<class T>(const std::vector<T>& choices)
    { return choices.empty() ? T() : choices[static_cast<size_t>(chance() * choices.size())]; };
    const auto about = [&chance](float middle, float spread) { return middle * (1 + spread * (2 * chance() - 1)); };

    float shares = 0;
    for (const Kind& kind : group.kinds)
        shares += kind.share;
    // Shares are weights and need not add up to 1. With shares 3 and 1, a chance of 0.8 makes 3.2;
    // less 3 that is 0.2, in the second kind. The last kind also catches what rounding leaves
    // over.
    float pick = chance() * shares;
    size_t index = 0;
    while (index + 1 < group.kinds.size() && pick >= group.kinds[index].share)
        pick -= group.kinds[index++].share;
    const Kind& kind = group.kinds[index];

    // A draw that is added, left out or moved changes what the same seed gives from there on.
    PersonLook look;
    look.tall = about(group.tall, 0.04f);
    look.wide = about(1, 0.07f);
    look.head = about(group.head, 0.015f);
    look.face = oneOf(faces);
    look.wear = kind.clothes;
    for (const std::string& piece : oneOf(kind.hair))
        look.wear.push_back(piece);
    for (const Extra& extra : kind.extras)
        if (chance() < extra.chance)
            look.wear.push_back(oneOf(extra.wear));

    look.colors["skin"] = oneOf(skins);
    look.colors["hair"] = oneOf(hairColors);
    // The map hands out its slots sorted by name, so these draws too have a fixed order. A "skin"
    // or "hair" among them replaces the one above.
    for (const auto& [slot, choices] : kind.colors)
        look.colors[slot] = oneOf(choices);
    return look;
}
