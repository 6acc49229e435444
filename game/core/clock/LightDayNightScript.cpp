#include "game/core/clock/LightDayNightScript.h"

#include "engine/people/PersonView.h"
#include "engine/scene/Describe.h"
#include "game/core/GameManager.h"
#include "game/core/InSight.h"
#include "game/core/SwitchObjects.h"
#include "game/core/clock/DayNightManager.h"
#include "game/npcs/OnStage.h"
#include "game/quests/dialogue/StoryFade.h"
#include "game/ui/notify/PopupTextManager.h"

#include <algorithm>

DESCRIBE(LightDayNightScript)
{
    FIELDS(objToActivateOnDay, objToActivateOnNight, changesInTheDark);
    OPERATION(OnDay);
    OPERATION(OnNight);
}

void LightDayNightScript::OnDay() { Follow(DayPhase::Day); }
void LightDayNightScript::OnNight() { Follow(DayPhase::Night); }

/// Whoever comes to the place finds it as it should be.
void LightDayNightScript::Follow(DayPhase phase)
{
    const bool isPlayerHere = GameManager::HasSceneLoaded();
    if (!changesInTheDark.empty() && isPlayerHere && object->IsActive())
        PopupTextManager::Instance()->WhenPlayerHasTime({this, &LightDayNightScript::ChangeInTime});
    else
        Show(phase);
}

/// Also elsewhere in town, where somebody of a story is missing as long as he is here.
static bool WouldBeNoticed(const SceneObject& person)
{
    const auto isThere = [](const SceneObject* other)
    { return IsInSight(other->GetPosition()) || !IsHidden(other->GetPosition()); };
    return isThere(&person)
           || (person.GetComponent<OnStage>() && std::ranges::any_of(OnStage::FindDoubles(person), isThere));
}

/// A whole night may have passed meanwhile.
void LightDayNightScript::ChangeInTime()
{
    const DayPhase phase = DayNightManager::Instance()->GetTimeDay();
    if (phase == shown)
        return;
    const auto isNoticed = [](const Ref<SceneObject>& place)
    {
        return std::ranges::any_of(place->GetComponentsInChildren<PersonView>(/*alsoInactive*/ true),
                                   [](const PersonView* person) { return WouldBeNoticed(*person->object); });
    };
    if (std::ranges::any_of(changesInTheDark, isNoticed))
        ChangeInTheDark({this, [this, phase] { Show(phase); }});
    else
        Show(phase);
}

void LightDayNightScript::Show(DayPhase phase)
{
    shown = phase;
    if (phase == DayPhase::Day)
        SwitchObjects(objToActivateOnDay, objToActivateOnNight);
    else
        SwitchObjects(objToActivateOnNight, objToActivateOnDay);
}
