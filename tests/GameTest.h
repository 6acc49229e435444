#pragma once
#include "engine/base/Chance.h"
#include "engine/loop/Loop.h"
#include "engine/platform/Platform.h"
#include "engine/scene/World.h"
#include "engine/time/Time.h"
#include "tests/TemporaryFolder.h"

#include <gtest/gtest.h>

/// A run of the game without a window, in fixed steps and as fast as it goes. It begins on the desktop, without a scene
/// or a save.
class GameTest : public testing::Test
{
protected:
    GameTest()
    {
        Chance::Seed(1);
        Platform::SetUserFolder(userFolder.path);
        Platform::getLanguages = [] { return std::vector<std::string>{"en"}; };
        Platform::getLocalTime = Platform::ReadClock;
        Platform::isServerThere = [](const std::string&) { return false; };
        Platform::openAddress = [](const std::string&) {};
    }
    ~GameTest() override
    {
        Loop::EndRun();
        Platform::isPhone = false;
    }

    void LoadScene(const std::string& name)
    {
        World::LoadScene(name);
        World::ChangeScenes();
    }

    void Play(float seconds)
    {
        for (int frame = 0; frame < seconds / Time::PhysicsStep - 0.01f; ++frame)
            Loop::RunFrame(Time::PhysicsStep);
    }
    void PlayFrame() { Loop::RunFrame(Time::PhysicsStep); }

    const TemporaryFolder userFolder;
};
