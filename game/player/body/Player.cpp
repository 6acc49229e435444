#include "game/player/body/Player.h"

#include "engine/navigation/Navigation.h"
#include "engine/scene/Describe.h"
#include "engine/tween/Tween.h"
#include "game/player/body/PlayerMovement.h"
#include "game/player/view/SmoothLook.h"

#include <algorithm>

DESCRIBE(Player) { FIELDS(controller, smoothLook, returnToGroundAltitude); }

void Player::OnStarted()
{
    instance = this;
    SetControl(false);
    CallLater(this, 0.5f, [] { SetControl(true); });
    Teleport(object->GetPosition(), object->GetRotation());
}

void Player::SetControl(bool canControl)
{
    if (!instance)
        return;
    int& locks = instance->controlLocks;
    locks = std::max(locks + (canControl ? -1 : 1), 0);
    if (locks > 0)
        instance->controller->Stop();
}

void Player::Teleport(glm::vec3 position, std::optional<glm::quat> rotation)
{
    controller->EndMoves();
    object->SetPosition(position);
    if (rotation)
        Rotate(*rotation);

    smoothLook->smooth = false;
    CallLater(this, 1, [this] { smoothLook->smooth = true; });
}

void Player::Rotate(glm::quat rotation)
{
    const float yaw = AnglesOf(rotation).y;
    object->SetAngles({0, yaw, 0});
    smoothLook->SetRotation(0, yaw);
}

void Player::OnFrame()
{
    if (object->GetPosition().y < returnToGroundAltitude)
        ReturnToLastGroundPosition();
}

void Player::ReturnToLastGroundPosition()
{
    const glm::vec3 ground = controller->lastOnGroundPosition;
    Teleport(Navigation::FindNearest(ground, 3).value_or(ground)
             + glm::vec3(0, controller->standingCapsuleHeight / 2, 0));
}
