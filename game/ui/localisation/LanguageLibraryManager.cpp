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
        Add(DataNode::FromFile(file.path().string()));
    findText = [](const std::string& id) { return GetText(id); };
}

void LanguageLibraryManager::Add(const DataNode& table)
{
    for (const auto& [name, sheet] : table.Fields())
        for (const DataNode& row : sheet.Items())
        {
            for (const char* column : {"StringID", "English", "Indonesia"})
                if (!row.Has(column))
                    row.Report(std::string("has no ") + column);
            const std::string id = row["StringID"].Text();
            if (!id.empty()
                && !LanguageLibrary.try_emplace(id, Texts{row["English"].Text(), row["Indonesia"].Text()}).second)
                row.Report("There's a duplicate in LanguageLibrary with StringID '" + id + "'");
        }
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
    if (library.missingIDs.insert(id).second)
        LogWarning("there is no text {}", id);
    return "KEY <" + id + "> NOT FOUND!";
}
