#pragma once
#include "engine/scene/Scene.h"

#include <array>

class BuildItem;
class ObjectPlacer;
class PickablesScript;
enum class ItemSource;

/// The player's hands: one thing in each place of the hotbar, of which she holds the chosen one.
class PickupPlaceScript : public Component
{
public:
    void Describe(Description& description) override;

    void TryPickupOrPlace();
    void ThrowHeldObj();
    void TrySwitchItem(int slot);
    int GetSelected() const { return CurrSelectedItemIdx; }
    PickablesScript* GetCurrHeldItem() const { return handItems[CurrSelectedItemIdx].Get(); }
    void DestroyCurrHeldItem();

    void LoadObjectsInHand();

protected:
    void OnStarted() override;

private:
    void OnRefreshHotbarItemSlot(int slot, ItemSource source);
    void PickUp(PickablesScript& pickable);
    void Release(SceneObject& held);
    void ShowHeld();

    Ref<SceneObject> objectParent, emptyHand;
    Ref<ObjectPlacer> objPlacerScript;
    float raycastDist = 4, throwForce = 9.75f, pickupObjAnimDur = 0.1f;

    std::array<Ref<PickablesScript>, 8> handItems;
    int CurrSelectedItemIdx = 0;
};
