#pragma once
#include "engine/scene/Scene.h"
#include "game/quests/errands/MiniQuestData.h"
#include "game/ui/widgets/ComponentPool.h"

class Button;
class Image;
class Label;
class LanguageText;
struct MiniQuestHolder;

/// One thing to do for an errand, and how far the player is.
struct ErrandGoal
{
    TextID textID;
    std::string picture;
    int done = 0, whole = 0;
};

/// Its line on the card.
class MiniQuestCardDescription : public Component
{
public:
    void Describe(Description& description) override;
    void Show(const ErrandGoal& goal);

private:
    Ref<LanguageText> desc;
    Ref<Label> progress;
};

/// An errand in the journal.
class MiniQuestCard : public Component
{
public:
    void Describe(Description& description) override;

    void AssignCard(const MiniQuestHolder& quest);
    void OnMarkQuestClicked();
    void OnGiveUpClicked();

private:
    Ref<Image> npcIcon;
    Ref<LanguageText> questName;
    Ref<Button> markQuestButton;
    Ref<SceneObject> giveUp;  // below the goals
    const SceneObject* descriptionTemplate = nullptr;
    std::vector<std::string> questIcons;  // of what is counted, and of what is brought somewhere

    ComponentPool<MiniQuestCardDescription> descriptions;
    std::string questID;
};
