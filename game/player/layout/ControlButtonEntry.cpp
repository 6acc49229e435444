/*
 * Reads and sets the place and scale of a touch control in the form that the save uses.
 * LoadButtonData is the way in for saved layouts, edits and Reset alike, so its limits hold for
 * them all.
 */
#include "game/player/layout/ControlButtonEntry.h"

#include "engine/scene/Describe.h"
#include "engine/ui/Element.h"

#include <algorithm>

using glm::vec2;

DESCRIBE(ControlButtonEntry) { FIELDS(ControlID); }

Element& ControlButtonEntry::GetRT() const { return *object->GetComponent<Element>(); }

ControlButtonSaveData ControlButtonEntry::GetControlButtonEntryData() const
{
    return {ControlID, GetRT().GetAnchoredPosition(), object->GetLocalScale().x};
}

void ControlButtonEntry::LoadButtonData(const ControlButtonSaveData& data)
{
    Element& rect = GetRT();
    const float scale = std::clamp(data.LocalScale, Smallest, Largest);
    const vec2 screen = rect.GetParentElement()->GetSize(), size = rect.GetSize() * scale;
    const vec2 anchor = glm::mix(rect.anchorMin, rect.anchorMax, rect.pivot) * screen;
    const vec2 lowest = rect.pivot * size, highest = screen - size + lowest;
    // The limits are those of the pivot at the new scale. On a screen 1000 wide, a control of 150
    // with its pivot in the middle stays between 75 and 925; anchored at 1000 and asked for -20,
    // it gets -75.
    rect.SetAnchoredPosition(glm::clamp(anchor + data.AnchoredPos, lowest, highest) - anchor);
    object->SetLocalScale(glm::vec3(scale));
}
