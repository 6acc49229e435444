/*
 * Reads named actions from Input and hands them on as directions, numbers and choices, keeping
 * nothing between calls but two settings for the view.
 */
#include "game/player/input/InputManager.h"

#include "engine/input/Input.h"
#include "engine/scene/Describe.h"

DESCRIBE(InputManager) { FIELDS(invertVerticalLook, disableMouseLook); }

glm::vec2 InputManager::GetMovementInput() const { return Input::GetDirection("Movement"); }

glm::vec2 InputManager::GetLookInput(bool applyInvert, bool ignoreMouseLookDisabled) const
{
    const bool canUseMouse = !disableMouseLook || ignoreMouseLookDisabled;
    glm::vec2 look = canUseMouse ? Input::GetDirection("Mouse Look") : glm::vec2(0);
    if (look == glm::vec2(0))
        look = Input::GetDirection("Controller Look");
    if (applyInvert && invertVerticalLook)
        look.y = -look.y;
    return look;
}

// Tells of the stick alone, so it can be true while GetLookInput() returns the mouse's movement.
bool InputManager::LookIsGamepad() const { return Input::GetDirection("Controller Look") != glm::vec2(0); }

int InputManager::GetSelectItemInput() const
{
    // The lowest number wins if several are pressed in one frame: 3 before 7.
    for (int number = 1; number <= 9; ++number)
        if (Input::WasPerformedThisFrame("Item " + std::to_string(number) + " Select"))
            return number;
    return -1;
}

float InputManager::GetItemChangeInput() const { return Input::GetValue("Item Change"); }
