#pragma once
#include "engine/scene/Managers.h"
#include "game/save/PlayerData_Storage.h"
#include "game/ui/localisation/Talk.h"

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

    /// What people say at that moment: "gorengan-1-start". Null if they say nothing.
    static const Talk* FindTalk(const std::string& name);
    const std::unordered_map<std::string, Talk>& GetTalks() const { return talks; }

    /// A table has sheets of rows, each with a "StringID" and a column for each language. A broken row costs only
    /// itself. A sheet can also be a talk.
    void Add(const DataNode& table);

protected:
    void OnSingletonReady() override;

private:
    void AddText(const std::string& id, const DataNode& row);

    using Texts = std::vector<std::string>;  // in the order of the languages
    std::unordered_map<std::string, Texts> LanguageLibrary;
    std::unordered_map<std::string, Talk> talks;
    std::set<std::string> missingIDs;
};
