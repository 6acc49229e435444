/*
 * Draws a number and leaves only the child with that index active.
 */
#include "game/world/ChildRandomizer.h"

#include "engine/base/Chance.h"
#include "engine/scene/Describe.h"

#include <algorithm>

DESCRIBE(ChildRandomizer)
{
    FIELDS(canAllInactive);
    OPERATION(RandomizeChild);
}

void ChildRandomizer::RandomizeChild()
{
    ApplyActiveChildIdx(Chance::Whole(canAllInactive ? -1 : 0, static_cast<int>(object->GetChildren().size())));
}

void ChildRandomizer::ApplyActiveChildIdx(int index)
{
    const auto& children = object->GetChildren();
    const int count = static_cast<int>(children.size());
    // With three children, 2 stays 2, -5 becomes -1, which matches no child, and 3 is replaced by
    // a new draw.
    childRandomIdx = index < count ? std::max(index, -1) : Chance::Whole(0, count);
    for (int i = 0; i < count; ++i)
        children[i]->SetActive(i == childRandomIdx);
}
