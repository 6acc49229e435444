/*
 * Each frame, shows what lies below the children up to the first active one, and hides it below
 * those after that.
 */
#include "game/quests/InTurn.h"

#include "engine/scene/Describe.h"

DESCRIBE(InTurn) { FIELDS(whenGone); }

void InTurn::OnFrame()
{
    bool isNext = true;
    for (const auto& thing : object->GetChildren())
    {
        for (const auto& part : thing->GetChildren())
            part->SetActive(isNext);
        isNext &= !thing->IsActiveSelf();
    }
    // Matched by index, so whenGone must not outnumber the children.
    for (std::size_t i = 0; i < whenGone.size(); ++i)
        whenGone[i]->SetActive(!object->GetChildren()[i]->IsActiveSelf());
}
