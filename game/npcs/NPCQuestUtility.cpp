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

void NPCQuestUtility::SetQuestAvailable()
{
    if (canvas)
        canvas->SetQuestAvailable();
    if (mapIcon)
        mapIcon->SetQuestAvailable();
}

void NPCQuestUtility::SetQuestOnProgress(const std::string& questID)
{
    if (canvas)
        canvas->SetQuestOnProgress(questID);
    if (mapIcon)
        mapIcon->SetQuestOnProgress(questID);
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
