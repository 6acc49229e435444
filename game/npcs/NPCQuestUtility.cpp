#include "game/npcs/NPCQuestUtility.h"

#include "engine/scene/Describe.h"
#include "game/interaction/OnTriggerGiveItem.h"
#include "game/interaction/OnTriggerPayMoney.h"
#include "game/npcs/NPCQuestMarks.h"
#include "game/npcs/OnTriggerEnterNPCQuest.h"

DESCRIBE(NPCQuestUtility)
{
    FIELDS(interactionTrigger, canvas, giveItemInteraction, payMoneyInteraction, mapIcon);
    OPERATION(SetEmptyInventorySlotRequired);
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

template <class Change> static void ChangeMarks(const NPCQuestUtility& person, const Change& change)
{
    if (person.canvas)
        change(*person.canvas);
    if (person.mapIcon)
        change(*person.mapIcon);
}

void NPCQuestUtility::SetNothing()
{
    ChangeMarks(*this, [](NPCQuestMarks& marks) { marks.SetNothing(); });
}

void NPCQuestUtility::SetQuestAvailable()
{
    ChangeMarks(*this, [](NPCQuestMarks& marks) { marks.SetQuestAvailable(); });
}

void NPCQuestUtility::SetQuestOnProgress(const std::string& questID)
{
    ChangeMarks(*this, [&](NPCQuestMarks& marks) { marks.SetQuestOnProgress(questID); });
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
    interactionTrigger->GetComponent<OnTriggerEnterNPCQuest>()->needEmptyInventorySlot = places;
}
