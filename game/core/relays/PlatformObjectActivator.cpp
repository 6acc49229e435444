#include "game/core/relays/PlatformObjectActivator.h"

#include "engine/platform/Platform.h"
#include "engine/scene/Describe.h"

DESCRIBE(PlatformObjectActivator) { FIELDS(activeOnMobile, activeOnPC); }

static void SetActive(const std::vector<Ref<SceneObject>>& objects, bool isActive)
{
    for (const Ref<SceneObject>& object : objects)
        if (object)
            object->SetActive(isActive);
}

void PlatformObjectActivator::OnStarted()
{
    SetActive(Platform::isPhone ? activeOnMobile : activeOnPC, true);
    SetActive(Platform::isPhone ? activeOnPC : activeOnMobile, false);
}
