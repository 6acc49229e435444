#pragma once
#include "engine/audio/mixing/Voice.h"

#include <string>
#include <vector>

class Mixer;

/// All that can be heard: effects and tunes, by the names that data gives them. An unknown name is logged once and
/// stays silent. Whatever loops, follows an object or can be stopped is an AudioSource.
namespace Audio
{
// Once at a moment, for two of them would only be louder.
void Play(const std::string& name, float volume = 1);
void PlayAt(const std::string& name, glm::vec3 place, float volume = 1, float pitch = 1);

bool HasSound(const std::string& name);
float GetLength(const std::string& name);  // seconds

// It takes up to a second to make a tune. One that is played before begins late, so a change of music without a silence
// waits until the next tune is ready.
void Prepare(const std::string& name);
bool IsReady(const std::string& name);

// 0 decibels leave sounds as they are; -80 and below are silence.
void SetDecibels(SoundGroup group, float decibels);
float GetDecibels(SoundGroup group);

void SetListener(glm::vec3 position, glm::quat rotation);  // where the active view is

// For the program and the loop. Without a sound card each frame takes the sounds on by its length.
void OpenSoundCard();
void GoOn();
void EndRun();

/// If set, frames without a sound card write there what would be heard, in stereo. Tests listen to it.
/// Tunes that begin from then on are made at once.
inline std::vector<float>* tape = nullptr;

// For AudioSource.
VoiceId Start(const std::string& name, const VoiceSettings& settings);
Mixer& GetMixer();
}  // namespace Audio
