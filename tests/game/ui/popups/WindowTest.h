#pragma once
#include "engine/input/Input.h"
#include "game/core/GameInputManager.h"
#include "game/interaction/PlayerScript.h"
#include "game/player/body/Player.h"
#include "game/player/body/PlayerMovement.h"
#include "game/player/input/InputManager.h"
#include "game/ui/popups/UIUtilityManager.h"
#include "tests/PlayerHands.h"

/// A scene with its managers and a player, and somebody who waits for answers.
class WindowTest : public PlayedGame
{
protected:
    WindowTest()
    {
        World::Instantiate(*World::GetTemplate("PlayableScene"));
        World::Instantiate(*World::GetTemplate("Player"));
        PlayFrame();
        mode = GameInputManager::Instance();
    }

    /// What the player can do now: "move look time", or "cursor" while all else stands still.
    std::string GetFreedom()
    {
        player.Point({5, 5});
        const PlayerMovement& movement = *PlayerScript::Instance()->playerMovementScript->controller;
        std::string freedom;
        freedom += movement.movementDisabled ? "" : "move ";
        freedom += InputManager::Instance()->disableMouseLook ? "" : "look ";
        freedom += Input::GetPointerEvents().empty() ? "" : "cursor ";
        return freedom + (Time::scale > 0 ? "time" : "");
    }

    /// Writes down that it was called.
    Callback<> Note(const std::string& what)
    {
        return {UIUtilityManager::Instance(), [this, what] { notes += what + ' '; }};
    }

    /// Long enough for windows to open or close.
    void Wait() { Play(0.3f); }

    UIUtilityManager& ui = *UIUtilityManager::Instance();
    GameInputManager* mode;
    std::string notes;
};
