#include "game/core/audio/AudioID.h"

#include "engine/data/Describe.h"
#include "game/core/audio/AudioManager.h"

void Describe(Description& description, AudioID& id)
{
    description.Visit(static_cast<std::string&>(id));
    const bool canBeChecked = description.IsText() && AudioManager::HasInstance();
    if (canBeChecked && !id.empty() && !AudioManager::Instance()->HasAudio(id))
        description.ReportFault("finds no sound \"" + id + "\" in data/templates/Managers/AudioManager.json");
}
