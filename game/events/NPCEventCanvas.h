#pragma once
#include "engine/scene/Scene.h"
#include "engine/tween/Tween.h"
#include "game/ui/localisation/LanguageText.h"

class Element;
class Image;

/// Over the head of somebody who comes by: what they want, or what that has changed. One at a time.
class NPCEventCanvas : public Component
{
public:
    void Describe(Description& description) override;

    void SetInfoPanel(const TextID& text, const std::string& picture, const std::string& amount,
                      const std::vector<SubstituteText>& substitutes = {});
    void UpdateAmountText(const std::string& amount);
    void ShowCanvasReputation(float student, float teacher);  // of nothing nothing is said
    void Deactivate() { FadeTo(0); }

protected:
    void OnCreated() override;

private:
    void Show(const Ref<SceneObject>& panel);
    void FadeTo(float opacity);

    Ref<SceneObject> InfoPanel, repCanvas;
    Ref<Image> itemSprite;
    Ref<Label> amountText;
    Ref<LanguageText> infoText;
    Ref<SceneObject> repStudent, repTeacher;
    Ref<Label> repTextStudent, repTextTeacher;

    Element* canvasGroup = nullptr;
    TweenId fade = 0;
};
