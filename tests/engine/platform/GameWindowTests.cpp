/*
 * Opens hidden windows and checks their events and their frame rate. Events reach the listeners
 * only within TakeEvents, so each test puts them in the queue first and counts afterwards.
 */
#include "engine/platform/GameWindow.h"

#include <SDL.h>
#include <chrono>
#include <epoxy/gl.h>
#include <gtest/gtest.h>

namespace
{
struct Program : Entity
{
    void Save() { ++saves; }
    void GreetPlayer() { ++greetings; }
    int saves = 0;
    int greetings = 0;
};

TEST(GameWindow, TakesPicturesWithoutADisplayAndTellsWhenItShouldClose)
{
    ASSERT_TRUE(GameWindow::Open({.size = {320, 200}, .isHidden = true}));
    EXPECT_EQ(GameWindow::GetSize(), glm::ivec2(320, 200));
    // OpenGL 3.3 or newer.
    EXPECT_GE(epoxy_gl_version(), 33);
    Program program;
    GameWindow::closeRequested.Add(&program, &Program::Save);
    GameWindow::RequestClose();
    GameWindow::TakeEvents();
    EXPECT_EQ(program.saves, 1);

    GameWindow::putAway.Add(&program, &Program::Save);
    GameWindow::resumed.Add(&program, &Program::GreetPlayer);
    // The first event restores a window that was never put away, so it must not greet the player.
    // The second saves, and the third greets.
    for (const auto change : {SDL_WINDOWEVENT_RESTORED, SDL_WINDOWEVENT_MINIMIZED, SDL_WINDOWEVENT_RESTORED})
    {
        SDL_Event event{.type = SDL_WINDOWEVENT};
        event.window.event = change;
        SDL_PushEvent(&event);
    }
    GameWindow::TakeEvents();
    // One from the request to close and one from being minimised.
    EXPECT_EQ(program.saves, 2);
    EXPECT_EQ(program.greetings, 1);
    GameWindow::Close();
}

TEST(GameWindow, ShowsNoMoreFramesThanItIsTold)
{
    using Clock = std::chrono::steady_clock;
    ASSERT_TRUE(GameWindow::Open({.size = {64, 64}, .isHidden = true}));
    GameWindow::SetFrameRate(100);
    // Shown once before the clock starts, so that the first measured frame has one to wait for.
    GameWindow::Show();
    const Clock::time_point begin = Clock::now();
    for (int frame = 0; frame < 10; ++frame)
    {
        glClear(GL_COLOR_BUFFER_BIT);
        GameWindow::Show();
    }
    // Ten frames at 100 a second take about 100 ms; 90 leaves some room.
    EXPECT_GE(Clock::now() - begin, std::chrono::milliseconds(90));
    GameWindow::SetFrameRate(0);
    GameWindow::Close();
}
}  // namespace
