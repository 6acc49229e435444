/*
 * The tests start fades to black and back, interrupt them at chosen moments, and read both the
 * darkness of the screen and the order in which the callbacks ran. NoteFade gives a fade a name,
 * so that notes shows which one went black, became clear or was replaced. A fade that is cut short
 * reports that it was replaced and nothing further. The last tests check that neither questions
 * nor the player get stuck behind a black screen.
 */
#include "engine/physics/BoxCollider.h"
#include "engine/scene/Describe.h"
#include "engine/ui/Canvas.h"
#include "game/interaction/PlayerOutOfBoundsTeleport.h"
#include "tests/game/ui/popups/WindowTest.h"

#include <functional>

namespace
{
class ScreenFades : public WindowTest
{
protected:
    /// 0 = nothing of it can be seen.
    static float GetBlack()
    {
        const SceneObject& fade = *World::FindObject("Fade");
        // The opacity counts only while the fade is switched on.
        return fade.IsActive() ? fade.GetComponent<Canvas>()->opacity : 0;
    }

    ScreenFade::Settings NoteFade(const std::string& name)
    {
        // The name is captured by value because the callback runs long after this function has
        // returned.
        const auto noteBlack = [this, name]
        {
            EXPECT_EQ(GetBlack(), 1);
            notes += name + "-black ";
        };
        return {.onFadeInDone = {&ui, noteBlack},
                .onFadeOutDone = Note(name + "-clear"),
                .onReplaced = Note(name + "-replaced"),
                .fadeInDur = 0.5f,
                .fadeOutDur = 0.5f};
    }
};

TEST_F(ScreenFades, GiveWayToTheNextOne)
{
    using Fade = void (UIUtilityManager::*)(const ScreenFade::Settings&);
    const Fade in = &UIUtilityManager::FadeInTransition, out = &UIUtilityManager::FadeOutTransition,
               both = &UIUtilityManager::FadeTransition;
    // Each way takes half a second. At 0.2 the first fade is still darkening and is replaced
    // before black; at 0.55 and 0.8 it has reported black but not clear. After two seconds it is
    // finished, so no "replaced" is written. A fade in on a screen that is already black still
    // reports black.
    const struct
    {
        Fade first;
        float seconds;  // until the second one
        Fade second;
        const char* notes;
        float black;  // in the end
    } cases[] = {
        {both, 2, both, "1-black 1-clear 2-black 2-clear ", 0},
        {both, 0.2f, both, "1-replaced 2-black 2-clear ", 0},
        {both, 0.2f, out, "1-replaced 2-clear ", 0},
        {both, 0.55f, in, "1-black 1-replaced 2-black ", 1},  // before the first one begins to clear the screen
        {both, 0.8f, in, "1-black 1-replaced 2-black ", 1},
        {in, 0.2f, in, "1-replaced 2-black ", 1},
        {in, 2, both, "1-black 2-black 2-clear ", 0},
        {in, 2, out, "1-black 2-clear ", 0},
    };
    GamePause pause;
    pause.Set(true);  // they go on all the same
    for (const auto& [first, seconds, second, expected, black] : cases)
    {
        SCOPED_TRACE(expected);
        std::invoke(first, ui, NoteFade("1"));
        Play(seconds);
        const float before = GetBlack();
        std::invoke(second, ui, NoteFade("2"));
        PlayFrame();
        // The second fade has to start from the darkness it finds. A jump to clear or black would
        // show as a flash.
        EXPECT_NEAR(GetBlack(), before, 0.1f);
        Play(2);
        EXPECT_EQ(notes, expected);
        EXPECT_EQ(GetBlack(), black);

        // Some cases end in black, so the screen is cleared before the next. Notes are emptied
        // only afterwards, to drop whatever this fade sets off.
        ui.FadeOutTransition({});
        Play(1);
        notes.clear();
    }
}

TEST_F(ScreenFades, GoOnWithTheOneThatBeginsInTheDark)
{
    ScreenFade::Settings fade = NoteFade("1");
    // This takes the place of the callback that writes "1-black", so that note is missing. The
    // first fade is replaced at its darkest moment and must not clear the screen later on.
    fade.onFadeInDone = {&ui, [this] { ui.FadeInTransition(NoteFade("2")); }};
    ui.FadeTransition(fade);
    Play(3);
    EXPECT_EQ(notes, "1-replaced 2-black ");
    EXPECT_EQ(GetBlack(), 1);
}

TEST_F(ScreenFades, HideNoQuestion)
{
    ui.FadeInTransition({});
    Play(1);
    ui.ShowPopUpWindow2Btns({.OnNoBtnClicked = Note("no"), .lockInputAndPauseGame = true});
    Wait();
    player.Press("Escape");
    EXPECT_EQ(notes, "no ");
}

TEST_F(ScreenFades, BringBackWhoHasLeftTheWorld)
{
    World::AddObject("home")->SetPosition({30, 5, 0});
    SceneObject* const abyss = World::AddObject("abyss");
    abyss->SetPosition({0, -50, 0});
    abyss->AddComponent<BoxCollider>()->isTrigger = true;
    FromJson(*abyss->AddComponent<PlayerOutOfBoundsTeleport>(), R"({"targetTeleport": "home"})");
    const SceneObject& body = *PlayerScript::Instance()->object;
    for (const bool isSpokenTo : {false, true})
    {
        // She is put right into the trigger, and without snapping to the ground, which could move
        // her out of it.
        PlayerScript::Instance()->TeleportPlayer({0, -50, 0}, {}, /*applyRotation*/ false, /*snapToGround*/ false);
        Play(0.2f);
        EXPECT_EQ(GetFreedom(), "time");
        // The dialogue begins while the fade holds her. When the fade ends it may release its own
        // hold only, so she keeps "cursor time".
        mode->SetInDialogueCutscene(isSpokenTo);
        Play(1);
        EXPECT_NEAR(body.GetPosition().x, 30, 0.1f);
        EXPECT_EQ(GetFreedom(), isSpokenTo ? "cursor time" : "move look time");
    }
}

TEST_F(ScreenFades, LeaveNobodyInTheDarkWhenTheSceneChanges)
{
    PlayerScript::Instance()->SetPlayerCanMove(false);
    ui.FadeInTransition({});
    Play(1);
    LoadScene("Playground");
    Play(1);
    // A fade in has no way back of its own, so the scene change has to clear the screen and free
    // the player.
    EXPECT_EQ(GetBlack(), 0);
    EXPECT_EQ(GetFreedom(), "move look time");
}
}  // namespace
