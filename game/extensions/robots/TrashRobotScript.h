#pragma once
#include "game/extensions/robots/Robot.h"
#include "game/ui/localisation/TextID.h"

/// Eats the litter that lies in the canteen.
class TrashRobotScript : public Robot
{
public:
    TrashRobotScript() : Robot(&PlayerData_Storage::trashRobotBatteryDur, &PlayerData_Storage::trashRobotUpgraded) {}
    void Describe(Description& description) override;

protected:
    void OnStarted() override;

    SceneObject* FindWork() override;
    bool IsStillNeeded() const override { return static_cast<bool>(targetedTrash); }
    void BeginWork() override;
    bool GoOnWorking() override;

private:
    void OnTrashRemoved(SceneObject* trash);

    Ref<SceneObject> bite;  // goes from the floor into its mouth
    std::vector<TextID> achievements;
    Ref<SceneObject> targetedTrash, meal;
    float mealTime = 0;  // seconds that are left of it
};
