#include "game/quests/dialogue/StoryFade.h"

#include "game/ui/popups/UIUtilityManager.h"

#include <memory>
#include <utility>

void ChangeInTheDark(const Callback<>& change, float toBlack, float toClear)
{
    const auto changeOnce = [change, isDone = std::make_shared<bool>(false)]
    {
        if (!std::exchange(*isDone, true))
            change();
    };
    const Callback<> now(UIUtilityManager::Instance(), changeOnce);
    UIUtilityManager::Instance()->FadeTransition({.onFadeInDone = now,
                                                  .onReplaced = now,
                                                  .fadeInDur = toBlack,
                                                  .fadeOutDur = toClear,
                                                  .fadeOutType = EaseType::easeInCubic});
}
