/*
 * Runs a blow in steps: StartPunching sets off the animation, whose events then call
 * PunchAnimEvent to look for a Punchable and PunchingAnimDone to free the hand. While isPunching
 * is set, no new blow starts and PlayerScript leaves picking up, dropping and switching alone.
 */
#include "game/interaction/PlayerPunchScript.h"

#include "engine/animation/Animator.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/scene/Describe.h"
#include "game/core/Deed.h"
#include "game/core/audio/AudioManager.h"
#include "game/interaction/PickupPlaceScript.h"
#include "game/interaction/PlayerScript.h"
#include "game/interaction/Punchable.h"

DESCRIBE(PlayerPunchScript)
{
    FIELDS(hitParticle, strongHitParticle, raycastLayerMask, raycastDist);
    OPERATION(PunchAnimEvent);
    OPERATION(PunchingAnimDone);
}

bool PlayerPunchScript::CanPunch() const
{
    const PickupPlaceScript& hand = *PlayerScript::Instance()->pickupScript;
    return object->IsActive() && !isPunching && hand.CanPickupThrowSwitch() && !hand.GetCurrHeldItem();
}

void PlayerPunchScript::StartPunching()
{
    if (!CanPunch())
        return;
    isPunching = true;
    object->GetComponent<Animator>()->SetTrigger("Nonjok");
    punchTimeoutId = CallLater(this, 1.5f, [this] { isPunching = false; });  // the hand may be gone before it is done
}

void PlayerPunchScript::PunchAnimEvent()
{
    const SceneObject& eyes = *PlayerScript::Instance()->playerCamera->object;
    const auto hit =
        Physics::CastRay(eyes.GetPosition(), eyes.GetForward(), raycastDist, raycastLayerMask, Triggers::Seen);
    auto* const punched = hit ? hit->bodyObject->GetComponent<Punchable>() : nullptr;
    // A miss, a thing that cannot be punched and a blow that did not land all end without stars,
    // sound or deed.
    if (!punched || !punched->Punched(is1HitPunch))
        return;
    SceneObject& stars = is1HitPunch ? *strongHitParticle : *hitParticle;
    stars.SetPosition(hit->point);
    stars.SetActive(true);
    AudioManager::Instance()->PlaySFX(is1HitPunch ? "Strong PunchHit" : "PunchHit");
    Deeds::done.Raise(Deed::Punch, "");
}

void PlayerPunchScript::PunchingAnimDone()
{
    isPunching = false;
    // Otherwise the timeout of a blow done after 0.5 s would still come at 1.5 s and end a later
    // one too early.
    Tweens::Cancel(punchTimeoutId);
}
