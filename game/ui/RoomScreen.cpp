#include "game/ui/RoomScreen.h"

#include "engine/audio/Audio.h"
#include "engine/input/Input.h"
#include "engine/physics/Body.h"
#include "engine/platform/GameWindow.h"
#include "engine/render/Daylight.h"
#include "engine/render/Particles.h"
#include "engine/scene/Describe.h"
#include "engine/ui/pieces/Label.h"
#include "game/player/Visitor.h"

#include <fmt/format.h>

DESCRIBE(RoomScreen)
{
    FIELDS(panel, hint, clock, visitor, ball, confetti);
    OPERATION(Open);
    OPERATION(Close);
    OPERATION(SetHour);
    OPERATION(SetVolume);
    OPERATION(DropBall);
    OPERATION(ThrowConfetti);
    OPERATION(Leave);
}

void RoomScreen::OnStarted() { SetHour(10.5f); }

void RoomScreen::OnFrame()
{
    const bool isOpen = panel->IsActive();
    if (Input::WasPressedThisFrame("Menu") && !isOpen)
        Open();
    else if (isOpen && (Input::WasPressedThisFrame("Menu") || Input::WasPressedThisFrame("Cancel")))
        Close();
}

void RoomScreen::Open() { Show(true); }
void RoomScreen::Close() { Show(false); }

void RoomScreen::Show(bool isOpen)
{
    panel->SetActive(isOpen);
    hint->SetActive(!isOpen);
    visitor->SetEnabled(!isOpen);
}

void RoomScreen::SetHour(float hour)
{
    Daylight::SetHour(hour);
    const int minutes = static_cast<int>(hour * 60 + 0.5f);
    clock->SetText(fmt::format("{:02}:{:02}", minutes / 60 % 24, minutes % 60));
}

void RoomScreen::SetVolume(float share)
{
    const float decibels = share > 0 ? 20 * std::log10(share) : -80;
    Audio::SetDecibels(SoundGroup::Master, decibels);
}

void RoomScreen::DropBall()
{
    ball->object->SetPosition(visitor->object->ToWorld({0, 1.9f, 1.8f}));
    ball->SetVelocity(glm::vec3(0));
    Audio::Play("Poof");
}

void RoomScreen::ThrowConfetti()
{
    confetti->Play();
    Audio::Play("Claim Reward");
}

void RoomScreen::Leave() { GameWindow::RequestClose(); }
