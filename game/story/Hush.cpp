/*
 * Sets the master volume in each frame to the share of children that are switched on, and back to
 * full when disabled.
 */
#include "game/story/Hush.h"

#include "engine/scene/Describe.h"
#include "game/core/audio/AudioManager.h"

#include <algorithm>

DESCRIBE(Hush) {}

void Hush::OnFrame()
{
    const auto& noises = object->GetChildren();
    const auto loud = std::ranges::count_if(noises, [](const auto& noise) { return noise->IsActiveSelf(); });
    // At least 1, so that no children give 0 / 1 and not 0 / 0.
    const auto all = std::max<std::size_t>(noises.size(), 1);
    AudioManager::Instance()->SetMasterVol(static_cast<float>(loud) / static_cast<float>(all));
}

void Hush::OnDisabled()
{
    if (AudioManager::HasInstance())
        AudioManager::Instance()->SetMasterVol(1);
}
