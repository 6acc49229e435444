#pragma once
#include "engine/scene/Scene.h"
#include "game/quests/QuestID.h"

class NPCQuestScript;

/// Somebody who comes with a worry, and only tells it to those whom the teachers respect. Everybody else hears why not.
class ForTheRespected : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnStarted() override;

private:
    void Refresh();

    QuestID questID;                               // his worry
    Ref<NPCQuestScript> person;                    // there until it is over
    Ref<SceneObject> cannotStartQuestInteraction;  // hides his own prompt
};
