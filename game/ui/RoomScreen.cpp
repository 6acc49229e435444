/*
 * Connects the pieces of the screen to the managers that hold the real values. Open copies the
 * current hour and music volume into the sliders before the panel appears, and SetHour and
 * SetMusic write to the same managers, so no second copy is kept here. The other operations act at
 * once: they place a ball, add money or ask the window to close.
 */
#include "game/ui/RoomScreen.h"

#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "engine/platform/GameWindow.h"
#include "engine/render/Particles.h"
#include "engine/scene/Describe.h"
#include "engine/ui/pieces/Label.h"
#include "engine/ui/pieces/Slider.h"
#include "game/core/GameManager.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/clock/DayNightManager.h"
#include "game/player/Visitor.h"
#include "game/save/OfflineDataManager.h"
#include "game/ui/localisation/CurrencyFormat.h"

DESCRIBE(RoomScreen)
{
    FIELDS(panel, onFoot, hourSlider, musicSlider, money, visitor, ball, confetti);
    OPERATION(Open);
    OPERATION(Close);
    OPERATION(SetHour);
    OPERATION(SetMusic);
    OPERATION(DropBall);
    OPERATION(EarnMoney);
    OPERATION(ShowMoney);
    OPERATION(Leave);
}

void RoomScreen::Open()
{
    hourSlider->SetValue(DayNightManager::Instance()->timeOfDay);
    musicSlider->SetValue(OfflineDataManager::Instance()->bgmVol);
    Show(true);
}

void RoomScreen::Show(bool isOpen)
{
    // Panel and onFoot take turns, and the visitor is disabled for as long as the panel is open.
    panel->SetActive(isOpen);
    onFoot->SetActive(!isOpen);
    visitor->SetEnabled(!isOpen);
}

void RoomScreen::SetHour(float hour) { DayNightManager::Instance()->timeOfDay = hour; }

void RoomScreen::SetMusic(float volume) { OfflineDataManager::Instance()->SetBGMVol(volume); }

/// Where the player sees it fall, on this side of any wall.
void RoomScreen::DropBall()
{
    constexpr float radius = 0.15f, away = 3;
    const glm::vec3 overhead = visitor->object->ToWorld({0, 1.9f, 0}), ahead = visitor->object->GetForward();
    const auto wall = Physics::CastBall(overhead, radius, ahead, away);
    // With nothing in the way the ball goes the full 3 ahead; if the cast hits after 1.2, it goes
    // only 1.2.
    ball->object->SetPosition(overhead + ahead * (wall ? wall->distance : away));
    // The same ball is used again, so it must lose the speed of its last fall.
    ball->SetVelocity(glm::vec3(0));
    AudioManager::Instance()->PlaySFX("Poof");
}

void RoomScreen::EarnMoney()
{
    GameManager::Instance()->AddCurrency(CurrencyType::Lp, 500);
    AudioManager::Instance()->PlaySFX("ReceiveMoney");
    confetti->Play();
}

void RoomScreen::ShowMoney(float amount) { money->SetText(CurrencyFormat::FormatNumber(amount)); }

void RoomScreen::Leave() { GameWindow::RequestClose(); }
