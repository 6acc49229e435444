#pragma once
#include "engine/scene/Scene.h"
#include "engine/tween/Tween.h"

#include <glm/vec2.hpp>

/// Turns the player's view. She walks where it looks.
class SmoothLook : public Component
{
public:
    void Describe(Description& description) override;

    float sensitivityMouse = 0.25f;  // as players set it; half of it is degrees a pixel
    float maxXAngle = 360;  // how far she can look to each side of where SetRotation turned her; less on a ladder
    bool smooth = true;

    void SetRotation(float pitch, float yaw);  // as an object's angles are
    void FinishTurn();                         // it is seen at once: a talk that begins now takes over her view

    /// Turns to a place by itself, the short way round, until somebody turns the view otherwise.
    void LookAt(glm::vec3 target, float tweenDuration, float delay);
    void StopLookAtTween();

    /// Throws it aside and up for a moment, by degrees. It comes back by itself.
    void Recoil(glm::vec2 degrees) { recoil += degrees; }

    /// How far the player wants to turn it now: degrees to the right and up.
    glm::vec2 GetTurnByHand(float seconds, bool ignoreMouseLookDisabled = false) const;

protected:
    void OnEnabled() override;
    void OnLateFrame() override;
    void OnDisabled() override;

private:
    void Turn(glm::vec2 degrees);
    glm::vec2 GetTurnTo(glm::vec3 place) const;
    glm::quat GetWantedRotation() const;

    float verticalSensitivityMultiplier = 1;
    float sensitivityGamepad = 120;    // degrees a second
    KeyCurve sensitivityGamepadCurve;  // how many times as fast it turns, by how far the stick is pushed
    float minimumYAngle = -89, maximumYAngle = 89;
    float smoothSpeedMouse = 0.75f, smoothSpeedGamepad = 0.6f;  // the share of the way that it goes in 1/60 s

    float originalYaw = 0;               // degrees
    float rotationX = 0, rotationY = 0;  // from there to the right, and up
    glm::vec2 recoil{0};                 // that is left of it
    glm::quat rotation{1, 0, 0, 0};      // as it is seen
    bool isGamepad = false;
    TweenId lookAtTween = -1;
};
