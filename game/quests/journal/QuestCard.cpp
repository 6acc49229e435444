/*
 * Fills a quest's card from a journal entry and passes a wish to mark the quest on to the journal.
 * The entry's status decides which panels show, whether the texts are kept secret and whether the
 * mark button is there. The card keeps a pointer to the quest for a later press, so the quest data
 * must outlive its use of the card.
 */
#include "game/quests/journal/QuestCard.h"

#include "engine/scene/Describe.h"
#include "engine/ui/pieces/Bar.h"
#include "engine/ui/pieces/Button.h"
#include "engine/ui/pieces/Image.h"
#include "game/map/MapScreenScript.h"
#include "game/quests/QuestManager.h"
#include "game/quests/journal/QuestJournal.h"
#include "game/ui/localisation/LanguageText.h"

#include <algorithm>
#include <fmt/format.h>

DESCRIBE(QuestCard)
{
    FIELDS(npcIcon, objectiveImage, questName, questDescription, placeAndTime, questProgress, levelLockedText,
           progressBar, markQuestButton, objectiveProgressPanel, levelLockedPanel, inactivePanel, dayNightSprite);
    OPERATION(OnMarkQuestClicked);
}

void QuestCard::Show(const JournalEntry& entry)
{
    // Set first, because ShowTexts and ShowProgress read it.
    quest = entry.data->quest;
    const bool isLocked = entry.status == QuestCardStatus::Locked, isDone = entry.status == QuestCardStatus::Inactive;
    // A finished quest counts as begun too, so it keeps its real texts and its progress panel.
    const bool hasBegun = entry.status == QuestCardStatus::Active || isDone;

    // Until a quest has begun, its name and description stay hidden unless its data allows them to
    // show. This holds for locked quests as well as upcoming ones.
    ShowTexts(!hasBegun && !quest->showDetailsOnUpcomingQuest);
    ShowProgress(*entry.data);
    objectiveProgressPanel->SetActive(hasBegun && !quest->hideProgress);
    levelLockedPanel->SetActive(isLocked);
    inactivePanel->SetActive(isDone);

    const bool canBeMarked = quest->isMarkable && !isLocked && !isDone;
    markQuestButton->object->SetActive(canBeMarked);
    // Read only here, so a card shows a changed marker once it is drawn again.
    markQuestButton->isChosen = quest->IsMarked();
    auto* const card = object->GetComponent<Button>();
    card->look = isLocked ? Look::Off : Look::Card;
    card->hint = canBeMarked ? markQuestButton->hint : "";
}

void QuestCard::ShowTexts(bool isSecret)
{
    npcIcon->picture = quest->GetIconNPC();
    npcIcon->color = isSecret ? ScreenColors::Ink : ScreenColors::White;
    questName->StringID = isSecret ? "upcoming_quest_name" : quest->questNameStringID;
    questDescription->StringID = isSecret ? "upcoming_quest_desc" : quest->questDescStringID;
    // Filled in for each quest, locked or not; levelLockedPanel decides whether the card shows as
    // locked.
    levelLockedText->SetStringIDText("questlog-level-locked", {{"{lvl}", std::to_string(quest->minLevelRequirement)}});
    // The time of day is the index, so the list needs an entry for each of its values, in their
    // order.
    const std::string& time = dayNightSprite[static_cast<int>(quest->availableTime)];
    // Without a known place the card still tells the time.
    if (const SceneAndName* const place = MapScreenScript::Instance()->FindPlace(quest->sceneLocation.name))
        placeAndTime->SetStringIDText(place->sceneNameStringID, {}, time);
    else
        placeAndTime->SetText(time);
}

void QuestCard::ShowProgress(const QuestData& data)
{
    // A claimed quest shows as full whatever its stored count: with 2 stored of 5 it reads "5/5".
    const int whole = quest->MaxProgress, done = data.isClaimed ? whole : data.CurrentProgress;
    objectiveImage->picture = quest->IconQuest;
    questProgress->text = fmt::format("{}/{}", done, whole);
    // The floor of 1 keeps a quest without a maximum from dividing by zero: 0 of 0 gives an empty
    // bar, while 3 of 4 gives 0.75.
    progressBar->share = static_cast<float>(done) / static_cast<float>(std::max(whole, 1));
}

void QuestCard::OnMarkQuestClicked()
{
    // Show hides the button when the quest cannot be marked, and this check then makes the call do
    // nothing.
    if (markQuestButton->object->IsActiveSelf())
        object->GetComponentInParents<QuestJournal>()->ShowMarkQuestPopup(*quest);
}
