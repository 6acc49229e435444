/*
 * Puts the player's body elsewhere at once, but takes only the turn about y from a rotation, so
 * she stays upright.
 */
#include "game/player/body/Player.h"

#include "engine/scene/Describe.h"
#include "game/player/body/PlayerMovement.h"
#include "game/player/view/SmoothLook.h"

DESCRIBE(Player) { FIELDS(controller, smoothLook); }

void Player::Teleport(glm::vec3 position, std::optional<glm::quat> rotation)
{
    object->SetPosition(position);
    if (rotation)
        object->SetAngles({0, AnglesOf(*rotation).y, 0});
}
