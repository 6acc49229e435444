/*
 * Runs a trade with the player: a thing that touches his trigger is either eaten and paid for with
 * a drawn item, or held and thrown back. OnTriggerEnter decides which, and sets an animator
 * trigger; the operations carry on from there, with SpawnItem or ReturnItem for the throw and
 * DoneReturnItem to make him ready again. Between the catch and DoneReturnItem, hasReceivedItem
 * closes him to other things. Both outcomes share the flight in ThrowToPlayer.
 */
#include "game/events/NPCKappa.h"

#include "engine/animation/Animator.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Heading.h"
#include "engine/scene/World.h"
#include "engine/tween/Arc.h"
#include "engine/tween/Tween.h"
#include "game/core/Layer.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/items/BuildItem.h"
#include "game/interaction/PickablesScript.h"
#include "game/interaction/PlayerScript.h"
#include "game/inventory/PlacedObjectStorage.h"

#include <algorithm>
#include <utility>

using glm::vec3;

DESCRIBE(KappaItemsToSpawn) { FIELDS(itemsToThrow, itemsToSpawn); }
DESCRIBE(NPCKappa)
{
    FIELDS(itemsToThrowAndSpawn, plate, hands, onDive);
    OPERATION(SpawnItem);
    OPERATION(ReturnItem);
    OPERATION(DoneReturnItem);
    OPERATION(Dive);
}

static vec3 GetWayToPlayer(const SceneObject& from)
{
    // Without the height he only turns about the upright axis, and doesn't tip toward a player who
    // stands higher or lower.
    return (PlayerScript::Instance()->object->GetPosition() - from.GetPosition()) * vec3(1, 0, 1);
}

void NPCKappa::OnEnabled()
{
    kappaAnimator = object->GetComponent<Animator>();
    kappaAnimator->ResetTrigger("dive");
    isTired = hasReceivedItem = false;
    object->SetRotation(FacingAlong(GetWayToPlayer(*object)));
}

void NPCKappa::OnFrame()
{
    // He keeps his direction from the catch on, and also after GoToBed, which sets the same flag.
    if (!hasReceivedItem)
        object->SetRotation(FacingAlong(GetWayToPlayer(*object)));
    if (returnedItem)
        returnedItem->object->SetPosition(hands->GetPosition());
}

const ItemDropChances* NPCKappa::FindDropTable(const BuildItem* item) const
{
    // The result points into itemsToThrowAndSpawn and is kept in chosenDropTable until the next
    // catch, so that list mustn't change meanwhile. Null means that no row lists the item.
    const auto eats = [item](const KappaItemsToSpawn& food) { return std::ranges::count(food.itemsToThrow, item) > 0; };
    const auto found = std::ranges::find_if(itemsToThrowAndSpawn, eats);
    return found == itemsToThrowAndSpawn.end() ? nullptr : &found->itemsToSpawn;
}

void NPCKappa::OnTriggerEnter(Collider& other)
{
    // The collider may sit on a child of the thing, so the script is looked for among the parents
    // too.
    auto* const thing = other.object->GetComponentInParents<PickablesScript>();
    if (hasReceivedItem || !thing || thing->AwaitsDestruction())
        return;
    hasReceivedItem = true;
    chosenDropTable = FindDropTable(thing->itemToPlace);
    if (chosenDropTable)
        thing->DestroyAfterThrow();
    else
    {
        returnedItem = thing;
        // It stays held until its flight back is over, when ThrowToPlayer lets go of it.
        thing->SetHeld(true);
    }
    kappaAnimator->SetTrigger(chosenDropTable ? "throwRealItem" : "throwBackItem");
}

void NPCKappa::SpawnItem()
{
    const BuildItem* const prize = chosenDropTable ? chosenDropTable->GetRandomItem() : nullptr;
    if (!prize)
        return;
    const SceneObject& thing =
        *World::Instantiate(*prize->GetTemplate(), {.parent = PlacedObjectStorage::Instance()->object});
    ThrowToPlayer(*thing.GetComponent<PickablesScript>(), plate->GetPosition());
}

void NPCKappa::ReturnItem()
{
    // Emptied before the throw, or OnFrame would go on putting the thing back into his hands while
    // it flies.
    if (const auto thing = std::exchange(returnedItem, nullptr))
        ThrowToPlayer(*thing, hands->GetPosition());
}

/// On the floor, or on what lies there already: nothing rolls back into the water.
static vec3 FindPlaceBeforePlayer(vec3 wayToHer)
{
    constexpr float armLength = 0.3f, far = 4, above = 0.6f, below = 0.6f;
    const vec3 player = PlayerScript::Instance()->object->GetPosition();
    // Aims 0.3 short of the player, on his side of her, and takes the walkable place nearest to
    // that, or her own position if none is found. The ray then looks for a surface from 0.6 above
    // that place to 0.6 below it: for a place at height 1, from 1.6 down to 0.4.
    const vec3 before = player - glm::normalize(wayToHer) * armLength;
    const vec3 place = Navigation::FindNearest(before, far).value_or(player);
    const auto floor = Physics::CastRay(place + vec3(0, above, 0), {0, -1, 0}, above + below, solidLayers);
    return floor ? floor->point : place;
}

void NPCKappa::ThrowToPlayer(PickablesScript& thing, vec3 from) const
{
    constexpr float height = 1.2f, secondsToFly = 0.9f;
    const vec3 to = FindPlaceBeforePlayer(GetWayToPlayer(*object));
    const auto fly = [&thing, from, to](float share)
    { thing.object->SetPosition(glm::mix(from, to, share) + vec3(0, height * GetArc(share), 0)); };
    thing.SetHeld(true);
    // Puts it at the start at once, so that a new item isn't seen where it was instantiated before
    // the tween first moves it.
    fly(0);
    Tweens::Run(&thing, {.seconds = secondsToFly, .onDone = [&thing] { thing.SetHeld(false); }}, fly);
    AudioManager::Instance()->PlaySFX("KappaSpawnItem");
}

void NPCKappa::GoToBed()
{
    // With isTired set, DoneReturnItem leaves hasReceivedItem true, so he catches nothing more
    // until OnEnabled clears both.
    isTired = hasReceivedItem = true;
    kappaAnimator->SetTrigger("dive");
}
