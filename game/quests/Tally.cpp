/*
 * Raises its event at each multiple of a set number: with 3, at the third, sixth and ninth count.
 */
#include "game/quests/Tally.h"

#include "engine/scene/Describe.h"

DESCRIBE(Tally)
{
    FIELDS(enough, onEnough);
    OPERATION(Count);
}

void Tally::Count()
{
    if (++counted % enough == 0)
        onEnough.Raise();
}
