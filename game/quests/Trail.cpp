/*
 * Switches on its children one by one as the player reaches them. The number found is also the
 * index of the one she has to reach next.
 */
#include "game/quests/Trail.h"

#include "engine/scene/Describe.h"
#include "game/interaction/PlayerScript.h"

DESCRIBE(Trail) { FIELDS(reach, sign, onEnd); }

void Trail::OnEnabled()
{
    found = 0;
    for (const auto& child : object->GetChildren())
        child->SetActive(child == object->GetChildren().front());
}

void Trail::OnFrame()
{
    const auto& things = object->GetChildren();
    if (found == things.size())
        return;
    if (PlayerScript::Instance()->GetDistanceTo(things[found]->GetPosition()) > reach)
        return;
    // After the last one there is no next child to show, so this has to return before the index is
    // used.
    if (++found == things.size())
        return onEnd.Raise();
    things[found]->SetActive(true);
    if (sign)
        sign->SetPosition(things[found]->GetPosition());
}
