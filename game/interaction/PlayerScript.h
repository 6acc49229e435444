#pragma once
#include "engine/scene/Managers.h"

class Camera;
class Player;

/// The player, as the rest of the game knows her: what she can do now, and the way to her parts.
/// The switches do not count who has set them: the last one wins.
class PlayerScript : public SingletonSceneSpecific<PlayerScript>
{
public:
    void Describe(Description& description) override;

    void SetPlayerCanMove(bool canMove);
    void SetLook(bool canLook);
    void SetCursor(bool isShown);  // or it is caught, to look around
    bool PlayerActionsDisabled = false;

    Ref<Camera> playerCamera;
    Ref<Player> playerMovementScript;
    Ref<SceneObject> hud;  // what is shown of her own on the screen

protected:
    void OnStarted() override;
};
