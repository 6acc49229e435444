#pragma once
#include "engine/scene/Scene.h"
#include "game/quests/QuestID.h"

/// Shows objects only when all of its quests are over, such as a chain that waits for others.
class QuestDoneChecker : public Component
{
public:
    void Describe(Description& description) override;
    void CheckQuestsCompleted();

protected:
    void OnStarted() override;

private:
    void OnQuestOver(const std::string&) { CheckQuestsCompleted(); }

    bool checkOnStart = false;  // and whenever a quest is over; else somebody asks it to
    std::vector<QuestID> questToCheckIsCompleted;
    std::vector<Ref<SceneObject>> objectsToActivate;
};
