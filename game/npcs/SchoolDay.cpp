/*
 * Sends the strollers below its object in from the gate by day and out to it at night.
 */
#include "game/npcs/SchoolDay.h"

#include "engine/scene/Describe.h"
#include "game/core/GameManager.h"
#include "game/npcs/Stroller.h"

DESCRIBE(SchoolDay)
{
    FIELDS(gate);
    OPERATION(OnDay);
    OPERATION(OnNight);
}

void SchoolDay::OnDay()
{
    // Whoever went home is inactive, so the search has to include those, or nobody would come
    // back.
    for (Stroller* pupil : object->GetComponentsInChildren<Stroller>(/*alsoInactive*/ true))
        pupil->Come(gate->GetPosition());
}

void SchoolDay::OnNight()
{
    for (Stroller* pupil : object->GetComponentsInChildren<Stroller>())
        if (GameManager::HasSceneLoaded())
            pupil->GoHome(gate->GetPosition());
        else  // whoever comes at night finds nobody
            pupil->object->SetActive(false);
}
