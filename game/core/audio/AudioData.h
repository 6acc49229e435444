#pragma once
#include "engine/audio/SoundName.h"
#include "engine/base/Entity.h"

#include <glm/vec2.hpp>
#include <vector>

/// A sound or a tune under the name by which the game asks for it, and how it is to be played.
class AudioData : public Entity
{
public:
    void Describe(Description& description) override;

    virtual SoundName GetClip() const { return SoundClip; }
    float GetVolume() const;
    float GetPitch() const;  // of what sounds somewhere in the scene

    std::string AudioName;
    SoundName SoundClip;

    // Somewhere between x and y if it is randomized, else x.
    bool IsRandomizeVolume = false;
    glm::vec2 VolumeRange{1};
    bool IsRandomizePitch = false;
    glm::vec2 PitchRange{1};
};

/// Sounds different each time.
class AudioDataRandomClip : public AudioData
{
public:
    void Describe(Description& description) override;
    SoundName GetClip() const override;

    std::vector<SoundName> SoundClips;
};

/// A sound that belongs to one thing alone, and therefore needs no name.
struct AudioClass
{
    float AudioVolume = 0.75f;
    SoundName AudioClip;

    void Describe(Description& description);
};
