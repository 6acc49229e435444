/*
 * Describes an audio name and checks it against AudioManager; while that has no instance, every
 * name passes.
 */
#include "game/core/audio/AudioID.h"

#include "game/core/audio/AudioManager.h"

void Describe(Description& description, AudioID& id)
{
    const auto isKnown = [](const std::string& id)
    { return !AudioManager::HasInstance() || AudioManager::Instance()->HasAudio(id); };
    DescribeName(description, id, "sound of the AudioManager", isKnown);
}
