/*
 * Names the events of PointerEvents for its description, and finds an event by the number of a
 * moment; ListensFor and Hear share this lookup, so both reach the same event.
 */
#include "engine/ui/PointerEvents.h"

#include "engine/scene/Describe.h"

DESCRIBE(Pointer) { FIELDS(place, moved, scroll, pointer, button, dragged); }

DESCRIBE(PointerEvents)
{
    FIELDS(OnEnter, OnExit, OnMove, OnDown, OnUp, OnClick, OnBeginDrag, OnDrag, OnDrop, OnEndDrag, OnScroll);
}

Event<Pointer>& PointerEvents::EventOf(PointerMoment moment)
{
    Event<Pointer>* const events[] = {&OnEnter,     &OnExit, &OnMove, &OnDown,    &OnUp,    &OnClick,
                                      &OnBeginDrag, &OnDrag, &OnDrop, &OnEndDrag, &OnScroll};
    return *events[static_cast<int>(moment)];
}
