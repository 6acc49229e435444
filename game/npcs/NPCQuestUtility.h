#pragma once
#include "engine/scene/Scene.h"

class NPCQuestCanvasScript;
class NPCQuestMapIconScript;
class OnTriggerGiveItem;
class OnTriggerPayMoney;

/// The parts of somebody that have to do with quests. All but the first may be missing.
class NPCQuestUtility : public Component
{
public:
    void Describe(Description& description) override;

    Ref<SceneObject> interactionTrigger;
    Ref<NPCQuestCanvasScript> canvas;
    Ref<OnTriggerGiveItem> giveItemInteraction;
    Ref<OnTriggerPayMoney> payMoneyInteraction;
    Ref<NPCQuestMapIconScript> mapIcon;

    // Their marks: above the head, and on maps.
    void SetQuestCanvas(bool isShown);
    void SetNothing();
    void SetQuestAvailable();
    void SetQuestOnProgress(const std::string& questID);

    void SetActiveGiveItemInteraction(bool isActive);
    void SetActivePayMoneyInteraction(bool isActive);
    bool IsTakingSomething() const;
    void SetEmptyInventorySlotRequired(int places);  // for the next time that she talks to them
};
