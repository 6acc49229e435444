/*
 * Raises the walking and sprinting speeds while the buff is active. SetPace multiplies the speeds
 * kept in OnCreated, not the current ones, so a second activation does not add up.
 */
#include "game/interaction/buffs/PlayerBuffMoveSpeed.h"

#include "engine/scene/Describe.h"
#include "game/player/body/PlayerMovement.h"

DESCRIBE(PlayerBuffMoveSpeed)
{
    PlayerBuffBaseClass::Describe(description);
    FIELDS(buffValuePercentage);
}

void PlayerBuffMoveSpeed::OnCreated()
{
    controller = object->GetComponentInParents<PlayerMovement>();
    walkSpeed = controller->walkSpeed;
    sprintSpeed = controller->sprintSpeed;
}

void PlayerBuffMoveSpeed::ActivateBuff(float duration)
{
    PlayerBuffBaseClass::ActivateBuff(duration);
    // With 25 percent the factor is 1.25, and a walking speed of 4 becomes 5.
    SetPace(1 + buffValuePercentage / 100);
}

void PlayerBuffMoveSpeed::DeactivateBuff()
{
    PlayerBuffBaseClass::DeactivateBuff();
    SetPace(1);
}

void PlayerBuffMoveSpeed::SetPace(float factor)
{
    controller->walkSpeed = walkSpeed * factor;
    controller->sprintSpeed = sprintSpeed * factor;
}
