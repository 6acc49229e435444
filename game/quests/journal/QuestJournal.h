#pragma once
#include "game/quests/QuestNPC.h"
#include "game/quests/journal/MiniQuestCard.h"
#include "game/quests/journal/QuestCard.h"
#include "game/ui/widgets/ComponentPool.h"

class ScrollView;
class Tabs;

/// Tells the player what people have asked her for, what she can do next, and where. She can have a quest marked on the
/// map.
class QuestJournal : public Component
{
public:
    void Describe(Description& description) override;

    // For buttons.
    void ChangeTab();  // to the one that was chosen
    void ShowCompletedQuests(bool isShown);
    void ClearMapMarker();

    // Or why it cannot be marked now.
    void ShowMarkQuestPopup(const QuestNPC& quest);
    void ShowMarkQuestPopup(const MiniQuestHolder& errand);
    void ShowGiveUpPopup(const std::string& errandID);

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void Refresh();
    void BeginAtTop();
    void ShowQuests();
    bool IsOnPage(const JournalEntry& entry) const;

    void ShowErrands();
    void AskToMark(const ErrandPlace& place, QuestTimeOfDay time);
    void SetMarker(const std::string& targetID, const std::string& sceneLocation);

    const SceneObject *questCardTemplate = nullptr, *miniQuestCardTemplate = nullptr;
    ComponentPool<QuestCard> cards;
    ComponentPool<MiniQuestCard> miniQuestCardList;
    Ref<ScrollView> scroll;
    Ref<SceneObject> questCardParent, miniQuestCardParent;
    Ref<SceneObject> upcomingDivider, completedDivider, emptyNote, clearMarkerBtn;

    Ref<Tabs> tabs;                    // all, main quests, side quests
    bool showCompletedQuests = false;  // at first as the check box says
};
