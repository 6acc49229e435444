/*
 * Fills and fades a sign that shows either a wish or a change of reputation. Both setters write
 * their texts first and then call Show, which activates one panel, deactivates the other and fades
 * the whole canvas in. Fading out leaves the last panel active, only unseen.
 */
#include "game/events/NPCEventCanvas.h"

#include "engine/scene/Describe.h"
#include "engine/ui/pieces/Image.h"

#include <cmath>

DESCRIBE(NPCEventCanvas)
{
    FIELDS(InfoPanel, repCanvas, itemSprite, amountText, infoText, repStudent, repTeacher, repTextStudent,
           repTextTeacher);
}

void NPCEventCanvas::OnCreated()
{
    canvasGroup = object->GetComponent<Element>();
    canvasGroup->opacity = 0;
}

void NPCEventCanvas::FadeTo(float opacity)
{
    // Two fades at once would both write the opacity, so the old one goes first. The new one
    // starts from what is reached by then: turned round at 0.4, it goes on from 0.4 without a
    // jump.
    Tweens::Cancel(fade);
    const float before = canvasGroup->opacity;
    fade =
        Tweens::Run(this, {.seconds = 0.5f},
                    [this, before, opacity](float share) { canvasGroup->opacity = std::lerp(before, opacity, share); });
}

void NPCEventCanvas::Show(const Ref<SceneObject>& shown)
{
    for (const Ref<SceneObject>& panel : {InfoPanel, repCanvas})
        panel->SetActive(panel == shown);
    FadeTo(1);
}

void NPCEventCanvas::SetInfoPanel(const TextID& text, const std::string& picture, const std::string& amount,
                                  const std::vector<SubstituteText>& substitutes)
{
    itemSprite->SetPicture(picture);
    infoText->SetStringIDText(text, substitutes);
    UpdateAmountText(amount);
    Show(InfoPanel);
}

void NPCEventCanvas::UpdateAmountText(const std::string& amount)
{
    amountText->SetText(amount);
    amountText->object->SetActive(!amount.empty());
}

static std::string GetMarks(float change)
{
    // Exactly 1 is not much yet: 1 gives "+", 1.5 gives "++" and -2 gives "--". Zero would give
    // "+" too, but the caller has hidden that side.
    const bool isMuch = std::abs(change) > 1;
    return change < 0 ? isMuch ? "--" : "-" : isMuch ? "++" : "+";
}

void NPCEventCanvas::ShowCanvasReputation(float student, float teacher)
{
    repStudent->SetActive(student != 0);
    repTeacher->SetActive(teacher != 0);
    repTextStudent->SetText(GetMarks(student));
    repTextTeacher->SetText(GetMarks(teacher));
    Show(repCanvas);
}
