/*
 * Gives the treasure hunter two small scenes: shifting his eyepatch, and sneaking from heap to
 * heap to bury the treasures again. The second is a routine that runs over many frames, and its
 * handle is kept so that the first can stop it. His jumps from place to place wait until the
 * camera looks elsewhere.
 */
#include "game/minigames/treasure/TreasureHuntNPC.h"

#include "engine/animation/Animator.h"
#include "engine/people/PersonView.h"
#include "engine/render/Camera.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "engine/tween/Tween.h"
#include "game/npcs/NPCControllerScript.h"

DESCRIBE(TreasureHuntNPC)
{
    FIELDS(looks, heaps, post);
    OPERATION(MoveEyepatch);
    OPERATION(HideTreasuresAgain);
}

/// For a moment one sees that there is an eye under it. She has asked him for another hunt, so he stays.
void TreasureHuntNPC::MoveEyepatch()
{
    constexpr float moment = 0.9f;
    if (hiding)
        hiding->Stop();
    isOnOtherEye = !isOnOtherEye;
    Wear(looks[0]);
    // Three looks are needed: the first shows for 0.9 seconds, then the third or the second, in
    // turn with each call.
    CallLater(this, moment, [this] { Wear(looks[isOnOtherEye ? 2 : 1]); });
}

void TreasureHuntNPC::Wear(const std::string& look) const
{
    // An unknown name leaves him dressed as he is.
    if (const PersonLook* const known = Looks::People().Find(look))
        object->GetComponent<PersonView>()->Dress(*known);
}

void TreasureHuntNPC::HideTreasuresAgain() { hiding = StartRoutine(SneakThroughTheField()); }

bool TreasureHuntNPC::IsSeen(const SceneObject& place)
{
    // Looks a little above the ground, nearer to his body than to his feet.
    return Camera::IsInView(place.GetPosition() + glm::vec3(0, 1, 0));
}

/// With his spade, on tiptoe, and stamping the earth flat, so that nobody notices.
Routine TreasureHuntNPC::SneakThroughTheField()
{
    constexpr float untilTalkIsOver = 1, stamping = 1.6f;
    constexpr int sneaking = 2;
    auto& body = *object->GetComponent<NPCControllerScript>();
    auto& animator = *object->GetComponent<Animator>();
    // Both ends of the jump count: he must neither vanish nor appear before her eyes. The list of
    // heaps must not be empty.
    const auto isUnwatched = [this] { return !IsSeen(*object) && !IsSeen(*heaps.front()); };
    const auto hasArrived = [&body] { return body.GetState() == NPCMoveState::Idle; };

    co_await Seconds(untilTalkIsOver);
    co_await Until(isUnwatched);
    body.TeleportNPC(*heaps.front(), /*showInteraction*/ false, /*giveItem*/ false, /*payMoney*/ false);
    animator.Set("WalkType", sneaking);
    for (const Ref<SceneObject>& heap : heaps)
    {
        body.WalkTo(heap);
        // Each heap is finished before the next one, so he stamps only where he stands.
        co_await Until(hasArrived);
        animator.SetTrigger("hop");
        co_await Seconds(stamping);
    }
    animator.Set("WalkType", 0);
    body.MoveToTarget(*post, {.showInteraction = true});
    co_await Until(isUnwatched);
    // He sets out on foot, but the rest of the way is cut short once neither he nor the first heap
    // is in view.
    body.ArriveNow();
}
