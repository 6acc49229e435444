#pragma once
#include "engine/data/Faults.h"

#include <glm/glm.hpp>
#include <initializer_list>
#include <map>
#include <string>
#include <vector>

struct DataField;

/// A value read from a data file, for content with a shape of its own, such as recipes, clips and tunes.
/// It knows its place, so every fault can say where it is.
/// A missing field gives the fallback; a field of the wrong kind gives a fault and the fallback.
class DataNode
{
public:
    /// JSON with comments.
    static DataNode FromFile(const std::string& path);
    static DataNode FromText(const std::string& text, const std::string& file);

    bool IsMissing() const { return kind == Kind::Missing; }
    bool IsNumber() const { return kind == Kind::Number; }
    bool IsText() const { return kind == Kind::Text; }
    bool IsList() const { return kind == Kind::List; }

    bool Has(const std::string& field) const;
    const DataNode& operator[](const std::string& field) const;
    const DataNode& operator[](size_t index) const;

    /// The entries of a list.
    const std::vector<DataNode>& Items() const { return items; }

    /// The entries of a record, each with `name` and `value`, in the order of the file.
    const std::vector<DataField>& Fields() const { return fields; }

    float Number(float fallback = 0) const;
    int Count(int fallback = 0) const;
    bool Flag(bool fallback = false) const;
    std::string Text(const std::string& fallback = "") const;
    std::map<std::string, std::string> Texts() const;  // a record of texts
    glm::vec2 Pair(glm::vec2 fallback = glm::vec2(0)) const;
    glm::vec3 Triple(glm::vec3 fallback = glm::vec3(0)) const;

    /// A misspelt field would be ignored silently, so each reader names the fields that it knows.
    void AllowOnly(std::initializer_list<const char*> allowed) const;
    void Report(const std::string& fault) const;

private:
    friend class DataNodeBuilder;
    enum class Kind
    {
        Missing,
        Flag,
        Number,
        Text,
        List,
        Record
    };

    bool IsListOfNumbers(size_t size) const;

    Kind kind = Kind::Missing;
    double number = 0;
    std::string text;
    std::vector<DataNode> items;
    std::vector<DataField> fields;
    std::string place;
};

struct DataField
{
    std::string name;
    DataNode value;
};
