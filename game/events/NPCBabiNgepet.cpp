#include "game/events/NPCBabiNgepet.h"

#include "engine/scene/Describe.h"
#include "game/events/EventBabiNgepet.h"

#include <utility>

DESCRIBE(NPCBabiNgepet) {}

void NPCBabiNgepet::Spawned(EventBabiNgepet& event) { ownerEvent = &event; }

bool NPCBabiNgepet::Punched(bool)
{
    if (const auto event = std::exchange(ownerEvent, nullptr))
        event->Punched();
    return true;
}
