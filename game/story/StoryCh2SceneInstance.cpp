#include "game/story/StoryCh2SceneInstance.h"

#include "engine/scene/Describe.h"
#include "game/core/clock/DayNightManager.h"
#include "game/core/items/BuildItem.h"
#include "game/core/travel/SceneLoadManager.h"
#include "game/inventory/InventoryManager.h"
#include "game/ui/notify/PopupTextManager.h"

#include <cmath>

DESCRIBE(StoryCh2SceneInstance)
{
    BaseStorySceneInstance::Describe(description);
    FIELDS(q45TeleportScene, orange);
    OPERATION(LetHoursGoBy);
    OPERATION(TeleportPlayerQ45);
    OPERATION(TakeOrange);
}

void StoryCh2SceneInstance::LetHoursGoBy()
{
    constexpr float day = 24, share = 0.75f, seconds = 2.5f;
    DayNightManager& clock = *DayNightManager::Instance();
    const bool isDay = clock.GetTimeDay() == DayPhase::Day;
    const float end = isDay ? clock.nightStartsDayEnds : clock.dayStartsNightEnds;
    const float now = clock.timeOfDay;
    const float left = std::fmod(end - now + day, day);
    Tweens::Cancel(hours);
    hours = TweenValue<float>(
        this, {.seconds = seconds, .ease = EaseType::easeInOutSine}, [now] { return now; }, now + share * left,
        [&clock](const float& hour) { clock.timeOfDay = std::fmod(hour, day); });
}

void StoryCh2SceneInstance::TeleportPlayerQ45()
{
    SceneLoadManager::Instance()->LoadScene(q45TeleportScene.name, /*teleportOnArrival*/ true);
}

void StoryCh2SceneInstance::TakeOrange()
{
    if (InventoryManager::Instance()->hand.AddItem(*orange) == 0)
        PopupTextManager::Instance()->Refuse("popup-inventory-full");
}
