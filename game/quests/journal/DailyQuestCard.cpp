/*
 * Draws the quest of the day in the journal and passes a press on the claim button on to
 * DailyQuestManager. While the card is enabled, a routine redraws it from the manager about once a
 * second, so the quest, the counts and the time left are read afresh on each pass. The objective
 * lines come from a pool and get their texts from the quest and their counts from the manager.
 */
#include "game/quests/journal/DailyQuestCard.h"

#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "engine/ui/pieces/Button.h"
#include "game/quests/daily/DailyQuestManager.h"
#include "game/ui/localisation/CurrencyFormat.h"
#include "game/ui/localisation/LanguageText.h"

#include <fmt/format.h>

DESCRIBE(QuestJournalDailyQuestObjectiveCard) { FIELDS(objText, completionText, completedCheckmark); }
DESCRIBE(DailyQuestCard)
{
    FIELDS(objectiveTemplate, content, goals, questName, questDescription, timeLeft, claimButton);
    OPERATION(OnClickClaimDailyQuestReward);
}

void QuestJournalDailyQuestObjectiveCard::Show(const DailyQuestObjective& objective, int completion)
{
    objText->StringID = objective.textID;
    completionText->SetText(fmt::format("{}/{}", completion, objective.completionRequired));
    // Going past the goal still counts: 7 of 5 shows "7/5" with the check mark.
    completedCheckmark->SetActive(completion >= objective.completionRequired);
}

void DailyQuestCard::OnEnabled() { StartRoutine(KeepShowing()); }

/// The clock goes on while the game stands still.
Routine DailyQuestCard::KeepShowing()
{
    while (true)
    {
        // A claim does not redraw the card by itself; the next pass does, about a second later at
        // most.
        Show();
        co_await RealSeconds(1);
    }
}

void DailyQuestCard::Show()
{
    DailyQuestManager& daily = *DailyQuestManager::Instance();
    // Has to come before the reads below, so that they all see the manager as it is after this
    // call.
    daily.KeepUpWithClock();
    const DailyQuestContent* const quest = daily.GetActiveDailyQuest();
    content->SetActive(quest);
    if (!quest)
        return;

    questName->StringID = quest->nameID;
    questDescription->StringID = quest->descID;
    // One index serves both the quest's objectives and the manager's counts, so the two must keep
    // the same order.
    const auto show = [&](int index, QuestJournalDailyQuestObjectiveCard& card)
    { card.Show(quest->objectives[index], daily.GetCompletion(index)); };
    objectives.Prewarm(static_cast<int>(quest->objectives.size()), *objectiveTemplate, goals.Get(), show);

    const std::chrono::seconds left = daily.GetTimeLeft();
    // The button and the time take turns: at 0 seconds left the button shows, at 5 the time does.
    // A button that shows can still refuse presses, as CanClaim decides that apart from the time.
    claimButton->SetActive(left.count() == 0);
    claimButton->GetComponent<Button>()->isInteractive = daily.CanClaim();
    timeLeft->object->SetActive(left.count() > 0);
    timeLeft->SetStringIDText(daily.IsClaimed() ? "journal-next-daily" : "journal-claim-later",
                              {{"{time}", CurrencyFormat::FormatTime(static_cast<float>(left.count()))}});
}

void DailyQuestCard::OnClickClaimDailyQuestReward() { DailyQuestManager::Instance()->ClaimDailyQuestReward(); }
