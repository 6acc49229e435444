/*
 * Turns raw pointer events into moments and tells them to listeners on the objects touched. Take
 * is the way in: it updates the place, then the hovered object, then the running presses, and only
 * then begins or ends a press, so the later steps can rely on the earlier ones. A press remembers
 * who was found for pressing and for dragging when it began, and those hear the rest of it
 * wherever the pointer goes.
 */
#include "engine/ui/PointerTracker.h"

#include "engine/ui/Screens.h"

#include <algorithm>
#include <initializer_list>

using enum PointerMoment;

// Collected before anyone hears, so the loop in Tell does not walk the object's components while
// listeners act on them.
static std::vector<PointerListener*> ListenersOf(const SceneObject& object, PointerMoment moment)
{
    std::vector<PointerListener*> listeners;
    for (const auto& component : object.GetComponents())
        if (auto* listener = component->IsRunning() ? dynamic_cast<PointerListener*>(component.get()) : nullptr)
            if (listener->ListensFor(moment))
                listeners.push_back(listener);
    return listeners;
}

/// The object, or the nearest of its parents, where somebody listens for one of the moments.
static SceneObject* FindListener(SceneObject* object, std::initializer_list<PointerMoment> moments)
{
    // The nearest object wins, whichever of the moments it listens for; the order of the moments
    // does not matter.
    for (; object; object = object->GetParent())
        for (const PointerMoment moment : moments)
            if (!ListenersOf(*object, moment).empty())
                return object;
    return nullptr;
}

// Down and Click share one target: a child that listens only for Down keeps the click from a
// parent that listens for Click.
static SceneObject* FindPressed(SceneObject* object) { return FindListener(object, {Down, Click}); }

void PointerTracker::Tell(SceneObject* object, PointerMoment moment)
{
    if (object)
        for (PointerListener* listener : ListenersOf(*object, moment))
            listener->Hear(moment, now);
}

void PointerTracker::Take(const PointerEvent& event)
{
    // A pointer not seen before is entered at its present place, so its first movement is zero,
    // not a leap from the origin.
    const auto [place, isNew] = places.try_emplace(event.pointer, event.place);
    now = {event.place, event.place - place->second, event.scroll, event.pointer, event.button};
    place->second = event.place;

    SceneObject* const object = Screens::FindAt(event.place);
    Hover(event.pointer, object);
    if (event.kind == PointerEvent::Moved)
        Tell(FindListener(object, {Move}), Move);
    // Also on release, so the last stretch of movement can still begin a drag before LetGo ends
    // it.
    for (Press& press : presses)
        if (press.pointer == event.pointer)
            Drag(press);

    if (event.kind == PointerEvent::Pressed)
    {
        // Drag needs its full name in these methods, where the method Drag hides it.
        presses.push_back({event.pointer, event.button, event.place, FindPressed(object),
                           FindListener(object, {BeginDrag, PointerMoment::Drag, EndDrag})});
        Tell(presses.back().pressed.Get(), Down);
    }
    else if (event.kind == PointerEvent::Scrolled)
        Tell(FindListener(object, {Scroll}), Scroll);
    else if (event.kind != PointerEvent::Moved)
        LetGo(event);
}

void PointerTracker::Hover(int pointer, SceneObject* object)
{
    SceneObject* const before = hovered[pointer].Get();
    if (before == object)
        return;
    hovered[pointer] = object;
    // Parents that already contained the former object are left out: from one button to another in
    // the same window, only the new button and what lies between it and the window hear Enter.
    for (SceneObject* entered = object; entered; entered = entered->GetParent())
        if (!before || !before->IsPartOf(*entered))
            Tell(entered, Enter);
}

void PointerTracker::Drag(Press& press)
{
    constexpr float farEnough = 12;  // on the canvas; a hand that clicks is never quite still
    now.button = press.button;
    if (!press.isDragging)
    {
        const bool isFar = glm::distance(now.place, press.from) > farEnough * Screens::GetPixelsPerUnit();
        // Without a listener for drags the press never becomes one, and can still end as a click
        // however far it went.
        if (!isFar || !press.dragged)
            return;
        press.isDragging = true;
        // Dragging takes the press away from another object, such as a button in a list that
        // scrolls. If one object has both, it stays pressed.
        if (!(press.pressed == press.dragged))
            press.pressed = nullptr;
        Tell(press.dragged.Get(), BeginDrag);
    }
    if (now.moved != glm::vec2(0))
        Tell(press.dragged.Get(), PointerMoment::Drag);
}

void PointerTracker::LetGo(const PointerEvent& event)
{
    const auto isIt = [&](const Press& press)
    { return press.pointer == event.pointer && press.button == event.button; };
    const auto found = std::ranges::find_if(presses, isIt);
    if (found == presses.end())
        return;
    // Copied and removed first, so listeners that ask IsPressing during the calls below no longer
    // find this press.
    const Press press = *found;
    presses.erase(found);

    // Another ending than Released gives neither Drop nor Click, but a drag still gets its
    // EndDrag.
    const bool isMeant = event.kind == PointerEvent::Released;
    SceneObject* const object = hovered[event.pointer].Get();
    if (isMeant && press.isDragging)
        Tell(FindListener(object, {Drop}), Drop);
    if (press.isDragging)
        Tell(press.dragged.Get(), EndDrag);
    else if (isMeant && press.pressed && FindPressed(object) == press.pressed.Get())
        Tell(press.pressed.Get(), Click);

    if (event.pointer != 0)  // a finger that is lifted is nowhere
    {
        Hover(event.pointer, nullptr);
        hovered.erase(event.pointer);
        // Otherwise a later finger with the same number would seem to have leapt here from the old
        // place.
        places.erase(event.pointer);
    }
}

bool PointerTracker::IsPressing(const SceneObject& object) const
{
    const auto isPressing = [&](const Press& press)
    {
        const auto place = hovered.find(press.pointer);
        const bool isOnIt = place != hovered.end() && place->second && place->second->IsPartOf(object);
        return press.button == 0 && press.pressed.Get() == &object && isOnIt;
    };
    return std::ranges::any_of(presses, isPressing);
}

// Finds a finger that is down on the object with nobody pressed or dragging, or one that the
// object already holds, and makes the object its pressed one. 0 can mean none because the mouse is
// left out.
int PointerTracker::TakeWaitingFinger(SceneObject& object)
{
    const auto isWaiting = [&](const Press& press)
    {
        const bool isIdle = !press.pressed && !press.isDragging && Screens::FindAt(places[press.pointer]) == &object;
        return press.pointer != 0 && (isIdle || press.pressed.Get() == &object);
    };
    const auto found = std::ranges::find_if(presses, isWaiting);
    if (found == presses.end())
        return 0;
    found->pressed = &object;
    return found->pointer;
}
