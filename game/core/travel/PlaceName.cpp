/*
 * Announces the place by name and icon if its scene starts during a loading, and otherwise stays
 * silent.
 */
#include "game/core/travel/PlaceName.h"

#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "game/core/travel/SceneLoadManager.h"
#include "game/ui/notify/PopupTextManager.h"

DESCRIBE(PlaceName) { FIELDS(nameStringID, icon); }

void PlaceName::OnStarted()
{
    if (SceneLoadManager::IsInLoading())
        StartRoutine(TellOnArrival());
}

Routine PlaceName::TellOnArrival()
{
    // The loading lasts until the screen closes, so the notice does not come up behind it.
    co_await Until([] { return !SceneLoadManager::IsInLoading(); });
    PopupTextManager::Instance()->topPopup->AddNotify({.textID = nameStringID, .icon = icon});
}
