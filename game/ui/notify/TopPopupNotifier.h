#pragma once
#include "game/ui/localisation/LanguageText.h"
#include "game/ui/tween/TweenAnimationData.h"

#include <deque>

class Image;

/// A refusal, or something that happens.
struct NotifyData
{
    std::string textID;
    std::string SubtextID;  // of a second line
    bool useTextID = true;  // or both are texts already
    std::string icon;       // the usual one if not said
    float duration = 3;     // seconds
    std::vector<SubstituteText> substituteText;
};

/// Shows notices at the top of the screen, one after the other, also while the game stands still.
class TopPopupNotifier : public Component
{
public:
    void Describe(Description& description) override;
    void OnFrame() override;

    void AddNotify(const NotifyData& notice);  // unless one with the same textID is waiting or shown
    void ClearAllPopup();

private:
    float GetWayAside() const;
    void ShowNotify(const NotifyData& notice);
    void PlayHideAnimation();
    void OnHideComplete();

    Ref<Image> Icon;
    Ref<LanguageText> text, subtext;
    std::string defaultIcon;
    // While a screen is open, from the middle: where its title ends and where its button to close begins.
    float besideTitle = 0, beforeClose = 0;
    float beforeBuffs = 0;  // likewise, while she plays on a phone
    TweenAnimationData slideIn, fadeIn, fadeOut;

    std::deque<NotifyData> notifyQueue;  // the first one is shown
};
