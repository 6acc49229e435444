#pragma once
#include "engine/scene/Scene.h"
#include "game/quests/journal/JournalOrder.h"

class Bar;
class Button;
class Image;
class LanguageText;
struct QuestNPC;

/// A quest in the journal: who wants what, when and where, and how far the player is.
class QuestCard : public Component
{
public:
    void Describe(Description& description) override;

    void Show(const JournalEntry& entry);
    void OnMarkQuestClicked();

private:
    void ShowTexts(bool isSecret);
    void ShowProgress(const QuestData& data);

    Ref<Image> npcIcon, objectiveImage;
    Ref<LanguageText> questName, questDescription, placeAndTime, questProgress, levelLockedText;
    Ref<Bar> progressBar;
    Ref<Button> markQuestButton;
    Ref<SceneObject> objectiveProgressPanel, levelLockedPanel, inactivePanel;
    std::vector<std::string> dayNightSprite;  // for each QuestTimeOfDay

    const QuestNPC* quest = nullptr;
};
