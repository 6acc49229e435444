#pragma once
#include "engine/scene/Scene.h"
#include "engine/ui/ScreenPieces.h"
#include "game/ui/tween/TweenAnimationData.h"

#include <deque>
#include <optional>

class Image;
class LanguageText;

/// A short text that waits for its turn. What it does not say is as its item has it.
struct PopupTextData
{
    std::string stringID;
    std::optional<Color> textColor;
    std::string iconSprite;  // none if not said
    float durationHold = 0;  // seconds; 0 = not said
    std::optional<Look> background;
    std::string sfxPopup;
};

/// A plate that slides in with a short text, holds it for a while of the game and slides out again. Texts that come
/// meanwhile wait. The same text once more only keeps it there for longer. Nobody sees it while the game stands still.
class MovePopupTextItem : public Component
{
public:
    void Describe(Description& description) override;

    void AddText(const PopupTextData& data);

protected:
    void OnFrame() override;

private:
    void SetData(const PopupTextData& data);
    void AnimateIn();
    void AnimateHold(float share);  // of the time that the text asks for
    void OnHoldComplete();
    void AnimateOut();
    void OnAnimateOutComplete();

    Ref<LanguageText> popupText;
    Ref<Image> popupIcon;
    Color defaultTextColor = ScreenColors::White;
    Look defaultBackground = Look::Green;
    float defaultDurationHold = 2;  // seconds
    float durationSameTextMultiplier = 0.5f;
    std::string defaultSFXPopup;
    TweenAnimationData animateIn, animateOut;

    std::deque<PopupTextData> texts;  // the first one is shown
};
