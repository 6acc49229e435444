/*
 * Reads the JSON files of data/LanguageLibrary when the singleton is ready, and answers lookups by
 * id from then on. Add sorts each sheet into talks or plain rows, but the words of both go through
 * AddText into one map, so the ids made for talk lines must not collide with a StringID. A failed
 * text lookup gives a visible marker, a failed talk lookup gives null.
 */
#include "game/ui/localisation/LanguageLibraryManager.h"

#include "engine/base/Log.h"
#include "engine/data/DataNode.h"
#include "engine/render/StyledText.h"
#include "engine/scene/Describe.h"
#include "game/save/OfflineDataManager.h"

#include <filesystem>

DESCRIBE(LanguageLibraryManager) { Singleton::Describe(description); }

void LanguageLibraryManager::OnSingletonReady()
{
    for (const auto& file : std::filesystem::directory_iterator("data/LanguageLibrary"))
        if (file.path().extension() == ".json")
            Add(DataNode::FromFile(file.path().string()));
    findText = [](const std::string& id) { return GetText(id); };
}

void LanguageLibraryManager::Add(const DataNode& table)
{
    const auto addText = [this](const std::string& id, const DataNode& row) { AddText(id, row); };
    for (const auto& [name, sheet] : table.Fields())
        if (Talks::IsTalk(sheet))
            talks[name] = Talks::Read(name, sheet, addText);
        else
            for (const DataNode& row : sheet.Items())
            {
                if (!row.Has("StringID"))
                    row.Report("has no StringID");
                AddText(row["StringID"].Text(), row);
            }
}

void LanguageLibraryManager::AddText(const std::string& id, const DataNode& row)
{
    for (const char* column : {"English", "Indonesia"})
        if (row[column].Text().empty())
            row.Report(std::string("has no ") + column);
    // The first text with an id stays, and a later one is only reported. The order of the two
    // texts must match the values of Language, because GetText uses the language as the index.
    if (!id.empty() && !LanguageLibrary.try_emplace(id, Texts{row["English"].Text(), row["Indonesia"].Text()}).second)
        row.Report("There's a duplicate in LanguageLibrary with StringID '" + id + "'");
}

const Talk* LanguageLibraryManager::FindTalk(const std::string& name)
{
    const auto& talks = Instance()->talks;
    const auto found = talks.find(name);
    // Points into the map. Adding other talks leaves it valid, but reading a talk of the same name
    // again replaces what it points to.
    return found != talks.end() ? &found->second : nullptr;
}

bool LanguageLibraryManager::HasText(const std::string& id) { return Instance()->LanguageLibrary.contains(id); }

std::string LanguageLibraryManager::GetText(const std::string& id, std::optional<Language> language)
{
    if (id.empty())
        return "KEY NULL!";
    LanguageLibraryManager& library = *Instance();
    const auto found = library.LanguageLibrary.find(id);
    if (found != library.LanguageLibrary.end())
        return found->second[static_cast<int>(language.value_or(OfflineDataManager::Instance()->languageUsed))];
    // The insertion succeeds only the first time, so an id that is asked for in each frame gives
    // one warning.
    if (library.missingIDs.insert(id).second)
        LogWarning("there is no text {}", id);
    return "KEY <" + id + "> NOT FOUND!";
}
