#pragma once
#include "engine/scene/Scene.h"

class Body;
class Label;
class Particles;
class Visitor;

/// The panel with which the player tries out the room: the time of day, the volume, a ball, confetti.
class RoomScreen : public Component
{
public:
    void Describe(Description& description) override;

    void Open();
    void Close();
    void SetHour(float hour);
    void SetVolume(float share);
    void DropBall();
    void ThrowConfetti();
    void Leave();

protected:
    void OnStarted() override;
    void OnFrame() override;

private:
    void Show(bool isOpen);

    Ref<SceneObject> panel;
    Ref<SceneObject> hint;  // how to open it
    Ref<Label> clock;
    Ref<Visitor> visitor;
    Ref<Body> ball;
    Ref<Particles> confetti;
};
