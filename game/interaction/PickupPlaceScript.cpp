/*
 * Runs what the player does with her hand: picking up, placing, throwing, switching and using up
 * things. handItems has the object for each slot, the inventory's hand has the matching record,
 * and selectedSlot says which one counts. TrySwitchItem changes only that number; MoveHand then
 * brings heldObject, the one on show, into line with it frame by frame. Changes from elsewhere
 * arrive through OnRefreshHotbarItemSlot, which builds the object anew. Picking up, placing and
 * throwing wait until the hand is at rest.
 */
#include "game/interaction/PickupPlaceScript.h"

#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "game/core/Deed.h"
#include "game/core/GameManager.h"
#include "game/core/HiddenHand.h"
#include "game/core/Layer.h"
#include "game/core/audio/AudioManager.h"
#include "game/interaction/PickablesScript.h"
#include "game/interaction/PlayerScript.h"
#include "game/inventory/InventoryManager.h"
#include "game/inventory/ItemPropertiesHolder.h"
#include "game/inventory/ObjectPlacer.h"
#include "game/inventory/PlacedObjectStorage.h"
#include "game/quests/QuestManager.h"
#include "game/ui/notify/PopupTextManager.h"

#include <utility>

using glm::vec3;

DESCRIBE(PickupPlaceScript)
{
    FIELDS(objectParent, handObject, objPlacerScript, raycastDist, throwForce, disableThrowRaycastDist,
           disableThrowMaxXLookAngle, handMoveDur, handDownY, heldItemMoveY, pickupObjAnimDur, OnPickupBuildItem);
    OPERATION(ReleaseHeldObj);
    OPERATION(SetEnableSwitchItem);
    OPERATION(SetActiveHotbar);
}

static const SceneObject& GetEyes() { return *PlayerScript::Instance()->playerCamera->object; }

void PickupPlaceScript::OnStarted()
{
    // The height set in the scene is the raised position, from which MoveHand measures handDownY.
    handRestY = handObject->GetLocalPosition().y;
    InventoryManager::Instance()->hand.OnChanged.Add(this, &PickupPlaceScript::OnRefreshHotbarItemSlot);
    GameManager::WaitUntilInitialize(this, &PickupPlaceScript::LoadObjectsInHand);
    // A new scene always begins with switching allowed, whatever turned it off before.
    World::sceneLoaded.Add(this, [this] { SetEnableSwitchItem(true); });
}

void PickupPlaceScript::OnFrame()
{
    MoveHand();
    objPlacerScript->ShowGhostOf(CanPickupThrowSwitch() ? GetCurrHeldItem() : nullptr);
    TellWhatIsHeld();
}

void PickupPlaceScript::LoadObjectsInHand()
{
    for (int slot = 0; slot < static_cast<int>(handItems.size()); ++slot)
        OnRefreshHotbarItemSlot(slot, ItemSource::System);
}

/// Somebody else has changed what she has at hand.
void PickupPlaceScript::OnRefreshHotbarItemSlot(int slot, ItemSource source)
{
    // Changes marked Pickables come from PickUp and RemoveCurrentlyHeldItem, which have updated
    // handItems themselves. Going on would destroy the very object that she has just picked up.
    if (source == ItemSource::Pickables)
        return;
    if (handItems[slot])
        World::Destroy(handItems[slot]->object);
    handItems[slot] = nullptr;
    const ItemDataRuntime& record = *InventoryManager::Instance()->hand.GetItemRuntime(slot);
    if (!record.ItemData || !record.ItemData->IsValid())
        return;
    SceneObject& object = *World::Instantiate(*record.ItemData->GetTemplate(), {.parent = objectParent.Get()});
    SetPropertiesOf(object, record.ItemProperties);
    handItems[slot] = object.GetComponent<PickablesScript>();
    handItems[slot]->SetHeld(true);
    object.SetLocalPosition(handItems[slot]->positionOnCam);
    object.SetLocalAngles(handItems[slot]->rotationOnCam);
    object.SetActive(false);  // until the hand comes up with it
    handItems[slot]->OnLoadedAsHandItem.Raise();
}

/// A bit in each frame, also while the game stands still. True once it is there.
static bool Lift(SceneObject& moved, float height, float speed)
{
    vec3 place = moved.GetLocalPosition();
    const float step = speed * Time::RealDelta();
    // The clamp keeps it from overshooting: at -0.05 on the way to 0, a step of 0.1 moves it by
    // 0.05 only.
    place.y += glm::clamp(height - place.y, -step, step);
    moved.SetLocalPosition(place);
    return place.y == height;
}

// Lowers whatever is on show, exchanges it while both thing and hand are down, and raises the new
// one in the following frames. heldItemMoveY and handDownY must be below 0 and handMoveDur above
// 0, or the speeds are not positive: -0.5 in 0.25 seconds gives 2 a second.
void PickupPlaceScript::MoveHand()
{
    const bool isRight = heldObject.Get() == GetCurrHeldItem();
    const bool isShown = isRight && !HiddenHand::IsAnyOn();
    const bool hasThing = heldObject && isShown, isEmpty = !heldObject && isShown;
    const bool isThingThere = Lift(*objectParent, hasThing ? 0 : heldItemMoveY, -heldItemMoveY / handMoveDur);
    const bool isHandThere = Lift(*handObject, handRestY + (isEmpty ? 0 : handDownY), -handDownY / handMoveDur);
    // The empty hand stays visible while it still moves, so it is seen sinking before it vanishes.
    handObject->SetActive(isEmpty || !isHandThere);
    isHandStill = isThingThere && isHandThere && isShown;
    // The exchange has to wait for both, or one thing would turn into another before her eyes.
    if (isRight || !isThingThere || !isHandThere)
        return;
    if (heldObject)
        heldObject->object->SetActive(false);
    heldObject = GetCurrHeldItem();
    if (heldObject)
        heldObject->object->SetActive(true);
}

void PickupPlaceScript::TellWhatIsHeld()
{
    const Ref<PickablesScript> held = GetCurrHeldItem();
    // Objects are compared, not items, so changing to a second one of the same kind is told as
    // well.
    if (std::exchange(toldObject, held) == held)
        return;
    OnPickupBuildItem.Raise(held ? held->itemToPlace : nullptr);
}

bool PickupPlaceScript::CanPickupThrowSwitch() const { return isHandStill && !Tweens::IsRunning(flight); }

int PickupPlaceScript::NextItem() const { return (selectedSlot + 1) % static_cast<int>(handItems.size()); }

int PickupPlaceScript::PrevItem() const
{
    const int places = static_cast<int>(handItems.size());
    // Adding the number of places first keeps the remainder from going below 0: of 4 places, the
    // one before 0 is (0 + 3) % 4 = 3.
    return (selectedSlot + places - 1) % places;
}

void PickupPlaceScript::TrySwitchItem(int slot)
{
    // A slot out of range, such as -1 for none found, changes nothing.
    if (canSwitchItem && slot >= 0 && slot < static_cast<int>(handItems.size()))
        selectedSlot = slot;
}

void PickupPlaceScript::SetEnableSwitchItem(bool isEnabled) { canSwitchItem = isHotbarShown = isEnabled; }

PickablesScript* PickupPlaceScript::FindPickable(LayerMask seen) const
{
    // The mask decides what blocks her view: layers left out of it are looked through. FindAimedAt
    // includes walls and people, while TryPickupOrPlace does not.
    const auto hit = Physics::CastRay(GetEyes().GetPosition(), GetEyes().GetForward(), raycastDist, seen);
    // The part that is hit must be on the Pickable layer, but the component is looked up on the
    // object with the body. Something about to be destroyed cannot be taken.
    const bool isThere = hit && hit->object->layer == Layer::Pickable && !hit->bodyObject->AwaitsDestruction();
    return isThere ? hit->bodyObject->GetComponent<PickablesScript>() : nullptr;
}

PickablesScript* PickupPlaceScript::FindAimedAt() const
{
    return GetCurrHeldItem() ? nullptr : FindPickable(Layers({Layer::Default, Layer::Character, Layer::Pickable}));
}

void PickupPlaceScript::TryPickupOrPlace()
{
    if (!CanPickupThrowSwitch())
        return;
    if (PickablesScript* const held = GetCurrHeldItem())
    {
        if (objPlacerScript->CanPlace())
            Place(*held);
        else if (objPlacerScript->IsOnSurface())
            PopupTextManager::Instance()->Refuse("hand-no-room");  // not everybody sees that the ghost is red
    }
    else if (PickablesScript* const thing = FindPickable(Layers({Layer::Pickable})))  // also behind somebody
        PickUp(*thing);
}

void PickupPlaceScript::PickUp(PickablesScript& thing)
{
    SceneObject& object = *thing.object;
    thing.OnItemPickedUp();
    thing.SetHeld(true);
    // While nothing is held this parent is lowered. It has to be up at once, as the thing flies to
    // its place relative to it.
    objectParent->SetLocalPosition(vec3(0));
    object.SetParent(objectParent.Get());
    flight = MoveLocallyTo(&object, thing.positionOnCam, {.seconds = pickupObjAnimDur});
    TurnLocallyTo(&object, RotationOf(thing.rotationOnCam), {.seconds = pickupObjAnimDur});
    ScaleTo(&object, vec3(1), {.seconds = pickupObjAnimDur});
    // Setting heldObject along with the slot tells MoveHand that the right thing is on show
    // already, so it does not lower the hand to exchange it.
    heldObject = handItems[selectedSlot] = &thing;
    InventoryManager::Instance()->hand.SetItem(selectedSlot, thing.itemToPlace, GetPropertiesOf(object),
                                               ItemSource::Pickables);
    AudioManager::Instance()->PlaySFX("Pickup");
}

void PickupPlaceScript::Place(PickablesScript& held)
{
    const SceneObject& ghost = objPlacerScript->GetGhost();
    // Copied before Release empties the hand, since the ghost depends on what is held.
    const vec3 position = ghost.GetPosition();
    const glm::quat rotation = ghost.GetRotation();
    Release(held);
    held.object->SetPosition(position);
    held.object->SetRotation(rotation);
    // Being held has made the body kinematic, so the item's own rule for placed things is applied
    // here.
    if (auto* const body = held.object->GetComponent<Body>())
        body->SetKinematic(held.itemToPlace->IsKinematicOnPlace());
    objPlacerScript->OnGhostObjectPlace.Raise();
    held.Placed();
    AudioManager::Instance()->PlaySFX("Place");
    Deeds::done.Raise(Deed::Place, held.itemToPlace->itemID);
}

/// The thing is the scene's again.
void PickupPlaceScript::Release(PickablesScript& held)
{
    held.object->SetParent(PlacedObjectStorage::Instance()->object);
    held.object->SetLocalScale(vec3(1));
    held.SetHeld(false);
    // With the slot empty too, MoveHand finds nothing to exchange and can raise the bare hand at
    // once.
    heldObject = nullptr;
    RemoveCurrentlyHeldItem();
}

void PickupPlaceScript::RemoveCurrentlyHeldItem()
{
    // Cleared before the inventory hears of it, so that object and record agree when its listeners
    // run.
    handItems[selectedSlot] = nullptr;
    InventoryManager::Instance()->hand.SetItem(selectedSlot, nullptr, "", ItemSource::Pickables);
}

/// Neither at her feet nor against a wall.
bool PickupPlaceScript::HasRoomToThrow() const
{
    const SceneObject& eyes = GetEyes();
    const float pitch = eyes.GetAngles().x;  // 0 to 360, from straight ahead down and round
    // Angles above 270 look up. With a limit of 60, a pitch of 75 is too steep, while 350, 10
    // degrees upwards, is fine.
    const bool isLookingDown = pitch > disableThrowMaxXLookAngle && pitch <= 270;
    return !isLookingDown
           && !Physics::CastRay(eyes.GetPosition(), eyes.GetForward(), disableThrowRaycastDist, solidLayers);
}

void PickupPlaceScript::ThrowHeldObj()
{
    if (QuestManager::Instance()->isInTutorial)
        return PopupTextManager::Instance()->Refuse("finish-tutorial-first");
    PickablesScript* const held = GetCurrHeldItem();
    if (!held || !CanPickupThrowSwitch() || !HasRoomToThrow())
        return;
    const SceneObject& eyes = GetEyes();
    Release(*held);
    held->object->SetPosition(eyes.GetPosition() + eyes.GetForward());
    // Half a turn from her own direction makes it face her: if she looks along 90, it gets -90.
    // Wall objects keep their rotation.
    if (!held->itemToPlace->isWallObject)
        held->object->SetAngles({0, eyes.GetAngles().y - 180, 0});
    if (auto* const body = held->object->GetComponent<Body>())
    {
        // A kinematic body ignores impulses, so this must come before the push.
        body->SetKinematic(false);
        body->Push(eyes.GetForward() * throwForce, PushKind::Impulse);
    }
    AudioManager::Instance()->PlaySFX("Throw");
    held->Thrown();
}

bool PickupPlaceScript::Holds(const SceneObject& thing) const
{
    return GetCurrHeldItem() && GetCurrHeldItem()->object == &thing;
}

void PickupPlaceScript::DestroyCurrHeldItem()
{
    if (!GetCurrHeldItem())
        return;
    // The object goes first, while the slot still leads to it.
    DestroyForGood(*GetCurrHeldItem()->object);
    RemoveCurrentlyHeldItem();
}

void PickupPlaceScript::ReleaseHeldObj(const AudioID& sound)
{
    if (!GetCurrHeldItem())
        return;
    DestroyCurrHeldItem();
    // Without a sound of its own it is heard as if it were placed.
    AudioManager::Instance()->PlaySFX(sound.empty() ? AudioID("Place") : sound);
}
