/*
 * Holds the parts of a person that quests switch on and off, and hides from callers which of them
 * are missing. The handover parts also serve as state: IsTakingSomething reads back whether one of
 * them is active.
 */
#include "game/npcs/NPCQuestUtility.h"

#include "engine/scene/Describe.h"
#include "game/interaction/OnTriggerGiveItem.h"
#include "game/interaction/OnTriggerPayMoney.h"
#include "game/npcs/NPCQuestMarks.h"
#include "game/npcs/OnTriggerEnterNPCQuest.h"

#include <algorithm>
#include <glm/glm.hpp>

DESCRIBE(NPCQuestUtility)
{
    FIELDS(interactionTrigger, canvas, giveItemInteraction, payMoneyInteraction, mapIcon);
    OPERATION(SetEmptyInventorySlotRequired);
}

bool NPCQuestUtility::IsRoomNeeded(glm::vec3 place)
{
    constexpr float room = 2.2f;  // metres
    const auto isNear = [place](const NPCQuestUtility* person)
    {
        // Counts only people with a canvas who are closer than 2.2 metres and either show an
        // available or finished marker or have a handover open.
        return person && person->canvas && glm::distance(person->object->GetPosition(), place) < room
               && (person->canvas->IsCalling() || person->IsTakingSomething());
    };
    return std::ranges::any_of(GetRunning(), isNear);
}

template <class Part> static void Switch(const Ref<Part>& part, bool isActive)
{
    if (part)
        part->object->SetActive(isActive);
}

void NPCQuestUtility::SetQuestCanvas(bool isShown)
{
    Switch(canvas, isShown);
    Switch(mapIcon, isShown);
}

std::vector<NPCQuestMarks*> NPCQuestUtility::GetMarks() const
{
    // Missing parts come in as null and are removed, so callers can loop over the result without a
    // test.
    std::vector<NPCQuestMarks*> marks{canvas.Get(), mapIcon.Get()};
    std::erase(marks, nullptr);
    return marks;
}

void NPCQuestUtility::SetActiveGiveItemInteraction(bool isActive) { Switch(giveItemInteraction, isActive); }
void NPCQuestUtility::SetActivePayMoneyInteraction(bool isActive) { Switch(payMoneyInteraction, isActive); }

bool NPCQuestUtility::IsTakingSomething() const
{
    return (giveItemInteraction && giveItemInteraction->object->IsActiveSelf())
           || (payMoneyInteraction && payMoneyInteraction->object->IsActiveSelf());
}

void NPCQuestUtility::SetEmptyInventorySlotRequired(int places)
{
    // Needs the trigger to be set and to carry this component, as neither is tested.
    interactionTrigger->GetComponent<OnTriggerEnterNPCQuest>()->needEmptyInventorySlot = places;
}
