#pragma once
#include "engine/scene/Scene.h"
#include "game/quests/QuestID.h"

/// Is there until a quest can begin, and gone when the player next comes here.
class UntilQuest : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnStarted() override;

private:
    void GoIfDue();

    QuestID questID;
};
