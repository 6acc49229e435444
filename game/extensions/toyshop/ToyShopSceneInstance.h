#pragma once
#include "engine/scene/Managers.h"
#include "game/extensions/toyshop/ToyShopSceneReference.h"

class Label;

namespace Ombrith
{
class Waypoint;
}

/// The toy shop in its street: closed at first, then with all the toys that the player has for it.
class ToyShopSceneInstance : public SceneInstance<ToyShopSceneInstance>
{
public:
    void Describe(Description& description) override;

    const ToyShopSceneReference* GetToyShopModelData(ToyStandId id) const;  // null if the shop has no place for it

protected:
    void OnStarted() override;

private:
    void InitializeToyShop();
    void ShowWhetherOpen();
    void OnStandTierChanged(ToyStandId id, int tier);
    void ShowWaitingMoney();

    std::vector<Ref<SceneObject>> objectsActiveWhenNotUnlocked, objectsToActivateWhenUnlocked;
    std::vector<ToyShopSceneReference> standsList;
    Ref<Ombrith::Waypoint> pedestrianStopWaypoint;

    std::vector<Ref<SceneObject>> objectsActiveWithMoney;  // some waits in the till
    Ref<Label> moneyText;
};
