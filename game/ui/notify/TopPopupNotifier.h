#pragma once
#include "game/core/PlatformNumber.h"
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
    PlatformNumber belowTitle;  // how far it moves down to the awning of an open screen
    float beforeBuffs = 0;      // where they begin on a phone, from the middle
    TweenAnimationData slideIn, fadeIn, fadeOut;

    struct Notice
    {
        std::string textID;
        NotifyData more;
    };
    std::deque<Notice> notifyQueue;  // the first one is shown
    float secondsLeft = 0;           // of that
};
