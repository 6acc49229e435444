/*
 * The child cowers in one place until the player comes near, then moves on to the next in the
 * list. On arrival he cowers again and can be driven on once more, until the list is used up and
 * he stays.
 */
#include "game/errands/TiptoeingRug.h"

#include "engine/animation/Animator.h"
#include "engine/scene/Describe.h"
#include "game/interaction/PlayerScript.h"
#include "game/npcs/NPCControllerScript.h"

DESCRIBE(TiptoeingRug) { FIELDS(hidingPlaces); }

void TiptoeingRug::OnCreated()
{
    constexpr int sneaking = 2;
    body = object->GetComponent<NPCControllerScript>();
    auto& animator = *object->GetComponent<Animator>();
    animator.Set("WalkType", sneaking);
    animator.SetTrigger("cower");
}

void TiptoeingRug::OnFrame()
{
    const bool isLookedFor = body->IsInteractionShown();  // neither found nor on the way
    // The bound is checked here because TiptoeAway takes the place without asking.
    if (isLookedFor && nextPlace < hidingPlaces.size() && IsPlayerComing())
        TiptoeAway();
}

bool TiptoeingRug::IsPlayerComing() const
{
    constexpr float near = 3.2f;  // metres, a little more than she can reach
    return PlayerScript::HasInstance() && PlayerScript::Instance()->GetDistanceTo(object->GetPosition()) < near;
}

void TiptoeingRug::TiptoeAway()
{
    // The index moves on as he sets off, so no entry is used twice.
    const SceneObject& place = *hidingPlaces[nextPlace++];
    const auto hideAgain = [this] { object->GetComponent<Animator>()->SetTrigger("cower"); };
    body->MoveToTarget(place, {.showInteraction = true, .onArrive = {this, hideAgain}});
}
