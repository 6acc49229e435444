#pragma once
#include "engine/audio/SoundName.h"
#include "engine/scene/Scene.h"

#include <glm/vec2.hpp>
#include <map>

class PlayerMovement;

/// Lets the player's steps be heard: on what she walks, and how fast. Its object is a part of hers.
class PlayerFootsteps : public Component
{
public:
    void Describe(Description& description) override;

    void Footstep();                  // one more, for data: if she is on the ground
    std::string GetFootstep() const;  // the sound of one where she stands; empty if there is none
    float GetStepLength() const;      // metres, at her pace

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    void OnWater(bool isInWater);
    void Walk(float distance);
    float GetStepVolume() const;
    void Play(float loudness) const;

    std::map<std::string, std::vector<SoundName>> definedSurfaces;  // by the materials of paints, and "water"
    std::string defaultSurface;                                     // in place of a material that is not there

    // Metres.
    float distanceBetweenStepsWalk = 1.8f;
    float distanceBetweenStepsSlow = 1.8f;
    float distanceBetweenStepsSprint = 1.8f;
    float distanceBetweenStepsDash = 1.8f;

    glm::vec2 volume{0.25f, 0.5f};  // from and to, by chance
    float landVolumeMult = 2;
    float silentVolumeMult = 0.5f;
    float sprintVolumeMult = 1.2f;
    float dashVolumeMult = 1.8f;

    Ref<PlayerMovement> movement;
    bool grounded = false;
    float secondsInAir = 0;
    bool landedOnce = false;  // she has come into the scene
    float stepDistance = 0;   // since the last step
    float stepLength = 0;     // follows her pace
};
