#pragma once
#include "engine/ui/pieces/Button.h"

class Label;
class LanguageText;
struct QuestNPC;

/// A quest in the list of the cheat panel, to be chosen or let be.
class CompleteQuestButton : public Button
{
public:
    void Describe(Description& description) override;
    void Use() override { isChosen = !isChosen; }
    void Show(const QuestNPC& quest);

    std::string QuestID;

private:
    Ref<Label> idText;
    Ref<LanguageText> nameText;
};
