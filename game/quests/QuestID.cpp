/*
 * Checks quest ids against the file of their chain, reading just the ids. Each chain is read once
 * and kept for later checks.
 */
#include "game/quests/QuestID.h"

#include "engine/data/DataNode.h"

#include <filesystem>
#include <map>
#include <set>

/// Apart from the quests themselves, for they name each other while they are read.
static const std::set<std::string>& ReadIDsOfChain(const std::string& chain)
{
    static std::map<std::string, std::set<std::string>> known;
    // The entry is made before the file is looked for, so a chain without one stays known as empty
    // and isn't looked for again.
    const auto [entry, isNew] = known.try_emplace(chain);
    const std::string file = "data/quests/" + chain + ".json";
    if (!isNew || !std::filesystem::exists(file))
        return entry->second;
    const DataNode quests = DataNode::FromFile(file);
    for (const DataNode& quest : quests.Items())
        entry->second.insert(quest["QuestID"].Text());
    return entry->second;
}

void Describe(Description& description, QuestID& id)
{
    DescribeName(description, id, "quest",
                 [](const QuestID& id) { return ReadIDsOfChain(id.GetChain()).contains(id); });
}
