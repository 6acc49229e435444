#pragma once
#include "engine/scene/Listed.h"

class NPCQuestCanvasScript;
class NPCQuestMapIconScript;
class NPCQuestMarks;
class OnTriggerGiveItem;
class OnTriggerPayMoney;

/// The parts of somebody that have to do with quests. All but the first may be missing.
class NPCQuestUtility : public Listed<NPCQuestUtility>
{
public:
    void Describe(Description& description) override;

    /// Whoever stood or sat there would be between the player and somebody who waits for her, or right beside them.
    static bool IsRoomNeeded(glm::vec3 place);

    Ref<SceneObject> interactionTrigger;
    Ref<NPCQuestCanvasScript> canvas;
    Ref<OnTriggerGiveItem> giveItemInteraction;
    Ref<OnTriggerPayMoney> payMoneyInteraction;
    Ref<NPCQuestMapIconScript> mapIcon;

    std::vector<NPCQuestMarks*> GetMarks() const;  // above the head, and on maps
    void SetQuestCanvas(bool isShown);             // all of them

    void SetActiveGiveItemInteraction(bool isActive);
    void SetActivePayMoneyInteraction(bool isActive);
    bool IsTakingSomething() const;
    void SetEmptyInventorySlotRequired(int places);  // for the next time that she talks to them
};
