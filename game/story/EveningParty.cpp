#include "game/story/EveningParty.h"

#include "engine/people/PersonView.h"
#include "engine/scene/Describe.h"
#include "game/core/GameManager.h"
#include "game/core/InSight.h"
#include "game/core/clock/DayNightManager.h"
#include "game/npcs/OnStage.h"
#include "game/quests/dialogue/StoryFade.h"
#include "game/ui/notify/PopupTextManager.h"

#include <algorithm>

DESCRIBE(EveningParty)
{
    LightDayNightScript::Describe(description);
    FIELDS(comeAndGo);
}

/// Whoever comes to the place finds it as it should be.
void EveningParty::Follow()
{
    const bool isPlayerHere = GameManager::HasSceneLoaded();
    if (isPlayerHere && object->IsActive())
        PopupTextManager::Instance()->WhenPlayerHasTime({this, &EveningParty::ChangeInTime});
    else
        Show();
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
void EveningParty::ChangeInTime()
{
    if (isOver == DayNightManager::IsDay())
        return;
    const auto isNoticed = [](const Ref<SceneObject>& place)
    {
        return std::ranges::any_of(place->GetComponentsInChildren<PersonView>(/*alsoInactive*/ true),
                                   [](const PersonView* person) { return WouldBeNoticed(*person->object); });
    };
    if (std::ranges::any_of(comeAndGo, isNoticed))
        ChangeInTheDark({this, &EveningParty::Show});
    else
        Show();
}

void EveningParty::Show()
{
    isOver = DayNightManager::IsDay();
    if (isOver)
        LightDayNightScript::OnDay();
    else
        LightDayNightScript::OnNight();
}
