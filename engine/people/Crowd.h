#pragma once
#include "engine/people/PersonLook.h"

#include <cstdint>

class DataNode;

/// Invents people of a group: "sd", "smp", "sma", "teacher", "town", "cook".
class Crowd
{
public:
    void Read(const DataNode& data);

    /// The same group and seed give the same person, on every machine.
    PersonLook Invent(const std::string& group, uint32_t seed) const;
    bool HasGroup(const std::string& group) const { return groups.count(group) > 0; }

    /// Somebody with a name in the data.
    const PersonLook* Find(const std::string& name) const;

private:
    struct Extra
    {
        std::vector<std::string> wear;  // one of them
        float chance = 0;
    };
    struct Kind
    {
        float share = 1;
        std::vector<std::string> clothes;
        std::vector<std::vector<std::string>> hair;
        std::vector<Extra> extras;
        std::map<std::string, std::vector<std::string>> colors;  // slot -> choices
    };
    struct Group
    {
        float tall = 1;
        float head = 1;
        std::vector<Kind> kinds;
    };
    static Kind ReadKind(const DataNode& data, const std::map<std::string, std::vector<std::string>>& groupColors);

    std::map<std::string, Group> groups;
    std::map<std::string, PersonLook> people;
    std::vector<std::string> faces;
    std::vector<std::string> skins;
    std::vector<std::string> hairColors;
};
