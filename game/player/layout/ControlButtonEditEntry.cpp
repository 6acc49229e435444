#include "game/player/layout/ControlButtonEditEntry.h"

#include "engine/scene/World.h"
#include "engine/ui/ScreenPieces.h"
#include "game/player/layout/ControlButtonEntry.h"
#include "game/player/layout/ControlSetupMenu.h"

#include <algorithm>

using glm::vec3;

void ControlButtonEditEntry::StandFor(ControlButtonEntry& shown)
{
    control = &shown;
    const Element& original = shown.GetRT();
    // Anchors, pivot and size have to match, or the same anchored position would mean another
    // place on the screen for the two.
    anchorMin = original.anchorMin;
    anchorMax = original.anchorMax;
    pivot = original.pivot;
    SetSize(original.GetSize());
    FollowControl();

    SceneObject* const copy = World::Instantiate(*original.object, {.parent = object});
    World::Destroy(copy->GetComponent<ControlButtonEntry>());  // there is only one to arrange
    copy->SetLocalScale(vec3(1));
    copy->SetActive(true);  // some controls are there only when they are of use
    auto* const look = copy->GetComponent<Element>();
    look->AnchorTo(Anchor::Middle);
    look->SetAnchoredPosition({0, 0});
    look->ignoresPointer = look->isLeaving = true;
}

void ControlButtonEditEntry::FollowControl()
{
    SetAnchoredPosition(control->GetRT().GetAnchoredPosition());
    object->SetLocalScale(control->object->GetLocalScale());
}

void ControlButtonEditEntry::LeadControl()
{
    control->LoadButtonData({control->ControlID, GetAnchoredPosition(), object->GetLocalScale().x});
}

void ControlButtonEditEntry::Select() const
{
    object->GetComponentInParents<ControlSetupMenu>()->SetCurrentSelectedControlButton(control.Get());
}

void ControlButtonEditEntry::Use()
{
    // Use both takes hold and lets go; in between, TakeStep moves the control and keeps the steps
    // for itself.
    isHeld = !isHeld;
    Select();
}

bool ControlButtonEditEntry::TakeStep(glm::ivec2 way)
{
    constexpr float step = 24;
    if (isHeld)
    {
        // A step down has a positive y, but anchored positions count upwards.
        SetAnchoredPosition(GetAnchoredPosition() + step * glm::vec2(way.x, -way.y));
        LeadControl();
    }
    return isHeld;
}

bool ControlButtonEditEntry::ListensFor(PointerMoment moment)
{
    return moment == PointerMoment::Down || moment == PointerMoment::Drag;
}

void ControlButtonEditEntry::Hear(PointerMoment moment, const Pointer& pointer)
{
    const vec3 finger(pointer.place, 0);
    if (moment == PointerMoment::Down)
    {
        // Keeps the distance at which it was gripped: with the entry at 100 and the finger at 90,
        // a drag to 150 puts it at 160, and it does not jump under the finger.
        grip = object->GetPosition() - finger;
        return Select();
    }
    object->SetPosition(finger + grip);
    LeadControl();
}

void ControlButtonEditEntry::Paint(ScreenPieces& painter, ScreenPainter::Rect rect)
{
    const float ring = ScreenPieces::RingWidth * (isHeld ? 2 : 1);
    const bool isSelected = object->GetComponentInParents<ControlSetupMenu>()->IsSelected(*control);
    if (isSelected || GetState() == PieceState::Focused)
        painter.Box(rect.Grown(ring), std::min(rect.width, rect.height) / 2 + ring, ScreenColors::Mango,
                    isSelected ? 0.6f : 0.3f);
}
