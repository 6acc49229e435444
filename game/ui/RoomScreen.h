#pragma once
#include "engine/scene/Scene.h"

class DropDown;
class Particles;
class Slider;

/// The screen with which the player tries out the room: the time of day, the music, the language, a ball, money.
/// What it looks like, and which of its pieces does what, stands in its template.
class RoomScreen : public Component
{
public:
    void Describe(Description& description) override;
    void OnEnabled() override;

    void SetHour(float hour);
    void SetMusic(float volume);
    void SetLanguage(int language);
    void DropBall();
    void EarnMoney();

private:
    Ref<Slider> hourSlider, musicSlider;
    Ref<DropDown> languageBox;
    const SceneObject* ball = nullptr;
    Ref<Particles> confetti;
};
