#include "game/ui/RoomScreen.h"

#include "engine/audio/Audio.h"
#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "engine/platform/GameWindow.h"
#include "engine/render/Particles.h"
#include "engine/scene/Describe.h"
#include "engine/ui/pieces/Slider.h"
#include "game/core/clock/DayNightManager.h"
#include "game/player/Visitor.h"

DESCRIBE(RoomScreen)
{
    FIELDS(panel, onFoot, hourSlider, visitor, ball, confetti);
    OPERATION(Open);
    OPERATION(Close);
    OPERATION(SetHour);
    OPERATION(SetVolume);
    OPERATION(DropBall);
    OPERATION(ThrowConfetti);
    OPERATION(Leave);
}

void RoomScreen::Open()
{
    hourSlider->SetValue(DayNightManager::Instance()->timeOfDay);
    Show(true);
}

void RoomScreen::Show(bool isOpen)
{
    panel->SetActive(isOpen);
    onFoot->SetActive(!isOpen);
    visitor->SetEnabled(!isOpen);
}

void RoomScreen::SetHour(float hour) { DayNightManager::Instance()->timeOfDay = hour; }

void RoomScreen::SetVolume(float share)
{
    const float decibels = share > 0 ? 20 * std::log10(share) : -80;
    Audio::SetDecibels(SoundGroup::Master, decibels);
}

/// Where the player sees it fall, on this side of any wall.
void RoomScreen::DropBall()
{
    constexpr float radius = 0.15f, away = 3;
    const glm::vec3 overhead = visitor->object->ToWorld({0, 1.9f, 0}), ahead = visitor->object->GetForward();
    const auto wall = Physics::CastBall(overhead, radius, ahead, away);
    ball->object->SetPosition(overhead + ahead * (wall ? wall->distance : away));
    ball->SetVelocity(glm::vec3(0));
    Audio::Play("Poof");
}

void RoomScreen::ThrowConfetti()
{
    confetti->Play();
    Audio::Play("Claim Reward");
}

void RoomScreen::Leave() { GameWindow::RequestClose(); }
