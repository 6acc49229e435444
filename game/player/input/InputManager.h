#pragma once
#include "engine/scene/Managers.h"

#include <glm/vec2.hpp>

/// What the player's hands mean for her body and her view. All else asks Input for its action.
class InputManager : public SceneInstance<InputManager>
{
public:
    void Describe(Description& description) override;

    bool invertVerticalLook = false;
    bool disableMouseLook = false;  // the stick still turns the view then

    glm::vec2 GetMovementInput() const;
    glm::vec2 GetLookInput(bool applyInvert, bool ignoreMouseLookDisabled) const;  // the stick, if the mouse rests
    bool LookIsGamepad() const;
    int GetSelectItemInput() const;    // 1 to 9; -1 if none is asked for
    float GetItemChangeInput() const;  // below 0: the next item
};
