#include "game/ui/RoomScreen.h"

#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/render/Particles.h"
#include "engine/scene/Describe.h"
#include "engine/ui/pieces/DropDown.h"
#include "engine/ui/pieces/Slider.h"
#include "game/core/GameManager.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/clock/DayNightManager.h"
#include "game/save/OfflineDataManager.h"

DESCRIBE(RoomScreen)
{
    FIELDS(hourSlider, musicSlider, languageBox, ball, confetti);
    OPERATION(SetHour);
    OPERATION(SetMusic);
    OPERATION(SetLanguage);
    OPERATION(DropBall);
    OPERATION(EarnMoney);
}

void RoomScreen::OnEnabled()
{
    hourSlider->SetValue(DayNightManager::Instance()->timeOfDay);
    musicSlider->SetValue(OfflineDataManager::Instance()->bgmVol);
    languageBox->SetValue(static_cast<int>(OfflineDataManager::Instance()->languageUsed));
}

void RoomScreen::SetHour(float hour) { DayNightManager::Instance()->timeOfDay = hour; }

void RoomScreen::SetMusic(float volume) { OfflineDataManager::Instance()->SetBGMVol(volume); }

void RoomScreen::SetLanguage(int language)
{
    OfflineDataManager::Instance()->SetLanguageUsed(static_cast<Language>(language));
}

/// Where the player sees it fall, on this side of any wall.
void RoomScreen::DropBall()
{
    constexpr float radius = 0.15f, away = 3;
    const SceneObject& eyes = *Camera::GetActive()->object;
    const glm::vec3 overhead = eyes.GetPosition() + glm::vec3(0, 0.4f, 0);
    const glm::vec3 ahead = glm::normalize(eyes.GetForward() * glm::vec3(1, 0, 1));
    const auto wall = Physics::CastBall(overhead, radius, ahead, away);
    World::Instantiate(*ball, {.position = overhead + ahead * (wall ? wall->distance : away)});
    AudioManager::Instance()->PlaySFX("Poof");
}

void RoomScreen::EarnMoney()
{
    GameManager::Instance()->AddCurrency(CurrencyType::Lp, 500, /*notify*/ true);
    AudioManager::Instance()->PlaySFX("ReceiveMoney");
    confetti->object->SetPosition(Camera::GetActive()->object->ToWorld({0, 0.6f, 1.6f}));
    confetti->Play();
}
