/*
 * Checks the ids of texts and talks against the library when they are described, and completes ids
 * that begin with a dash. As long as there is no library, isKnown accepts each id.
 */
#include "game/ui/localisation/TextID.h"

#include "game/ui/localisation/LanguageLibraryManager.h"

void Describe(Description& description, TextID& id)
{
    const auto isKnown = [](const std::string& id)
    { return !LanguageLibraryManager::HasInstance() || LanguageLibraryManager::HasText(id); };
    DescribeName(description, id, "text", isKnown);
}

void NameAfter(const std::string& id, std::initializer_list<TextID*> texts)
{
    for (TextID* const text : texts)
        if (text->starts_with('-'))
            text->insert(0, id);
}

void Describe(Description& description, TalkID& id)
{
    const auto isKnown = [](const std::string& id)
    { return !LanguageLibraryManager::HasInstance() || LanguageLibraryManager::FindTalk(id); };
    DescribeName(description, id, "talk", isKnown);
}
