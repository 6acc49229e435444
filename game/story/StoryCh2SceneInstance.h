#pragma once
#include "engine/scene/World.h"
#include "engine/tween/Tween.h"
#include "game/quests/BaseStorySceneInstance.h"

class NPCControllerScript;

/// Majek is missing. Everybody who knows something takes their time.
class StoryCh2SceneInstance : public BaseStorySceneInstance
{
public:
    void Describe(Description& description) override;

    // For data.
    void ComeLate(Ref<SceneObject> place);  // Ladnes, to where the player is already
    void LetHoursGoBy();  // while somebody tells a short story: most of what is left of the day, or of the night
    void TeleportPlayerQ45();

private:
    Ref<NPCControllerScript> ladnes;
    SceneName q45TeleportScene;
    TweenId hours = 0;
    float hourThen = 0;  // when they have gone by
};
