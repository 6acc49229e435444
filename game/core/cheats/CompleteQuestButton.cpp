/*
 * Fills a button of the quest list with a quest's ID and name, and clears the choice made for the
 * quest shown before.
 */
#include "game/core/cheats/CompleteQuestButton.h"

#include "engine/scene/Describe.h"
#include "game/quests/QuestNPC.h"
#include "game/ui/localisation/LanguageText.h"

DESCRIBE(CompleteQuestButton)
{
    Button::Describe(description);
    FIELDS(idText, nameText);
}

void CompleteQuestButton::Show(const QuestNPC& quest)
{
    QuestID = quest.QuestID;
    idText->SetText(QuestID);
    nameText->SetStringIDText(quest.questNameStringID);
    isChosen = false;
}
