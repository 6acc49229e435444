/*
 * Switches the listed people off at night and on again by day, with atHome holding those it has
 * sent away itself. It checks each frame, so whoever cannot change unseen now gets another chance
 * later.
 */
#include "game/world/DayPeople.h"

#include "engine/scene/Describe.h"
#include "game/core/GameInputManager.h"
#include "game/core/GameManager.h"
#include "game/core/InSight.h"
#include "game/core/clock/DayNightManager.h"

#include <utility>

DESCRIBE(DayPeople) { FIELDS(people); }

/// Whoever comes at night finds nobody. Those who are away for another reason neither go nor come back.
void DayPeople::OnFrame()
{
    if (!GameManager::HasSceneLoaded() || (isPlayerHere && !GameInputManager::IsPlaying()))
        return;
    // True only in the first frame that gets this far. In that one people may change even in view,
    // so that the scene starts out right.
    const bool hasJustCome = !std::exchange(isPlayerHere, true);
    const auto mayChange = [&](const Ref<SceneObject>& person)
    { return person && (hasJustCome || !IsInSight(person->GetPosition())); };
    const auto comesBack = [&](const Ref<SceneObject>& person)
    {
        const bool comes = mayChange(person);
        if (comes)
            person->SetActive(true);
        return comes;
    };

    // The test itself switches people on. Those in sight stay on the list for a later frame.
    if (DayNightManager::IsDay())
        std::erase_if(atHome, comesBack);
    else
        for (const Ref<SceneObject>& person : people)
            if (person && person->IsActiveSelf() && mayChange(person))
            {
                person->SetActive(false);
                atHome.push_back(person);
            }
}
