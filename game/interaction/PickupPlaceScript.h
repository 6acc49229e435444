#pragma once
#include "engine/physics/Layers.h"
#include "engine/scene/Managers.h"
#include "engine/tween/Tween.h"

#include <array>

class BuildItem;
class ObjectPlacer;
class PickablesScript;
enum class ItemSource;
struct AudioID;

/// The player's hands: one thing in each place of the hotbar, of which she holds the chosen one.
/// A choice holds at once; the hand then goes down with the one thing and comes up with the other.
class PickupPlaceScript : public Manager<PickupPlaceScript>
{
public:
    void Describe(Description& description) override;

    void TryPickupOrPlace();
    void ThrowHeldObj();
    void TrySwitchItem(int slot);
    int NextItem() const;  // of the places, round and round
    int PrevItem() const;
    void DestroyCurrHeldItem();

    // For data: {"call": "PickupPlaceScript.ReleaseHeldObj", "with": "Swallow"}
    void ReleaseHeldObj(const AudioID& sound);  // what she holds is gone, with that sound or that of placing
    void SetEnableSwitchItem(bool isEnabled);   // or she holds what she holds, until she is in another place
    void SetActiveHotbar(bool isShown) { isHotbarShown = isShown; }
    bool IsHotbarShown() const { return isHotbarShown; }

    void SetHeldThingsSeen(bool areSeen) { objectParent->SetActive(areSeen); }  // by whoever looks from elsewhere

    int GetSelected() const { return selectedSlot; }
    PickablesScript* GetCurrHeldItem() const { return handItems[selectedSlot].Get(); }  // null: nothing
    bool Holds(const SceneObject& thing) const;
    PickablesScript* FindAimedAt() const;       // what she would pick up, if it is in sight
    bool CanPickupThrowSwitch() const;          // her hand is still
    Event<const BuildItem*> OnPickupBuildItem;  // what she holds now; null: nothing

    Ref<ObjectPlacer> objPlacerScript;

protected:
    void OnStarted() override;
    void OnFrame() override;

private:
    void LoadObjectsInHand();
    void OnRefreshHotbarItemSlot(int slot, ItemSource source);
    void MoveHand();
    void TellWhatIsHeld();
    PickablesScript* FindPickable(LayerMask seen) const;
    void PickUp(PickablesScript& thing);
    void Place(PickablesScript& held);
    void Release(PickablesScript& held);
    void RemoveCurrentlyHeldItem();
    bool HasRoomToThrow() const;

    Ref<SceneObject> objectParent, handObject;  // where held things are; her empty hand
    float raycastDist = 4;
    float throwForce = 9.75f, disableThrowRaycastDist = 1.35f, disableThrowMaxXLookAngle = 60;
    float handMoveDur = 0.125f, handDownY = -0.25f, heldItemMoveY = -0.5f;
    float pickupObjAnimDur = 0.1f;

    std::array<Ref<PickablesScript>, 8> handItems;
    int selectedSlot = 0;
    Ref<PickablesScript> heldObject;  // that is seen, until the hand has changed it
    bool isHandStill = false;
    float handRestY = 0;
    TweenId flight = 0;  // of a thing into the hand
    bool canSwitchItem = true, isHotbarShown = true;
    Ref<PickablesScript> toldObject;
};
