#include "engine/platform/GameWindow.h"

#include <epoxy/gl.h>
#include <gtest/gtest.h>

namespace
{
struct Program : Entity
{
    void Save() { ++saves; }
    int saves = 0;
};

TEST(GameWindow, TakesPicturesWithoutADisplayAndTellsWhenItShouldClose)
{
    ASSERT_TRUE(GameWindow::Open({.size = {320, 200}, .isHidden = true}));
    EXPECT_EQ(GameWindow::GetSize(), glm::ivec2(320, 200));
    EXPECT_GE(epoxy_gl_version(), 33);
    Program program;
    GameWindow::closeRequested.Add(&program, &Program::Save);
    GameWindow::RequestClose();
    GameWindow::TakeEvents();
    EXPECT_EQ(program.saves, 1);
    GameWindow::Close();
}
}  // namespace
