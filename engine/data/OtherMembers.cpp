/*
 * Cuts out as text the members of one record that another lacks, and splices such text into a
 * record.
 */
#include "engine/data/OtherMembers.h"

#include "engine/data/Json.h"

std::string FindOtherMembers(const std::string& json, const std::string& known)
{
    Json others = ParseStoredJson(json);
    if (!others.is_object())
        return "";
    const Json knownMembers = ParseStoredJson(known);
    for (const auto& [name, member] : knownMembers.items())
        others.erase(name);
    const std::string text = others.dump();
    return text.substr(1, text.size() - 2);
}

std::string WithMembers(std::string json, const std::string& members)
{
    // Goes before the closing brace; json must already hold a member, or the comma would follow
    // nothing.
    if (!members.empty())
        json.insert(json.size() - 1, ',' + members);
    return json;
}
