#include "game/quests/Trail.h"

#include "engine/scene/Describe.h"
#include "game/interaction/PlayerScript.h"

#include <cmath>

DESCRIBE(Trail) { FIELDS(reach, onEnd); }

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
    const glm::vec3 way = PlayerScript::Instance()->object->GetPosition() - things[found]->GetPosition();
    if (std::hypot(way.x, way.z) > reach)
        return;
    if (++found < things.size())
        things[found]->SetActive(true);
    else
        onEnd.Raise();
}
