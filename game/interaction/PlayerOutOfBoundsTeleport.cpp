/*
 * Fades the screen out when the player's body enters the trigger, and moves her to targetTeleport
 * while it is covered; other bodies are ignored.
 */
#include "game/interaction/PlayerOutOfBoundsTeleport.h"

#include "engine/physics/Collider.h"
#include "engine/scene/Describe.h"
#include "game/interaction/PlayerScript.h"
#include "game/player/body/Player.h"
#include "game/ui/popups/UIUtilityManager.h"

DESCRIBE(PlayerOutOfBoundsTeleport) { FIELDS(targetTeleport); }

void PlayerOutOfBoundsTeleport::OnTriggerEnter(Collider& other)
{
    if (!Player::Is(*other.object))
        return;
    // BringBack hangs on both callbacks, so she is moved even if another transition replaces this
    // one.
    UIUtilityManager::Instance()->FadeTransition({.onFadeInDone = {this, &PlayerOutOfBoundsTeleport::BringBack},
                                                  .onReplaced = {this, &PlayerOutOfBoundsTeleport::BringBack},
                                                  .fadeInDur = 0.25f,
                                                  .fadeOutDur = 0.25f});
}

void PlayerOutOfBoundsTeleport::BringBack() { PlayerScript::Instance()->TeleportPlayer(*targetTeleport); }
