/*
 * Chooses once, at the start, which of two lists is passed first to SwitchObjects: the one for
 * phones or the other.
 */
#include "game/core/relays/PlatformObjectActivator.h"

#include "engine/platform/Platform.h"
#include "engine/scene/Describe.h"
#include "game/core/SwitchObjects.h"

DESCRIBE(PlatformObjectActivator) { FIELDS(activeOnMobile, activeOnPC); }

void PlatformObjectActivator::OnStarted()
{
    if (Platform::isPhone)
        SwitchObjects(activeOnMobile, activeOnPC);
    else
        SwitchObjects(activeOnPC, activeOnMobile);
}
