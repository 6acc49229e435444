#pragma once
#include "game/interaction/buffs/PlayerBuffBaseClass.h"

class PlayerMovement;

/// Lets the player walk and run faster.
class PlayerBuffMoveSpeed : public PlayerBuffBaseClass
{
public:
    void Describe(Description& description) override;
    void ActivateBuff(float duration) override;
    void DeactivateBuff() override;

protected:
    void OnCreated() override;

private:
    void SetPace(float factor);

    float buffValuePercentage = 0;  // how much faster
    Ref<PlayerMovement> controller;
    float walkSpeed = 0, sprintSpeed = 0;  // without it
};
