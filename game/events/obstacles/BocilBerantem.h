#pragma once
#include "engine/scene/Event.h"
#include "game/events/obstacles/ObstacleKid.h"

/// One of two children who have something to settle. Neither remembers what.
class BocilBerantem : public ObstacleKid
{
public:
    void Describe(Description& description) override;

    void WalkToFight(const SceneObject& place);
    bool IsAtFight() const { return isAtFight; }
    void Bow();
    bool HasBowed() const;
    bool IsAtIt() const override { return HasBowed() && !isNPCBackToSpawn(); }
    void GoHome(bool runs);

    bool Punched(bool isOneHit) override;
    Event<> onFight;  // what it does to their clothes

protected:
    void OnFrame() override;
    void OnCaught() override;

private:
    void Change(float state);

    float walkSpeed = 1.3f, runSpeed = 3;  // metres a second

    Ref<const SceneObject> fightPlace;  // on the way there
    bool isAtFight = false;
};
