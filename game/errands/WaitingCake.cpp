/*
 * Gives somebody the plate that fits the share done, beginning with the first.
 */
#include "game/errands/WaitingCake.h"

#include "engine/people/PersonView.h"
#include "engine/scene/Describe.h"

DESCRIBE(WaitingCake)
{
    FollowsErrand::Describe(description);
    FIELDS(plates);
}

void WaitingCake::OnCreated()
{
    holder = object->GetComponent<PersonView>();
    ShowShareDone(0);
}

void WaitingCake::ShowShareDone(float share)
{
    const std::size_t last = plates.size() - 1;
    // Rounded down: of four plates, half done gives 1.5 and so the second.
    holder->Hold(plates[static_cast<std::size_t>(share * static_cast<float>(last))], Grip::Tray);
}
