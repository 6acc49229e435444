#pragma once
#include "engine/scene/World.h"
#include "engine/tween/Tween.h"
#include "game/quests/BaseStorySceneInstance.h"

class BuildItem;

/// Majek is missing. Everybody who knows something takes their time.
class StoryCh2SceneInstance : public BaseStorySceneInstance
{
public:
    void Describe(Description& description) override;

    // For data.
    void LetHoursGoBy();  // while somebody tells a short story: most of what is left of the day, or of the night
    void TeleportPlayerQ45();
    void TakeOrange();  // out of the basket, into her hand

private:
    SceneName q45TeleportScene;
    const BuildItem* orange = nullptr;
    TweenId hours = 0;
};
