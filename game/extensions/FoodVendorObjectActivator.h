#pragma once
#include "engine/scene/Scene.h"
#include "game/extensions/FoodVendorManager.h"
#include "game/world/Waypoint.h"

/// Shows the stall of a vendor as it is: whether it is open, and how much waits in its money box.
class FoodVendorObjectActivator : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnStarted() override;

private:
    void ApplyVendorUnlockState();
    void ShowMoney();

    FoodVendorId id = {};
    std::vector<Ref<SceneObject>> objectsActiveWhenNotUnlocked, objectsToActivate;
    Ref<Ombrith::Waypoint> pedestrianStopWaypoint;
    std::vector<Ref<SceneObject>> moneyInBox;  // one of them, from the first coins to a full box
};
