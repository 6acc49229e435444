#pragma once
#include "engine/physics/Layers.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tween.h"

/// The player's empty hand, which punches what is in front of her.
class PlayerPunchScript : public Component
{
public:
    void Describe(Description& description) override;

    void StartPunching();
    bool isPunching = false;
    bool is1HitPunch = false;  // her blows are strong enough for anybody

    // The hand's animation tells when.
    void PunchAnimEvent();  // the blow lands
    void PunchingAnimDone();

private:
    bool CanPunch() const;

    Ref<SceneObject> hitParticle, strongHitParticle;  // they switch themselves off
    LayerMask raycastLayerMask;
    float raycastDist = 4;
    TweenId punchTimeoutId = 0;
};
