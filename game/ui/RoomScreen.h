#pragma once
#include "engine/scene/Scene.h"

class Body;
class Particles;
class Slider;
class Visitor;

/// The panel with which the player tries out the room: the time of day, the volume, a ball, confetti.
/// What it looks like, and which of its pieces does what, stands in its template.
class RoomScreen : public Component
{
public:
    void Describe(Description& description) override;

    void Open();
    void Close() { Show(false); }
    void SetHour(float hour);
    void SetVolume(float share);
    void DropBall();
    void ThrowConfetti();
    void Leave();

private:
    void Show(bool isOpen);

    Ref<SceneObject> panel;
    Ref<SceneObject> onFoot;  // what is shown only while the player walks about
    Ref<Slider> hourSlider;
    Ref<Visitor> visitor;
    Ref<Body> ball;
    Ref<Particles> confetti;
};
