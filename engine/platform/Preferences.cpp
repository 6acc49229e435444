/*
 * Keeps a map of names and texts in memory and hands the whole of it to a StoredFile whenever a
 * text changes. The first call of any kind but EndRun reads preferences.json from the user folder,
 * so that folder must be settled by then.
 */
#include "engine/platform/Preferences.h"

#include "engine/base/Log.h"
#include "engine/data/Describe.h"
#include "engine/platform/Platform.h"
#include "engine/platform/StoredFile.h"

#include <charconv>
#include <fmt/ranges.h>

namespace
{
/// Numbers are kept as texts too.
struct StoredPreferences
{
    StoredPreferences()
    {
        const std::vector<std::string> misfits = FromStoredJson(texts, file.Read());
        for (const std::string& name : misfits)
            texts.erase(name);
        if (!misfits.empty())
            LogWarning("preferences.json: left out is what must be a text: {}", fmt::join(misfits, ", "));
    }

    StoredFile file{Platform::GetUserFolder() + "/preferences.json"};
    std::map<std::string, std::string> texts;
};
std::unique_ptr<StoredPreferences> stored;

StoredPreferences& GetStored()
{
    if (!stored)
        stored = std::make_unique<StoredPreferences>();
    return *stored;
}
}  // namespace

bool Preferences::Has(const std::string& name) { return GetStored().texts.contains(name); }

std::string Preferences::GetText(const std::string& name)
{
    const auto& texts = GetStored().texts;
    const auto found = texts.find(name);
    return found != texts.end() ? found->second : "";
}

int Preferences::GetNumber(const std::string& name)
{
    const std::string text = GetText(name);
    int number = 0;
    const char* const end = text.data() + text.size();
    // The whole text must be a number: 12a gives 0. One too large for an int leaves number at 0 as
    // well.
    return std::from_chars(text.data(), end, number).ptr == end ? number : 0;
}

void Preferences::SetText(const std::string& name, const std::string& text)
{
    StoredPreferences& all = GetStored();
    const auto [known, isNew] = all.texts.try_emplace(name, text);
    // A new name is written even with an empty text, since Has tells the two apart.
    if (!isNew && known->second == text)
        return;
    known->second = text;
    all.file.Write(ToJson(all.texts));
}

void Preferences::SetNumber(const std::string& name, int number) { SetText(name, std::to_string(number)); }

// Destroying the StoredFile waits for its last write.
void Preferences::EndRun() { stored.reset(); }
