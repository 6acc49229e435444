/*
 * Waits for the save file, then keeps the listed objects in step with the player's language.
 * FollowLanguage shows one set and sleeps until languageUsed differs from what it has shown, so
 * whoever changes the language need not tell it.
 */
#include "game/ui/localisation/LanguageObjectActivator.h"

#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "game/core/SwitchObjects.h"
#include "game/save/OfflineDataManager.h"

#include <algorithm>

DESCRIBE(LanguageObjectEntry) { FIELDS(language, objectsToActivate); }
DESCRIBE(LanguageObjectActivator) { FIELDS(languageObjectList); }

void LanguageObjectActivator::OnEnabled() { StartRoutine(FollowLanguage()); }

Routine LanguageObjectActivator::FollowLanguage()
{
    co_await Until([] { return OfflineDataManager::Instance()->hasFinishedLoadSaveFile; });
    while (true)
    {
        const Language shown = OfflineDataManager::Instance()->languageUsed;
        ShowObjectsOf(shown);
        co_await Until([shown] { return OfflineDataManager::Instance()->languageUsed != shown; });
    }
}

void LanguageObjectActivator::ShowObjectsOf(Language language)
{
    // If English has no entry either, no entry matches below and all the objects are switched off.
    if (std::ranges::count(languageObjectList, language, &LanguageObjectEntry::language) == 0)
        language = Language::English;
    for (const LanguageObjectEntry& entry : languageObjectList)
        SwitchObjects(entry.objectsToActivate, entry.language == language);
}
