/*
 * Describes a scene's thresholds for detail, each as a pair of which Get picks the one for phones
 * or for other devices.
 */
#include "game/world/LODGroupManager.h"

#include "engine/platform/Platform.h"
#include "engine/scene/Describe.h"

DESCRIBE(LODGroupManager)
{
    FIELDS(enemyCullLODGroup, enemyLevel1LODGroup, pedistrianCullLODGroup, pedistrianLevel1LODGroup,
           generalCullLODGroup);
}
DESCRIBE(LODGroupPlatform) { FIELDS(lODGroupCullPC, lODGroupCullMobile); }

float LODGroupPlatform::Get() const { return Platform::isPhone ? lODGroupCullMobile : lODGroupCullPC; }
