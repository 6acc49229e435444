#pragma once
#include "engine/scene/World.h"
#include "game/quests/QuestNPC.h"
#include "game/ui/widgets/ComponentPool.h"

class Button;
class CompleteQuestButton;
class PopUpWindow;

/// Saves time to those who build and try the game: a panel that gives money, claims quests, lets achievements grow,
/// sets the clock and leads to every scene. It opens over whatever is there, and leaves that as it was.
class Cheats : public Component
{
public:
    void Describe(Description& description) override;
    void OnFrame() override;

    void OpenCheatList();
    void CloseCheatList();

    void AddLP(float amount);
    void AddCrystal(float amount);
    void AddPopularity(float rating);
    void SetHour(float hour);
    void GoToScene(const SceneName& scene);
    void ClearAllTutorial();  // also those that are claimed already
    void ClearQuest();        // those that are chosen
    void AddAllAchievementProgress();

private:
    void ListQuests();
    std::vector<std::string> GetSelectedQuestIDs() const;

    Ref<PopUpWindow> CheatList;
    Ref<SceneObject> OpenButton, ClearQuestRoot;
    Ref<Button> ClearQuestButton;
    const SceneObject* QuestButtonTemplate = nullptr;
    const QuestChain* tutorialQuests = nullptr;
    ComponentPool<CompleteQuestButton> questButtons;  // of all that are not claimed
};
