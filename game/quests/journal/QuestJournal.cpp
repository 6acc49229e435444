/*
 * Runs the journal page: it lists quests and errands as pooled cards, filters the quests by tab
 * and check box, and asks the player before it marks a place or gives up an errand. Cards call
 * back into it with their quest or errand, and it opens a popup whose yes button does the work.
 * After a change to the marker or the errands it redraws both lists, since the cards hold what was
 * true when they were last drawn.
 */
#include "game/quests/journal/QuestJournal.h"

#include "engine/scene/Describe.h"
#include "engine/ui/Focus.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/pieces/Button.h"
#include "engine/ui/pieces/Tabs.h"
#include "game/map/MapScreenScript.h"
#include "game/quests/QuestManager.h"
#include "game/quests/errands/MiniQuestManager.h"
#include "game/ui/notify/PopupTextManager.h"
#include "game/ui/popups/UIUtilityManager.h"

#include <algorithm>

DESCRIBE(QuestJournal)
{
    FIELDS(questCardTemplate, miniQuestCardTemplate, scroll, questCardParent, miniQuestCardParent, upcomingDivider,
           completedDivider, emptyNote, clearMarkerBtn, tabs, showCompletedQuests);
    OPERATION(ChangeTab);
    OPERATION(ShowCompletedQuests);
    OPERATION(ClearMapMarker);
}

void QuestJournal::OnEnabled()
{
    // Has to come before BeginAtTop, which puts the focus on the first card that this lays out.
    Refresh();
    BeginAtTop();
    PopupTextManager::Instance()->SetShown(false);  // they wait for the game, and would hide the tabs till then
}

/// With what she is busy with, and not where she has left off.
void QuestJournal::BeginAtTop()
{
    scroll->SetPosition({0, 1});
    if (cards.ActiveCount() > 0)
        Focus::Set(cards.GetActiveItem(0)->object->GetComponent<Button>());
}

void QuestJournal::OnDisabled()
{
    // The manager can be gone by the time the journal is disabled, for instance while a scene is
    // torn down.
    if (PopupTextManager::HasInstance())
        PopupTextManager::Instance()->SetShown(true);
}

void QuestJournal::Refresh()
{
    ShowQuests();
    ShowErrands();
}

void QuestJournal::ChangeTab()
{
    // Errands do not depend on the tab, so they are left as they are.
    ShowQuests();
    scroll->SetPosition({0, 1});
}

void QuestJournal::ShowCompletedQuests(bool isShown)
{
    // Kept in a field, so that the choice outlasts a change of tab.
    showCompletedQuests = isShown;
    ShowQuests();
}

bool QuestJournal::IsOnPage(const JournalEntry& entry) const
{
    const int tab = tabs->GetChosen();
    // Tab 0 takes all, tab 1 main quests, and any other tab the rest. On tab 2 a main quest gives
    // false == true and drops out, while a side quest gives false == false and stays.
    const bool isOnTab = tab == 0 || (tab == 1) == (entry.data->quest->questType == QuestType::MainQuest);
    return isOnTab && (showCompletedQuests || entry.status != QuestCardStatus::Inactive);
}

void QuestJournal::ShowQuests()
{
    std::vector<JournalEntry> entries = SortForJournal(QuestManager::Instance()->GetAllQuestDatas());
    std::erase_if(entries, [this](const JournalEntry& entry) { return !IsOnPage(entry); });
    cards.Prewarm(static_cast<int>(entries.size()), *questCardTemplate, questCardParent.Get(),
                  [&](int index, QuestCard& card) { card.Show(entries[index]); });

    // The binary search needs the entries sorted by status. SortForJournal does that, and erase_if
    // keeps the order.
    const auto countBefore = [&](QuestCardStatus status)
    { return std::ranges::lower_bound(entries, status, {}, &JournalEntry::status) - entries.begin(); };
    // Locked sorts before Inactive, so locked quests count among the upcoming. Two active, one
    // upcoming, one locked and one done give active = 2 and notDone = 4.
    const auto active = countBefore(QuestCardStatus::Upcoming), notDone = countBefore(QuestCardStatus::Inactive);
    const bool hasUpcoming = notDone > active, hasDone = std::ssize(entries) > notDone;
    // Goes to the end first, since its place from the last draw could lie among the cards and
    // shift where the other divider lands.
    completedDivider->SetSiblingIndex(questCardParent->GetChildren().size());
    upcomingDivider->SetSiblingIndex(active);
    // One further, as the upcoming divider takes a place even while it is hidden. With the numbers
    // above it sits at 2, the cards between at 3 and 4, and this one at 5, before the done card.
    completedDivider->SetSiblingIndex(notDone + 1);
    // A divider with nothing above it would only head the page, so it needs active quests too.
    upcomingDivider->SetActive(active > 0 && hasUpcoming);
    completedDivider->SetActive(hasUpcoming && hasDone);
    emptyNote->SetActive(entries.empty());
    clearMarkerBtn->SetActive(MapScreenScript::HasMarker());
}

void QuestJournal::ShowErrands()
{
    const std::vector<MiniQuestHolder> errands = MiniQuestManager::Instance()->GetActiveMiniQuests();
    miniQuestCardList.Prewarm(static_cast<int>(errands.size()), *miniQuestCardTemplate, miniQuestCardParent.Get(),
                              [&](int index, MiniQuestCard& card) { card.AssignCard(errands[index]); });
}

static void Explain(const TextID& reason)
{
    UIUtilityManager::Instance()->ShowPopUpWindow({.contents = {{.contentStringID = {reason}}}});
}

void QuestJournal::ShowMarkQuestPopup(const QuestNPC& quest)
{
    AskToMark({NameOfValue(quest.markableTargetIDEnum), quest.sceneLocation.name}, quest.availableTime);
}

void QuestJournal::ShowMarkQuestPopup(const MiniQuestHolder& errand)
{
    // Asked first, so that the player hears that the person is busy before the time of day comes
    // up.
    if (errand.CanGoOn())
        AskToMark(errand.FindNextPlace(), errand.MiniQuestData->availableTime);
    else
        Explain("journal-busy");
}

void QuestJournal::AskToMark(const ErrandPlace& place, QuestTimeOfDay time)
{
    // Relies on the order of QuestTimeOfDay: EveningOnly and what follows it get the text for
    // quests that cannot be done by day.
    if (!IsNow(time))
        return Explain(time >= QuestTimeOfDay::EveningOnly ? "journal-not-by-day" : "journal-not-by-night");
    // Copies the place, because the answer comes after this call has returned and the caller's
    // place may be gone.
    const auto mark = [=, this] { SetMarker(place.targetID, place.sceneName); };
    UIUtilityManager::Instance()->ShowPopUpWindow2Btns({.titleStringID = "journal-mark-title",
                                                        .contentStringID = "journal-mark",
                                                        .OnYesBtnClicked = {this, mark},
                                                        .yesBtnStringID = "journal-mark-yes",
                                                        .beginsOnYes = true});
}

void QuestJournal::ShowGiveUpPopup(const std::string& errandID)
{
    // The ID comes in as a reference to the card's own field, which a redraw can overwrite, so the
    // popup gets a copy.
    const auto giveUp = [=, this]
    {
        MiniQuestManager::Instance()->AbandonMiniQuest(errandID);
        Refresh();
    };
    UIUtilityManager::Instance()->ShowPopUpWindow2Btns({.titleStringID = "journal-give-up-title",
                                                        .contentStringID = "journal-give-up-text",
                                                        .OnYesBtnClicked = {this, giveUp},
                                                        .yesBtnStringID = "journal-give-up"});
}

void QuestJournal::SetMarker(const std::string& targetID, const std::string& sceneLocation)
{
    MapScreenScript::Instance()->SetMapMarkerForQuest(targetID, sceneLocation);
    // Redraws all cards, so that the one marked before lets go of its mark and the clear button
    // appears.
    Refresh();
}

void QuestJournal::ClearMapMarker()
{
    MapScreenScript::Instance()->ClearMapMarker();
    Refresh();
}
