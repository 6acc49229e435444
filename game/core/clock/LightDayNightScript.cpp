#include "game/core/clock/LightDayNightScript.h"

#include "engine/scene/Describe.h"
#include "game/core/GameManager.h"
#include "game/core/SwitchObjects.h"
#include "game/core/clock/DayNightManager.h"
#include "game/quests/dialogue/StoryFade.h"
#include "game/ui/notify/PopupTextManager.h"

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
    if (changesInTheDark && isPlayerHere && object->IsActive())
        PopupTextManager::Instance()->WhenPlayerHasTime({this, &LightDayNightScript::ChangeInTime});
    else
        Show(phase);
}

/// A whole night may have passed meanwhile.
void LightDayNightScript::ChangeInTime()
{
    const DayPhase phase = DayNightManager::Instance()->GetTimeDay();
    if (phase != shown)
        ChangeInTheDark({this, [this, phase] { Show(phase); }});
}

void LightDayNightScript::Show(DayPhase phase)
{
    shown = phase;
    if (phase == DayPhase::Day)
        SwitchObjects(objToActivateOnDay, objToActivateOnNight);
    else
        SwitchObjects(objToActivateOnNight, objToActivateOnDay);
}
