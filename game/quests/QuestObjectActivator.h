#pragma once
#include "game/quests/ObjectsActivateDeactivateAfterQuest.h"
#include "game/quests/QuestID.h"

/// Shows, when a scene begins, what a quest has left behind there.
class QuestObjectActivator : public Component
{
public:
    void Describe(Description& description) override;
    void Apply();  // for data: when it has just ended

protected:
    void OnStarted() override;

private:
    QuestID questIDToCheck;
    ObjectsActivateDeactivateAfterQuest objectsAfterQuest;
};
