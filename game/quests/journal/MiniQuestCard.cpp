#include "game/quests/journal/MiniQuestCard.h"

#include "engine/scene/Describe.h"
#include "engine/ui/pieces/Button.h"
#include "engine/ui/pieces/Image.h"
#include "game/map/MapScreenScript.h"
#include "game/quests/errands/MiniQuestManager.h"
#include "game/quests/journal/QuestJournal.h"
#include "game/ui/localisation/LanguageText.h"

#include <fmt/format.h>

DESCRIBE(MiniQuestCardDescription) { FIELDS(desc, progress); }
DESCRIBE(MiniQuestCard)
{
    FIELDS(npcIcon, questName, markQuestButton, descriptionTemplate, questIcons);
    OPERATION(OnMarkQuestClicked);
}

void MiniQuestCardDescription::Show(const MiniQuestHolder& quest, int goal)
{
    const bool isDone = quest.saved->Progress[goal] >= quest.saved->MaxProgress[goal];
    desc->StringID = isDone ? TextID("journal-errand-done") : quest.MiniQuestData->GetGoalText(goal);
    progress->SetText(fmt::format("{}/{}", quest.saved->Progress[goal], quest.saved->MaxProgress[goal]));
}

void MiniQuestCard::AssignCard(const MiniQuestHolder& quest)
{
    const bool isCounted = dynamic_cast<const BountyMiniQuestData*>(quest.MiniQuestData);
    npcIcon->picture = questIcons[isCounted ? 0 : 1];
    questName->StringID = quest.MiniQuestData->QuestTitleID;
    const auto show = [&](int goal, MiniQuestCardDescription& description) { description.Show(quest, goal); };
    descriptions.Prewarm(static_cast<int>(quest.saved->Progress.size()), *descriptionTemplate, object, show);
    place = quest.FindNextPlace();
    markQuestButton->isChosen = MapScreenScript::IsMarked(place.targetID, place.sceneName);
}

void MiniQuestCard::OnMarkQuestClicked()
{
    object->GetComponentInParents<QuestJournal>()->ShowMarkQuestPopup(place.targetID, place.sceneName);
}
