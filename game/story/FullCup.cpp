/*
 * Swaps a waiting cup for one in the player's hands and back, and lets the carried one sway, drip
 * or spill. Whether she has one is read from the active state of `carried`. OnFrame watches how
 * she moves, and the Walk deed drives Drip. `dripsFor` chooses the kind: at 0 haste spills the
 * cup, above 0 it loses a little at each Walk deed instead.
 */
#include "game/story/FullCup.h"

#include "engine/audio/AudioSource.h"
#include "engine/render/Particles.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "game/core/Deed.h"
#include "game/interaction/InPlayersHands.h"
#include "game/interaction/PlayerScript.h"
#include "game/player/body/Player.h"
#include "game/player/body/PlayerMovement.h"
#include "game/ui/notify/PopupTextManager.h"

#include <algorithm>
#include <cmath>

DESCRIBE(FullCup)
{
    FIELDS(carried, nextCup, splash, dripsFor, spilledNotice, onHandedOver);
    OPERATION(Take);
    OPERATION(HandOver);
}

void FullCup::OnCreated()
{
    const auto drip = [this](Deed deed, const std::string&)
    {
        // The subscription stays while no cup is carried, so that is tested here.
        if (deed == Deed::Walk && dripsFor > 0 && carried->object->IsActive())
            Drip();
    };
    Deeds::done.Add(this, drip);
}

// Taking, handing over and spilling all come through here, which keeps the hand, the carried cup
// and the waiting one in agreement.
void FullCup::SetCarried(bool isCarriedNow)
{
    left = 1;
    hand.Set(isCarriedNow);
    carried->object->SetActive(isCarriedNow);
    nextCup->SetActive(!isCarriedNow);
}

void FullCup::Take() { SetCarried(true); }

void FullCup::HandOver()
{
    if (!carried->object->IsActive())
        return;
    // The cup is put away before the event, so a listener that hands her a new one is not undone.
    SetCarried(false);
    onHandedOver.Raise();
}

void FullCup::OnFrame()
{
    if (!carried->object->IsActive())
        return;
    const PlayerMovement& body = *PlayerScript::Instance()->playerMovementScript->controller;
    const bool isInHaste = body.jumping || body.sprintActive || body.dashActive || body.inWater;
    // A cup that drips survives a jump or a swim and just sways. The cap of 1 holds the tilt
    // within its widest angle when she is faster than a walk.
    if (isInHaste && dripsFor == 0)
        Spill();
    else
        Sway(std::min(glm::length(body.velocity) / body.walkSpeed, 1.0f));
}

void FullCup::Sway(float haste) const
{
    constexpr float widest = 4, beat = 9;  // degrees, and how fast
    // Wrapped, so that the number stays small enough for a float to be precise in the sine.
    const auto now = static_cast<float>(std::fmod(Time::Now(), 1000));
    // The two axes swing at different speeds, so the cup does not rock along one line. Standing
    // still means a haste of 0 and an upright cup.
    const glm::vec3 tilt(std::sin(beat * now), 0, std::cos(beat / 2 * now));
    carried->GetHeld()->SetLocalAngles(widest * haste * tilt);
}

/// A metre further.
void FullCup::Drip()
{
    constexpr float lastDrop = 0.07f;
    // The exact comparison works because std::max below returns this very constant once the level
    // would fall under it.
    if (left == lastDrop)
        return;
    const PlayerMovement& body = *PlayerScript::Instance()->playerMovementScript->controller;
    // With a `dripsFor` of 10 each call takes 0.1 of the full cup, or 0.2 if she sprints.
    left = std::max(left - (body.sprintActive ? 2 : 1) / dripsFor, lastDrop);
    carried->GetHeld()->FindChild("Tea")->SetLocalScale({1, left, 1});
    Splash(body.GetFeet());
}

void FullCup::Splash(glm::vec3 from) const
{
    constexpr float ahead = 0.9f;
    splash->object->SetPosition(from + PlayerScript::Instance()->object->GetForward() * ahead);
    splash->Play();
    object->GetComponent<AudioSource>()->Play();
}

void FullCup::Spill()
{
    Splash(PlayerScript::Instance()->object->GetPosition());
    PopupTextManager::Instance()->Tell(spilledNotice);
    SetCarried(false);
}
