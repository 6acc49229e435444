/*
 * Chooses the clip, volume and pitch for one playing of a sound, drawing anew at each call where
 * chance is switched on.
 */
#include "game/core/audio/AudioData.h"

#include "engine/base/Chance.h"
#include "engine/data/Describe.h"

DESCRIBE(AudioData) { FIELDS(AudioName, SoundClip, IsRandomizeVolume, VolumeRange, IsRandomizePitch, PitchRange); }
DESCRIBE(AudioDataRandomClip)
{
    AudioData::Describe(description);
    FIELDS(SoundClips);
}
DESCRIBE(AudioClass) { FIELDS(AudioVolume, AudioClip); }

static float ChooseFrom(glm::vec2 range, bool isRandomized)
{
    return isRandomized ? Chance::Number(range.x, range.y) : range.x;
}

float AudioData::GetVolume() const { return ChooseFrom(VolumeRange, IsRandomizeVolume); }
float AudioData::GetPitch() const { return ChooseFrom(PitchRange, IsRandomizePitch); }

// The empty case is caught first, as there would be nothing to draw from.
SoundName AudioDataRandomClip::GetClip() const { return SoundClips.empty() ? "" : Chance::OneOf(SoundClips); }
