/*
 * Turns JSON into a tree of nodes and reads typed values out of it. Each node carries its place in
 * the file, so that a wrong value can be reported where it stands. Lookups that find nothing give
 * a shared missing node, so they can be chained without a test at each step. Getters return the
 * fallback for a missing value silently and for one of the wrong kind with a report.
 */
#include "engine/data/DataNode.h"

#include "engine/data/Json.h"

#include <algorithm>

/// Copies parsed JSON into nodes, so that nobody else needs to know the JSON library.
class DataNodeBuilder
{
public:
    static DataNode Build(const Json& json, const std::string& place)
    {
        DataNode node;
        node.place = place;
        if (json.is_boolean())
        {
            node.kind = DataNode::Kind::Flag;
            // Kept as 1 or 0; the kind tells it from a real number.
            node.number = json.get<bool>();
        }
        else if (json.is_number())
        {
            node.kind = DataNode::Kind::Number;
            node.number = json.get<double>();
        }
        else if (json.is_string())
        {
            node.kind = DataNode::Kind::Text;
            node.text = json.get<std::string>();
        }
        else if (json.is_array())
        {
            node.kind = DataNode::Kind::List;
            node.items.reserve(json.size());
            for (size_t i = 0; i < json.size(); ++i)
                node.items.push_back(Build(json[i], PlaceIn(place, std::to_string(i))));
        }
        else if (json.is_object())
        {
            node.kind = DataNode::Kind::Record;
            node.fields.reserve(json.size());
            for (const auto& [name, value] : json.items())
                node.fields.push_back({name, Build(value, PlaceIn(place, name))});
        }
        return node;
    }
};

DataNode DataNode::FromFile(const std::string& path) { return FromText(TextOfFile(path), path); }

DataNode DataNode::FromText(const std::string& text, const std::string& file)
{
    const Json json = ParseJson(text, file);
    return json.is_null() ? DataNode() : DataNodeBuilder::Build(json, file + ':');
}

bool DataNode::Has(const std::string& field) const { return !(*this)[field].IsMissing(); }

const DataNode& DataNode::operator[](const std::string& field) const
{
    // Static, because the caller gets a reference that must outlive this call.
    static const DataNode missing;
    // Searches from the front, so the time grows with the number of fields.
    for (const auto& [name, value] : fields)
        if (name == field)
            return value;
    return missing;
}

const DataNode& DataNode::operator[](size_t index) const
{
    static const DataNode missing;
    return index < items.size() ? items[index] : missing;
}

float DataNode::Number(float fallback) const
{
    if (kind == Kind::Number)
        return static_cast<float>(number);
    if (!IsMissing())
        Report("must be a number");
    return fallback;
}

// Cuts off the fraction: 2.7 gives 2.
int DataNode::Count(int fallback) const { return static_cast<int>(Number(static_cast<float>(fallback))); }

bool DataNode::Flag(bool fallback) const
{
    if (kind == Kind::Flag)
        return number != 0;
    if (!IsMissing())
        Report("must be true or false");
    return fallback;
}

std::string DataNode::Text(const std::string& fallback) const
{
    if (kind == Kind::Text)
        return text;
    if (!IsMissing())
        Report("must be a text");
    return fallback;
}

std::map<std::string, std::string> DataNode::Texts() const
{
    std::map<std::string, std::string> texts;
    // A field that is no text is reported but still gets an entry, with the fallback.
    for (const auto& [name, value] : fields)
        texts[name] = value.Text();
    return texts;
}

bool DataNode::IsListOfNumbers(size_t size) const
{
    // All items must be numbers, which lets Pair and Triple read them without further tests.
    return IsList() && items.size() == size
           && std::all_of(items.begin(), items.end(), [](const DataNode& item) { return item.IsNumber(); });
}

glm::vec2 DataNode::Pair(glm::vec2 fallback) const
{
    if (IsListOfNumbers(2))
        return {items[0].number, items[1].number};
    if (!IsMissing())
        Report("must be a list of 2 numbers");
    return fallback;
}

glm::vec3 DataNode::Triple(glm::vec3 fallback) const
{
    if (IsListOfNumbers(3))
        return {items[0].number, items[1].number, items[2].number};
    if (!IsMissing())
        Report("must be a list of 3 numbers");
    return fallback;
}

void DataNode::AllowOnly(std::initializer_list<const char*> allowed) const
{
    // Looks only at direct fields and reports each at its own place. Nothing is removed, so an
    // unknown field can still be read.
    for (const auto& [name, value] : fields)
        if (std::find(allowed.begin(), allowed.end(), name) == allowed.end())
            value.Report("is an unknown field");
}

void DataNode::Report(const std::string& fault) const
{
    // A node without a place has nothing to point to and stays silent.
    if (!place.empty())
        ReportDataFault(place + ' ' + fault);
}
