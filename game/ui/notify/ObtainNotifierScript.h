#pragma once
#include "game/ui/notify/NotifierEntry.h"

#include <deque>

/// Tells what the player gets, in a column of lines: new ones slide in at the top and push the older ones down.
/// As many are shown as it has entries; the others wait, and so do all while a window covers them. It goes on while the
/// game stands still.
class ObtainNotifierScript : public Component
{
public:
    void Describe(Description& description) override;
    void OnFrame() override;

    void AddNotify(const std::string& textID, const ObtainNotifyData& more);  // several of the same item share a line
    void ClearAllNotify();
    void SetHoldNotify(bool isHeld) { HoldNotify = isHeld; }  // new lines wait until it ends
    void SetShown(bool isShown);                              // while it is hidden, new lines wait, too

private:
    void GoOutOfTheWay();
    void TryShowNext();

    float entryLifetime = 4;        // seconds, from its first move
    float upToWallet = 0;           // how far the column moves up while there is no display
    TweenAnimationData stepDown;    // of the older ones
    std::vector<NotifyLook> looks;  // in the order of NotifyKind

    std::deque<Gain> notifyQueue;
    bool HoldNotify = false;
};
