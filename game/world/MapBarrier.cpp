#include "game/world/MapBarrier.h"

#include "engine/models/ModelView.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Describe.h"
#include "game/player/body/Player.h"

DESCRIBE(MapBarrier) { FIELDS(barrierFadeTime, secondsSeenAtFirst, solidAlpha, meshRenderer, otherBarrrier); }

void MapBarrier::OnEnabled()
{
    meshRenderer->SetOpacity(solidAlpha);
    FadeTo(0, secondsSeenAtFirst);
}

void MapBarrier::FadeTo(float opacity, float delay)
{
    Tweens::Cancel(fade);
    ModelView* const view = meshRenderer.Get();
    fade = TweenValue<float>(
        this, {.seconds = barrierFadeTime, .ease = EaseType::easeOutCubic, .delay = delay},
        [view] { return view->GetOpacity(); }, opacity, [view](float now) { view->SetOpacity(now); });
}

void MapBarrier::OnTriggerEnter(Collider& other) { FadeAllFor(other, solidAlpha); }
void MapBarrier::OnTriggerExit(Collider& other) { FadeAllFor(other, 0); }

void MapBarrier::FadeAllFor(const Collider& other, float opacity)
{
    if (!Player::Is(*other.object))
        return;
    FadeTo(opacity);
    for (const Ref<MapBarrier>& barrier : otherBarrrier)
        barrier->FadeTo(opacity);
}
