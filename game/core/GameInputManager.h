#pragma once
#include "engine/scene/Managers.h"

/// In what mode the scene is. Whoever shows a screen or a cutscene says so here; the player, the mouse and the display
/// follow. The flags do not count who has set them: the last one wins.
class GameInputManager : public SceneInstance<GameInputManager>
{
public:
    void Describe(Description& description) override;

    void SetInDialogueCutscene(bool isIn);
    void SetInTimelineCutscene(bool isIn);  // timelines steer the player themselves, until they end
    void SetInUIPanel(bool isIn);
    void SetHUDDisabled(bool isDisabled);

    bool IsInDialogueCutscene() const { return isInDialogueCutscene; }
    bool IsInTimelineCutscene() const { return isInTimelineCutscene; }
    bool IsInUIPanel() const { return isInUIPanel; }
    bool IsHUDDisabled() const { return isHUDDisabled; }

    bool IsEscapeDisabled = false;      // mini-games are not aborted now
    bool IsInClaimRewardPanel = false;  // rewards wait to be claimed

    /// Nothing has taken the player out of the game.
    static bool IsPlaying();

    /// Whoever has hurried through a talk may still press what has ended it.
    static bool HasJustTalked();

    /// She fights, or plays against the clock. Whatever can wait waits.
    static bool IsContending();

    /// The player can do what cutscenes, screens, windows and each PlayerHold leave to her.
    static void HoldOrFreePlayer();

    /// She sees it unless one of them, or a HiddenDisplay, is against it. HiddenPanel and HiddenButtons take parts
    /// away.
    static void ShowOrHideDisplay();

protected:
    void OnDestroyed() override;

private:
    static void SetPlayerFree(bool isFree, bool hasCursor);

    bool isInDialogueCutscene = false, isInTimelineCutscene = false, isInUIPanel = false;
    bool isHUDDisabled = false;
    double talkEnd = -1;  // in real seconds
};
