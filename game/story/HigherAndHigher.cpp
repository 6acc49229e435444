/*
 * Makes this object jump when the player punches while a StoryBoss exists. JumpAt listens to the
 * shared Deeds::done and runs a tween. `isInTheAir` turns away further blows until that has
 * landed.
 */
#include "game/story/HigherAndHigher.h"

#include "engine/scene/Describe.h"
#include "engine/scene/World.h"
#include "engine/tween/Arc.h"
#include "engine/tween/Tween.h"
#include "game/story/fights/StoryBoss.h"

#include <algorithm>

DESCRIBE(HigherAndHigher) { FIELDS(firstHeight, growth, highest); }

void HigherAndHigher::OnCreated() { Deeds::done.Add(this, &HigherAndHigher::JumpAt); }

void HigherAndHigher::JumpAt(Deed deed, const std::string&)
{
    const bool isFight = deed == Deed::Punch && !World::FindAll<StoryBoss>().empty();
    if (!isFight || isInTheAir || !object->IsActive())
        return;
    isInTheAir = true;
    // With the defaults the jumps reach 0.1, 0.15, 0.2 m and so on, and 1.4 m from the 27th. Blows
    // during a jump are not counted.
    const float height = std::min(firstHeight + growth * static_cast<float>(blows++), highest);
    // Taken while it stands, thanks to the check above; in mid-air it would climb a little with
    // each blow.
    const glm::vec3 ground = object->GetPosition();
    const auto land = [this, ground]
    {
        isInTheAir = false;
        object->SetPosition(ground);
    };
    const auto fly = [this, ground, height](float share)
    { object->SetPosition(ground + glm::vec3(0, height * GetArc(share), 0)); };
    Tweens::Run(this, {.seconds = 0.5f, .onDone = land}, fly);
}
