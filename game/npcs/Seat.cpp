#include "game/npcs/Seat.h"

#include "engine/base/Chance.h"
#include "engine/physics/Body.h"
#include "engine/scene/Describe.h"
#include "game/npcs/NPCQuestUtility.h"

DESCRIBE(Seat) { FIELDS(height); }

Seat* Seat::FindFree()
{
    std::vector<Seat*> free;
    for (Seat* seat : GetRunning())
        if (seat && seat->isForEverybody && seat->IsFree()
            && !NPCQuestUtility::IsRoomNeeded(seat->object->GetPosition()))
            free.push_back(seat);
    return free.empty() ? nullptr : Chance::OneOf(free);
}

bool Seat::IsSafe() const
{
    constexpr float upright = 0.97f;  // floors slope a little
    const Body* const body = object->GetComponentInParents<Body>();
    return (!body || body->IsKinematic()) && (object->GetRotation() * glm::vec3(0, 1, 0)).y > upright;
}

/// Whoever had it has to notice: when it is of use again, it may be elsewhere.
void Seat::OnDisabled()
{
    Listed::OnDisabled();
    Take(nullptr);
}
