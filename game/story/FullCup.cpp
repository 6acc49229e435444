#include "game/story/FullCup.h"

#include "engine/audio/AudioSource.h"
#include "engine/render/Particles.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "game/interaction/InPlayersHands.h"
#include "game/interaction/PlayerScript.h"
#include "game/player/body/Player.h"
#include "game/player/body/PlayerMovement.h"
#include "game/ui/notify/PopupTextManager.h"

#include <algorithm>
#include <cmath>

DESCRIBE(FullCup)
{
    FIELDS(carried, nextCup, splash, spilledNotice, onHandedOver);
    OPERATION(Take);
    OPERATION(HandOver);
}

void FullCup::SetCarried(bool isCarriedNow)
{
    hand.Set(isCarriedNow);
    carried->object->SetActive(isCarriedNow);
    nextCup->SetActive(!isCarriedNow);
}

void FullCup::Take() { SetCarried(true); }

void FullCup::HandOver()
{
    if (!carried->object->IsActive())
        return;
    SetCarried(false);
    onHandedOver.Raise();
}

void FullCup::OnFrame()
{
    if (!carried->object->IsActive())
        return;
    const PlayerMovement& body = *PlayerScript::Instance()->playerMovementScript->controller;
    if (body.jumping || body.sprintActive || body.dashActive || body.inWater)
        Spill();
    else
        Sway(std::min(glm::length(body.velocity) / body.walkSpeed, 1.0f));
}

void FullCup::Sway(float haste) const
{
    constexpr float widest = 4, beat = 9;  // degrees, and how fast
    const auto now = static_cast<float>(std::fmod(Time::Now(), 1000));
    const glm::vec3 tilt(std::sin(beat * now), 0, std::cos(beat / 2 * now));
    carried->GetHeld()->SetLocalAngles(widest * haste * tilt);
}

void FullCup::Spill()
{
    constexpr float ahead = 0.9f;
    const SceneObject& player = *PlayerScript::Instance()->object;
    splash->object->SetPosition(player.GetPosition() + player.GetForward() * ahead);
    splash->Play();
    object->GetComponent<AudioSource>()->Play();
    PopupTextManager::Instance()->ShowTopPopUp(spilledNotice);
    SetCarried(false);
}
