#include "game/player/body/PlayerMovement.h"

#include "engine/scene/Describe.h"

DESCRIBE(PlayerMovement)
{
    FIELDS(allowJumping, walkSpeed, sprintSpeed, standingCamHeight, rotationLeanAmt, forwardSprintOnly, OnJump, OnLand,
           OnCrouch, OnWater, OnFallDamage);
}
