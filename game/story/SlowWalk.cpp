/*
 * Derives somebody's place between two points from the time of day, afresh in each frame, until
 * her quest starts. Nothing is stored, so a leap of the clock moves her along with it.
 */
#include "game/story/SlowWalk.h"

#include "engine/render/Camera.h"
#include "engine/scene/Describe.h"
#include "game/core/GameInputManager.h"
#include "game/core/clock/DayNightManager.h"
#include "game/npcs/NPCQuestScript.h"

#include <algorithm>
#include <glm/glm.hpp>

DESCRIBE(SlowWalk) { FIELDS(from, to); }

void SlowWalk::OnFrame()
{
    if (!GameInputManager::IsPlaying() || object->GetComponent<NPCQuestScript>()->IsQuestStarted())
        return;
    const DayNightManager& clock = *DayNightManager::Instance();
    const float dayLength = clock.nightStartsDayEnds - clock.dayStartsNightEnds;
    // If the day went from 6 to 18, she would be a quarter of the way at 9.
    const float share = std::clamp((clock.timeOfDay - clock.dayStartsNightEnds) / dayLength, 0.0f, 1.0f);
    const glm::vec3 place = glm::mix(from->GetPosition(), to->GetPosition(), DayNightManager::IsDay() ? share : 1);
    const auto getWay = [this](glm::vec3 end) { return glm::distance(from->GetPosition(), end); };
    // A new dawn puts her back at the start. Steps back of up to a metre don't count as that, and
    // longer ones wait until neither place is in view.
    const bool isWayBack = getWay(place) < getWay(object->GetPosition()) - 1;
    const bool isSeen = Camera::IsInView(object->GetPosition()) || Camera::IsInView(place);
    if (!isWayBack || !isSeen)  // nobody has ever seen her hurry
        object->SetPosition(place);
}
