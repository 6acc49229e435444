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
    void ShowNotify(const NotifyData& notice);
    void PlayHideAnimation();
    void OnHideComplete();

    Ref<Image> Icon;
    Ref<LanguageText> text, subtext;
    std::string defaultIcon;
    float besideTitle = 0;  // how far to the right, while a screen with its title is open
    TweenAnimationData slideIn, fadeIn, fadeOut;

    std::deque<NotifyData> notifyQueue;  // the first one is shown
};
