#include "game/npcs/Seat.h"

#include "engine/base/Chance.h"
#include "engine/scene/Describe.h"

DESCRIBE(Seat) { FIELDS(height); }

Seat* Seat::FindFree()
{
    std::vector<Seat*> free;
    for (Seat* seat : GetRunning())
        if (seat && seat->IsFree())
            free.push_back(seat);
    return free.empty() ? nullptr : Chance::OneOf(free);
}
