#pragma once
#include "game/extensions/robots/Robot.h"

class StandScript;

/// Fills up the stands, one after the other.
class RestockRobot : public Robot
{
public:
    RestockRobot() : Robot(&PlayerData_Storage::stockRobotBatteryDur, &PlayerData_Storage::stockRobotUpgraded) {}
    void Describe(Description& description) override;

protected:
    SceneObject* FindWork() override;
    bool IsStillNeeded() const override;
    void BeginWork() override;
    bool GoOnWorking() override;

private:
    int restockPerSecond = 20;      // portions in a handful
    float restockTickInterval = 1;  // seconds from one handful to the next

    Ref<StandScript> targetStand;
    std::size_t nextStand = 0;
    float restockTimer = 0;
};
