#pragma once
#include "engine/scene/Managers.h"

/// Percent of the picture's height.
struct LODGroupPlatform
{
    float lODGroupCullPC = 0, lODGroupCullMobile = 0;

    float Get() const;  // for this device
    void Describe(Description& description);
};

/// How small things and people must look in this scene to be drawn more coarsely, or not at all. LODGroupSettings go by
/// it.
class LODGroupManager : public SceneInstance<LODGroupManager>
{
public:
    void Describe(Description& description) override;

    LODGroupPlatform enemyCullLODGroup, enemyLevel1LODGroup;
    LODGroupPlatform pedistrianCullLODGroup, pedistrianLevel1LODGroup;
    LODGroupPlatform generalCullLODGroup;
};
