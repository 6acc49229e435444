/*
 * Does a change once, hidden behind a black screen. The same wrapped callback answers both to the
 * end of the fade to black and to that fade being replaced, so the change isn't lost when another
 * fade takes over.
 */
#include "game/quests/dialogue/StoryFade.h"

#include "game/ui/popups/UIUtilityManager.h"

#include <memory>
#include <utility>

static Callback<> Once(const Callback<>& change)
{
    // Both events get the callback, so its copies share one flag: whichever comes first sets it,
    // and the other then does nothing.
    const auto changeOnce = [change, isDone = std::make_shared<bool>(false)]
    {
        if (!std::exchange(*isDone, true))
            change();
    };
    return {UIUtilityManager::Instance(), changeOnce};
}

void ChangeInTheDark(const Callback<>& change, float toBlack, float toClear)
{
    const Callback<> now = Once(change);
    UIUtilityManager::Instance()->FadeTransition({.onFadeInDone = now,
                                                  .onReplaced = now,
                                                  .fadeInDur = toBlack,
                                                  .fadeOutDur = toClear,
                                                  .fadeOutType = EaseType::easeInCubic});
}

void ChangeAndStayInTheDark(const Callback<>& change)
{
    const Callback<> now = Once(change);
    UIUtilityManager::Instance()->FadeInTransition({.onFadeInDone = now, .onReplaced = now, .fadeInDur = 0.5f});
}

void LeaveTheDark()
{
    if (UIUtilityManager::Instance()->StaysBlack())
        UIUtilityManager::Instance()->FadeOutTransition({});
}
