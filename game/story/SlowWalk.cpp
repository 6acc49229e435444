#include "game/story/SlowWalk.h"

#include "engine/scene/Describe.h"
#include "game/core/GameInputManager.h"
#include "game/core/clock/DayNightManager.h"
#include "game/npcs/NPCQuestScript.h"

#include <algorithm>

DESCRIBE(SlowWalk) { FIELDS(from, to); }

void SlowWalk::OnFrame()
{
    if (!GameInputManager::IsPlaying() || object->GetComponent<NPCQuestScript>()->IsQuestStarted())
        return;
    const DayNightManager& clock = *DayNightManager::Instance();
    const float dayLength = clock.nightStartsDayEnds - clock.dayStartsNightEnds;
    const float share = std::clamp((clock.timeOfDay - clock.dayStartsNightEnds) / dayLength, 0.0f, 1.0f);
    object->SetPosition(glm::mix(from->GetPosition(), to->GetPosition(), DayNightManager::IsDay() ? share : 1));
}
