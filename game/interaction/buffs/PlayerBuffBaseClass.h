#pragma once
#include "engine/scene/Scene.h"
#include "game/core/EventTypes.h"

enum class PlayerBuffType
{
    OneHitPunch,
    MoveSpeed
};

/// Something that helps the player for a while.
class PlayerBuffBaseClass : public Component
{
public:
    void Describe(Description& description) override;

    /// If it helps her already, its time begins anew. With 0 seconds it lasts as long as usual.
    virtual void ActivateBuff(float duration);
    virtual void DeactivateBuff();
    void UpdateTimer();  // once a frame

    PlayerBuffType type = PlayerBuffType::OneHitPunch;
    bool isActive = false;
    float timer = 0;  // seconds that are left
    Event<> OnBuffActivate, OnBuffDeactivate;
    FloatEvent OnTimerUpdate;  // in each frame, how many are left

private:
    float defaultDuration = 60;
};
