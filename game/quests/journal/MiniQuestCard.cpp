/*
 * Fills the card of one errand and hands its two buttons on to the journal that the card sits in.
 * The parts of an errand are first merged into goals, and each goal then gets a pooled line with
 * its text and count. Between draws the card keeps just the errand's ID, with which a later press
 * finds the errand again.
 */
#include "game/quests/journal/MiniQuestCard.h"

#include "engine/scene/Describe.h"
#include "engine/ui/pieces/Button.h"
#include "engine/ui/pieces/Image.h"
#include "game/map/MapScreenScript.h"
#include "game/quests/errands/MiniQuestManager.h"
#include "game/quests/journal/QuestJournal.h"
#include "game/ui/localisation/LanguageText.h"

#include <algorithm>
#include <fmt/format.h>

DESCRIBE(MiniQuestCardDescription) { FIELDS(desc, progress); }
DESCRIBE(MiniQuestCard)
{
    FIELDS(npcIcon, questName, markQuestButton, giveUp, descriptionTemplate, questIcons);
    OPERATION(OnMarkQuestClicked);
    OPERATION(OnGiveUpClicked);
}

/// What has the same words is one goal, such as three children who hide.
static std::vector<ErrandGoal> FindGoals(const MiniQuestHolder& quest)
{
    // Goals stay in the order in which their first part appears. Three parts with the same text
    // and picture, at 1, 0 and 1 of 1 each, become one goal at 2 of 3.
    std::vector<ErrandGoal> goals;
    // Progress sets how far this goes, so MaxProgress must have at least as many entries.
    for (std::size_t i = 0; i < quest.saved->Progress.size(); ++i)
    {
        const int index = static_cast<int>(i);
        const ErrandGoal shown{quest.MiniQuestData->GetGoalText(index), quest.MiniQuestData->GetGoalPicture(index)};
        const auto looksTheSame = [&](const ErrandGoal& goal)
        { return goal.textID == shown.textID && goal.picture == shown.picture; };
        auto goal = std::ranges::find_if(goals, looksTheSame);
        // A new goal starts with both counts at 0, and the sums below then add its first part like
        // the others.
        if (goal == goals.end())
            goal = goals.insert(goal, shown);
        goal->done += quest.saved->Progress[i];
        goal->whole += quest.saved->MaxProgress[i];
    }
    return goals;
}

void MiniQuestCardDescription::Show(const ErrandGoal& goal)
{
    constexpr int most = 99;  // that there is room for
    desc->SetStringIDText(goal.done >= goal.whole ? "journal-errand-done" : goal.textID, {},
                          goal.picture.empty() ? "" : goal.picture + " ");
    // Whole numbers round down, so 119 of 120 gives 99 % and 100 % appears only when all is done.
    // A whole of 0 takes the other branch and is never divided by.
    progress->SetText(goal.whole > most ? fmt::format("{} %", 100 * goal.done / goal.whole)
                                        : fmt::format("{}/{}", goal.done, goal.whole));
}

void MiniQuestCard::AssignCard(const MiniQuestHolder& quest)
{
    // The kind of data picks the icon, so questIcons needs two entries in this order: counted,
    // then brought.
    const bool isCounted = dynamic_cast<const BountyMiniQuestData*>(quest.MiniQuestData);
    npcIcon->picture = questIcons[isCounted ? 0 : 1];
    questName->StringID = quest.MiniQuestData->QuestTitleID;
    const std::vector<ErrandGoal> goals = FindGoals(quest);
    const auto show = [&](int goal, MiniQuestCardDescription& description) { description.Show(goals[goal]); };
    descriptions.Prewarm(static_cast<int>(goals.size()), *descriptionTemplate, object, show);
    // The goal lines are children of the same object, and Prewarm may have just added some. Only
    // after it can the button go to the end.
    giveUp->SetSiblingIndex(object->GetChildren().size());
    giveUp->SetActive(!quest.IsCompleted());
    // The holder has a pointer into the save that can go stale, so only the ID is kept for the
    // buttons.
    questID = quest.MiniQuestData->QuestID;
    const ErrandPlace place = quest.FindNextPlace();
    markQuestButton->isChosen = MapScreenScript::IsMarked(place.targetID, place.sceneName);
}

void MiniQuestCard::OnMarkQuestClicked()
{
    // Looks the errand up anew, so that its progress and next place are those of the moment of the
    // press.
    object->GetComponentInParents<QuestJournal>()->ShowMarkQuestPopup(
        MiniQuestManager::Instance()->FindMiniQuest(questID));
}

void MiniQuestCard::OnGiveUpClicked() { object->GetComponentInParents<QuestJournal>()->ShowGiveUpPopup(questID); }
