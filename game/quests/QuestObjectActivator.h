#pragma once
#include "game/quests/ObjectsActivateDeactivateAfterQuest.h"
#include "game/quests/QuestID.h"

/// Shows, when a scene begins, what a quest has left behind there.
class QuestObjectActivator : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnStarted() override;

private:
    void Apply();

    QuestID questIDToCheck;
    ObjectsActivateDeactivateAfterQuest objectsAfterQuest;
};
