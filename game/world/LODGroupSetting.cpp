/*
 * Takes the thresholds for its kind from the scene's manager once at the start and hands them to
 * the models and people below it. The values read from the description are replaced where the
 * manager has one for that kind.
 */
#include "game/world/LODGroupSetting.h"

#include "engine/base/Log.h"
#include "engine/models/ModelView.h"
#include "engine/people/PersonView.h"
#include "engine/scene/Describe.h"
#include "game/world/LODGroupManager.h"

DESCRIBE(LODGroupSetting) { FIELDS(LODType, cullPercent, level1Percent); }

void LODGroupSetting::OnStarted()
{
    // Returns before Apply, so the views keep the values they had.
    if (!LODGroupManager::HasInstance())
        return LogError("LODGroupManager NOT FOUND");
    const LODGroupManager& scene = *LODGroupManager::Instance();
    switch (LODType)
    {
    case LODKind::General: cullPercent = scene.generalCullLODGroup.Get(); break;
    case LODKind::Pedestrian:
        cullPercent = scene.pedistrianCullLODGroup.Get();
        level1Percent = scene.pedistrianLevel1LODGroup.Get();
        break;
    case LODKind::Enemy:
        cullPercent = scene.enemyCullLODGroup.Get();
        level1Percent = scene.enemyLevel1LODGroup.Get();
        break;
    }
    Apply<ModelView>();
    Apply<PersonView>();
}

template <class View> void LODGroupSetting::Apply() const
{
    for (View* const view : object->GetComponentsInChildren<View>(/*alsoInactive*/ true))
    {
        // Settings can be nested: a view belongs to the nearest one above it, whichever of them
        // starts first.
        if (view->object->template GetComponentInParents<LODGroupSetting>() != this)
            continue;
        // The settings are in percent, the views take shares: 5 becomes 0.05.
        view->lodGroup.cull = cullPercent / 100;
        if (LODType == LODKind::General)
            continue;
        view->lodGroup.height = LODGroup::Person;
        view->lodGroup.level1 = level1Percent / 100;
    }
}
