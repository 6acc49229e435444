#pragma once
#include "engine/scene/Scene.h"
#include "game/ui/widgets/ComponentPool.h"

class LanguageText;
struct DailyQuestObjective;

/// A part of the quest of the day.
class QuestJournalDailyQuestObjectiveCard : public Component
{
public:
    void Describe(Description& description) override;
    void Show(const DailyQuestObjective& objective, int completion);

private:
    Ref<LanguageText> objText, completionText;
    Ref<SceneObject> completedCheckmark;
};

/// The quest of the day in the journal, with its prize. When the player has that, it tells her when the next one comes.
class DailyQuestCard : public Component
{
public:
    void Describe(Description& description) override;
    void OnClickClaimDailyQuestReward();

protected:
    void OnEnabled() override;

private:
    Routine KeepShowing();
    void Show();

    const SceneObject* objectiveTemplate = nullptr;
    Ref<SceneObject> content, goals;
    Ref<LanguageText> questName, questDescription, timeLeft;
    Ref<SceneObject> claimButton;
    ComponentPool<QuestJournalDailyQuestObjectiveCard> objectives;
};
