#pragma once
#include "engine/scene/Scene.h"
#include "game/core/PlatformNumber.h"

class Particles;
class Routine;
class StoryBoss;

/// A ring on the ground that announces where a blow will land, or where smoke will hang for a while. Whoever stands
/// outside loses nothing.
class DangerZone : public Component
{
public:
    void Describe(Description& description) override;

    void Follow(glm::vec3 place);  // on its own height
    void Announce(float share);    // how much of the time until then has gone; 0 hides it
    void Hit();                    // once
    void Burn(float seconds);      // again and again

protected:
    void OnCreated() override;
    void OnDisabled() override;

private:
    bool IsPlayerInside() const;
    Routine GoOnBurning(float seconds);

    PlatformNumber radius{2};
    PlatformNumber secondsBetweenHits{1};
    PlatformNumber hitMoneyCostFixed{20}, hitMoneyAdditionalCostPercent{0.1f};  // each hit
    Ref<StoryBoss> boss;
    Ref<SceneObject> ring, fill;
    Ref<Particles> smoke;
};
