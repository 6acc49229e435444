/*
 * Lets the pig breathe while the camera does not see it, and passes the first punch on to its
 * event.
 */
#include "game/events/NPCBabiNgepet.h"

#include "engine/audio/AudioSource.h"
#include "engine/render/Camera.h"
#include "engine/render/Particles.h"
#include "engine/scene/Describe.h"
#include "game/events/EventBabiNgepet.h"

#include <utility>

DESCRIBE(NPCBabiNgepet) { FIELDS(breathToSee); }

void NPCBabiNgepet::Spawned(EventBabiNgepet& event) { ownerEvent = &event; }

void NPCBabiNgepet::OnFrame()
{
    auto& breath = *object->GetComponent<AudioSource>();
    const bool isSeen = Camera::IsInView(object->GetPosition());
    // Asks first what is playing, or the sound would begin anew in each frame.
    if (isSeen && breath.IsPlaying())
        breath.Stop();
    else if (!isSeen && !breath.IsPlaying())
        breath.Play();
    breathToSee->SetEmitting(!isSeen);
}

bool NPCBabiNgepet::Punched(bool)
{
    // Emptied before the call, so that a second punch finds no event and pays nothing.
    if (const auto event = std::exchange(ownerEvent, nullptr))
        event->Punched();
    return true;
}
