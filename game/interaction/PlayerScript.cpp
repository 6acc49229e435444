#include "game/interaction/PlayerScript.h"

#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "engine/scene/Describe.h"
#include "game/player/body/Player.h"
#include "game/player/body/PlayerMovement.h"
#include "game/player/input/InputManager.h"

DESCRIBE(PlayerScript)
{
    SingletonSceneSpecific::Describe(description);
    FIELDS(playerCamera, playerMovementScript, hud);
}

void PlayerScript::OnStarted()
{
    SetLook(true);
    SetCursor(false);
}

void PlayerScript::SetPlayerCanMove(bool canMove)
{
    playerMovementScript->controller->movementDisabled = !canMove;
    playerMovementScript->controller->allowJumping = canMove;
}

void PlayerScript::SetLook(bool canLook) { InputManager::Instance()->disableMouseLook = !canLook; }

void PlayerScript::SetCursor(bool isShown) { Input::CaptureMouse(!isShown); }
