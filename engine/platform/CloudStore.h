#pragma once
#include "engine/scene/Event.h"

#include <string>

/// Texts that follow the player to her other devices, each under a name. What is stored here reaches them, and theirs
/// are read here, only after a synchronisation. On the desktop, devices meet in a file of the user's folder "cloud".
namespace CloudStore
{
std::string Read(const std::string& name);  // empty if there is none
void Store(const std::string& name, const std::string& text);

/// The answer comes later, also when nobody can be reached. What was stored before the others were reached for the
/// first time does not replace theirs.
void Synchronize();
inline Event<> synchronized;
std::string GetDamaged();  // what could not be read of the others' texts then: where it is kept; mostly empty

void EndRun();  // what is stored still goes out

// Tests make others of these.
inline float answerTime = 0.3f;  // seconds
inline bool isReachable = true;
}  // namespace CloudStore
