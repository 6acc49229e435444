#pragma once
#include "game/ui/localisation/LanguageText.h"
#include "game/ui/tween/TweenAnimationData.h"

#include <deque>

class Image;

/// What a notice can have besides its text.
struct NotifyData
{
    std::string SubtextID;                       // of a second line
    std::string icon;                            // the usual one if not said
    float duration = 3;                          // seconds
    std::vector<SubstituteText> substituteText;  // for both lines
};

/// Shows notices at the top of the screen, one after the other, also while the game stands still. One that a window
/// covers stays until that has been closed.
class TopPopupNotifier : public Component
{
public:
    void Describe(Description& description) override;
    void OnFrame() override;

    /// Unless the same text is waiting or shown.
    void AddNotify(const std::string& textID, const NotifyData& more);
    void ClearAllPopup();

private:
    float GetWayAside() const;
    void ShowFirst();
    void PlayHideAnimation();
    void OnHideComplete();

    Ref<Image> Icon;
    Ref<LanguageText> text, subtext;
    std::string defaultIcon;
    // While a screen is open, from the middle: where its title ends and where its button to close begins.
    float besideTitle = 0, beforeClose = 0;
    float beforeBuffs = 0;  // likewise, while she plays on a phone
    TweenAnimationData slideIn, fadeIn, fadeOut;

    struct Notice
    {
        std::string textID;
        NotifyData more;
    };
    std::deque<Notice> notifyQueue;  // the first one is shown
    float secondsLeft = 0;           // of that
};
