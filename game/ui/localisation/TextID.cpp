#include "game/ui/localisation/TextID.h"

#include "engine/data/Describe.h"
#include "game/ui/localisation/LanguageLibraryManager.h"

void Describe(Description& description, TextID& id)
{
    description.Visit(static_cast<std::string&>(id));
    const bool canBeChecked = description.IsText() && LanguageLibraryManager::HasInstance();
    if (canBeChecked && !id.empty() && !LanguageLibraryManager::HasText(id))
        description.ReportFault("finds no text \"" + id + '"');
}
