#pragma once
#include "engine/scene/Scene.h"

class Body;
class Label;
class Particles;
class Slider;
class Visitor;

/// The panel with which the player tries out the room: the time of day, the music, a ball, money.
/// What it looks like, and which of its pieces does what, stands in its template.
class RoomScreen : public Component
{
public:
    void Describe(Description& description) override;

    void Open();
    void Close() { Show(false); }
    void SetHour(float hour);
    void SetMusic(float volume);
    void DropBall();
    void EarnMoney();
    void ShowMoney(float amount);
    void Leave();

private:
    void Show(bool isOpen);

    Ref<SceneObject> panel;
    Ref<SceneObject> onFoot;  // what is shown only while the player walks about
    Ref<Slider> hourSlider, musicSlider;
    Ref<Label> money;
    Ref<Visitor> visitor;
    Ref<Body> ball;
    Ref<Particles> confetti;
};
