#pragma once
#include "engine/scene/Scene.h"
#include "game/ui/notify/PopupTextData.h"
#include "game/ui/tween/TweenAnimationData.h"

#include <deque>

class Image;
class LanguageText;

/// A plate that slides in with a short text, holds it for a while of the game and slides out again. Texts that come
/// meanwhile wait. The same text once more only keeps it there for longer. Nobody sees it while the game stands still.
class MovePopupTextItem : public Component
{
public:
    void Describe(Description& description) override;

    void AddTextToQueue(const PopupTextData& data);
    void ClearQueue();

protected:
    void OnFrame() override;

private:
    void SetData(const PopupTextData& data);
    void AnimateIn();
    void AnimateHold(float share);  // of its time
    void OnHoldComplete();
    void AnimateOut();
    void OnAnimateOutComplete();

    Ref<LanguageText> popupText;
    Ref<Image> popupIcon;
    float defaultDurationHold = 2;  // seconds
    float durationSameTextMultiplier = 0.5f;
    bool isAbleToChangeOnHold = true;  // else the same text slides out and in again, too
    SoundName defaultSFXPopup;         // of sliding in
    TweenAnimationData animateIn, animateOut;

    std::deque<PopupTextData> texts;  // the first one is shown
};
