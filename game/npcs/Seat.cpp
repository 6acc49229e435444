#include "game/npcs/Seat.h"

#include "engine/base/Chance.h"
#include "engine/scene/Describe.h"

DESCRIBE(Seat) { FIELDS(height); }

Seat* Seat::FindFree()
{
    std::vector<Seat*> free;
    for (Seat* seat : GetRunning())
        if (seat && seat->isForEverybody && seat->IsFree())
            free.push_back(seat);
    return free.empty() ? nullptr : Chance::OneOf(free);
}

bool Seat::IsFree() const
{
    constexpr float upright = 0.8f;  // also on a slope
    return !sitter && (object->GetRotation() * glm::vec3(0, 1, 0)).y > upright;
}

/// Whoever had it has to notice: when it is of use again, it may be elsewhere.
void Seat::OnDisabled()
{
    Listed::OnDisabled();
    Take(nullptr);
}
