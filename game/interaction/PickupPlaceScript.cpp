#include "game/interaction/PickupPlaceScript.h"

#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/scene/Describe.h"
#include "engine/tween/Tween.h"
#include "game/core/GameManager.h"
#include "game/core/audio/AudioManager.h"
#include "game/interaction/PickablesScript.h"
#include "game/interaction/PlayerScript.h"
#include "game/inventory/InventoryManager.h"
#include "game/inventory/ItemPropertiesHolder.h"
#include "game/inventory/ObjectPlacer.h"
#include "game/inventory/PlacedObjectStorage.h"

DESCRIBE(PickupPlaceScript)
{
    FIELDS(objectParent, emptyHand, objPlacerScript, raycastDist, throwForce, pickupObjAnimDur);
}

void PickupPlaceScript::OnStarted()
{
    InventoryManager::Instance()->hand.OnChanged.Add(this, &PickupPlaceScript::OnRefreshHotbarItemSlot);
    GameManager::WaitUntilInitialize(this, &PickupPlaceScript::LoadObjectsInHand);
}

void PickupPlaceScript::LoadObjectsInHand()
{
    for (std::size_t slot = 0; slot < handItems.size(); ++slot)
        OnRefreshHotbarItemSlot(static_cast<int>(slot), ItemSource::System);
}

void PickupPlaceScript::OnRefreshHotbarItemSlot(int slot, ItemSource source)
{
    if (source == ItemSource::Pickables)
        return;
    if (handItems[slot])
        World::Destroy(handItems[slot]->object);
    handItems[slot] = nullptr;
    const ItemDataRuntime& record = *InventoryManager::Instance()->hand.GetItemRuntime(slot);
    const BuildItem* const item = record.ItemData;
    if (item && item->GetTemplate())
    {
        handItems[slot] =
            World::Instantiate(*item->GetTemplate(), {.parent = objectParent.Get()})->GetComponent<PickablesScript>();
        SetPropertiesOf(*handItems[slot]->object, record.ItemProperties);
        handItems[slot]->SetHeld(true);
        handItems[slot]->object->SetLocalPosition(handItems[slot]->positionOnCam);
        handItems[slot]->object->SetLocalAngles(handItems[slot]->rotationOnCam);
    }
    ShowHeld();
}

void PickupPlaceScript::ShowHeld()
{
    for (std::size_t slot = 0; slot < handItems.size(); ++slot)
        if (handItems[slot])
            handItems[slot]->object->SetActive(static_cast<int>(slot) == CurrSelectedItemIdx);
    if (emptyHand)
        emptyHand->SetActive(!GetCurrHeldItem());
    objPlacerScript->ShowGhostOf(GetCurrHeldItem());
}

void PickupPlaceScript::TrySwitchItem(int slot)
{
    if (slot < 0 || slot >= static_cast<int>(handItems.size()))
        return;
    CurrSelectedItemIdx = slot;
    ShowHeld();
}

void PickupPlaceScript::TryPickupOrPlace()
{
    if (PickablesScript* const held = GetCurrHeldItem())
    {
        if (!objPlacerScript->CanPlace())
            return;
        SceneObject& object = *held->object;
        const SceneObject& ghost = objPlacerScript->GetGhost();
        const glm::vec3 place = ghost.GetPosition();
        const glm::quat turn = ghost.GetRotation();
        Release(object);
        object.SetPosition(place - glm::vec3(0, 0.01f, 0));
        object.SetRotation(turn);
        held->Placed();
        AudioManager::Instance()->PlaySFX("Place");
        return;
    }
    const SceneObject& eyes = *PlayerScript::Instance()->playerCamera->object;
    const auto hit = Physics::CastRay(eyes.GetPosition(), eyes.GetForward(), raycastDist, Layers({12}));
    if (auto* const pickable = hit ? hit->bodyObject->GetComponent<PickablesScript>() : nullptr)
        PickUp(*pickable);
}

void PickupPlaceScript::PickUp(PickablesScript& pickable)
{
    SceneObject& object = *pickable.object;
    object.SetParent(objectParent.Get());
    pickable.OnItemPickedUp();
    pickable.SetHeld(true);
    MoveLocallyTo(&object, pickable.positionOnCam, {.seconds = pickupObjAnimDur});
    TurnLocallyTo(&object, RotationOf(pickable.rotationOnCam), {.seconds = pickupObjAnimDur});
    handItems[CurrSelectedItemIdx] = &pickable;
    InventoryManager::Instance()->hand.SetItem(CurrSelectedItemIdx, pickable.itemToPlace, GetPropertiesOf(object),
                                               ItemSource::Pickables);
    ShowHeld();
    AudioManager::Instance()->PlaySFX("Pickup");
}

/// The thing is the scene's again.
void PickupPlaceScript::Release(SceneObject& held)
{
    Tweens::CancelAll(held);
    held.SetParent(PlacedObjectStorage::HasInstance() ? PlacedObjectStorage::Instance()->object : nullptr);
    held.GetComponent<PickablesScript>()->SetHeld(false);
    handItems[CurrSelectedItemIdx] = nullptr;
    InventoryManager::Instance()->hand.SetItem(CurrSelectedItemIdx, nullptr, "", ItemSource::Pickables);
    ShowHeld();
}

void PickupPlaceScript::ThrowHeldObj()
{
    PickablesScript* const held = GetCurrHeldItem();
    if (!held)
        return;
    const SceneObject& eyes = *PlayerScript::Instance()->playerCamera->object;
    if (Physics::CastRay(eyes.GetPosition(), eyes.GetForward(), 1.35f, Layers({0, 12})))
        return;
    Release(*held->object);
    held->object->SetPosition(eyes.GetPosition() + eyes.GetForward());
    held->object->SetAngles({0, eyes.GetAngles().y - 180, 0});
    if (auto* body = held->object->GetComponent<Body>())
    {
        body->SetKinematic(false);
        body->Push(eyes.GetForward() * throwForce, PushKind::Impulse);
    }
    held->OnThrown.Raise();
    AudioManager::Instance()->PlaySFX("Throw");
}

void PickupPlaceScript::DestroyCurrHeldItem()
{
    if (PickablesScript* const held = GetCurrHeldItem())
    {
        Release(*held->object);
        World::Destroy(held->object);
    }
}
