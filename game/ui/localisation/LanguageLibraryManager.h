#pragma once
#include "engine/scene/Managers.h"
#include "game/save/PlayerData_Storage.h"

#include <optional>
#include <set>
#include <unordered_map>

class DataNode;

/// All texts of the game in all languages, by their string ids.
class LanguageLibraryManager : public Singleton<LanguageLibraryManager>
{
public:
    void Describe(Description& description) override;

    /// In the player's language, unless another one is said. An unknown id is shown as such, and logged once.
    static std::string GetText(const std::string& id, std::optional<Language> language = {});
    static bool HasText(const std::string& id);

    /// A table has sheets of rows, each with a "StringID" and a column for each language. A broken row costs only
    /// itself.
    void Add(const DataNode& table);

protected:
    void OnSingletonReady() override;

private:
    using Texts = std::vector<std::string>;  // in the order of the languages
    std::unordered_map<std::string, Texts> LanguageLibrary;
    std::set<std::string> missingIDs;
};
