/*
 * Fades a barrier by its opacity: in when the player enters the trigger, out when he leaves,
 * together with the barriers linked to it. FadeTo does all the fading and keeps a single tween in
 * fade.
 */
#include "game/world/MapBarrier.h"

#include "engine/models/ModelView.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Describe.h"
#include "game/player/body/Player.h"

DESCRIBE(MapBarrier)
{
    FIELDS(barrierFadeTime, secondsSeenAtFirst, solidAlpha, meshRenderer, otherBarrrier);
    OPERATION(FadeToTransparant);
    OPERATION(FadeToSolid);
}

void MapBarrier::OnEnabled()
{
    meshRenderer->SetOpacity(solidAlpha);
    // It is solid at once, and only the fading out waits.
    FadeTo(0, secondsSeenAtFirst);
}

void MapBarrier::FadeTo(float opacity, float delay)
{
    // Two tweens would set the same opacity against each other. The new one reads the current
    // opacity, so a fade turned round halfway does not jump.
    Tweens::Cancel(fade);
    ModelView* const view = meshRenderer.Get();
    fade = TweenValue<float>(
        this, {.seconds = barrierFadeTime, .ease = EaseType::easeOutCubic, .delay = delay},
        [view] { return view->GetOpacity(); }, opacity, [view](float now) { view->SetOpacity(now); });
}

void MapBarrier::OnTriggerEnter(Collider& other) { FadeAllFor(other, true); }
void MapBarrier::OnTriggerExit(Collider& other) { FadeAllFor(other, false); }

void MapBarrier::FadeAllFor(const Collider& other, bool isThere)
{
    if (!Player::Is(*other.object))
        return;
    const auto fadeOne = [isThere](MapBarrier& barrier)
    { isThere ? barrier.FadeToSolid() : barrier.FadeToTransparant(); };
    // These fade one barrier alone and do not come back here, so two barriers may list each other
    // without a loop.
    fadeOne(*this);
    for (const Ref<MapBarrier>& barrier : otherBarrrier)
        fadeOne(*barrier);
}
