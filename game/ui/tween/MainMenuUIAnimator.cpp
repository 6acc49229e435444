/*
 * Puts the parts at their start, waits, then runs one tween for each. These are started together;
 * animationDelay is what spaces them out.
 */
#include "game/ui/tween/MainMenuUIAnimator.h"

#include "engine/scene/Describe.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Element.h"

void MainMenuUIAnimator::AnimateComponent::Describe(Description& description)
{
    FIELDS(component, canvasGroup, EndPos, StartPos, animationDuration, animationDelay, easingType);
}

DESCRIBE(MainMenuUIAnimator)
{
    FIELDS(Components);
    OPERATION(PlayAnimation);
}

// From x 0 to 200, a share of 0.25 gives x 50 and opacity 0.25.
void MainMenuUIAnimator::AnimateComponent::Show(float share) const
{
    component->SetAnchoredPosition(mix(StartPos, EndPos, share));
    if (canvasGroup)
        canvasGroup->opacity = share;
}

void MainMenuUIAnimator::OnStarted()
{
    constexpr float calm = 1;  // seconds, before anything moves
    // Otherwise the parts would stand where the scene has them during the wait, and then jump to
    // StartPos.
    for (const AnimateComponent& part : Components)
        part.Show(0);
    CallLater(this, calm, [this] { PlayAnimation(); });
}

void MainMenuUIAnimator::PlayAnimation()
{
    for (const AnimateComponent& part : Components)
    {
        const TweenCourse course{
            .seconds = part.animationDuration, .ease = part.easingType, .delay = part.animationDelay};
        Tweens::Run(this, course, [part](float share) { part.Show(share); });
    }
}
