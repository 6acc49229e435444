#pragma once
#include "engine/ui/Control.h"

class KeyCap;
class Label;
class LanguageText;
class TriggerEventBaseClass;
struct UseCondition;

/// The prompt of a trigger. The selected one is large, and its key uses the trigger; the next one shows the key that
/// selects it. Fingers need neither: on phones all are large.
class InteractionButtonScript : public Control
{
public:
    void Describe(Description& description) override;
    void Paint(ScreenPieces& painter, ScreenPainter::Rect rect) override;
    void Use() override;

    void SetTrigger(TriggerEventBaseClass& trigger);
    void SetAction(const std::string& newAction);  // "Interact" if it is selected, "Fire Alternative" if it is the next

    Ref<TriggerEventBaseClass> triggerEvent;

protected:
    void OnFrame() override;

private:
    bool IsLarge() const;
    void ShowCondition(const UseCondition& condition);  // behind the text; red where she lacks it

    Ref<KeyCap> controlKeyboardIndicator;
    Ref<LanguageText> text;
    Ref<Label> conditions;
};
