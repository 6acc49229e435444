#pragma once
#include "engine/scene/Listed.h"
#include "game/core/GamePause.h"

class PopUp;

/// A small window that waits for the player's answer. While it locks the game, she can do nothing else.
class PopUpWindow : public Listed<PopUpWindow>
{
public:
    void Describe(Description& description) override;
    void OnFrame() override;

    void Open(bool lockInputAndPauseGame);
    void Close();

    static bool IsAnyLocking();
    static void CloseAll();  // without an answer

protected:
    PopUp& GetFrame() const;

private:
    GamePause pause;  // while it locks the game
};
