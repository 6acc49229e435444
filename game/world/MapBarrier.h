#pragma once
#include "engine/physics/ContactListeners.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tween.h"

class ModelView;

/// A wall round a place that is closed for a while. One sees it when it comes, and whenever one gets close.
class MapBarrier : public Component, public TriggerListener
{
public:
    void Describe(Description& description) override;

    // This one alone.
    void FadeToTransparant() { FadeTo(0); }
    void FadeToSolid() { FadeTo(solidAlpha); }

protected:
    void OnEnabled() override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

private:
    void FadeAllFor(const Collider& other, bool isThere);  // if that is the player
    void FadeTo(float opacity, float delay = 0);

    float barrierFadeTime = 0.5f;  // seconds
    float secondsSeenAtFirst = 0;
    float solidAlpha = 1;
    Ref<ModelView> meshRenderer;
    std::vector<Ref<MapBarrier>> otherBarrrier;  // they come and go with this one
    TweenId fade = 0;
};
