#include "engine/base/Log.h"
#include "engine/input/Bindings.h"
#include "engine/platform/Preferences.h"
#include "game/save/OfflineDataManager.h"
#include "tests/PlayerHands.h"

namespace
{
using ChangedKeys = PlayedGame;

TEST_F(ChangedKeys, AreThereInTheNextRunOnceTheGameWasSaved)
{
    Bindings::Change("Jump", "Keyboard/Space", "Keyboard/B");
    StartAgain();
    EXPECT_EQ(Bindings::GetPrompt("Jump"), "Space");

    Bindings::Change("Jump", "Keyboard/Space", "Keyboard/B");
    OfflineDataManager::Instance();
    PlayFrame();
    OfflineDataManager::Instance()->SaveAllData();
    StartAgain();
    EXPECT_EQ(Bindings::GetPrompt("Jump"), "B");
    Bindings::RestoreAll();
    OfflineDataManager::Instance();
    PlayFrame();
    OfflineDataManager::Instance()->SaveAllData();
    EXPECT_EQ(Preferences::GetText("rebinds"), R"({"bindings":[]})");
}

TEST_F(ChangedKeys, ThatCannotBeReadLeaveTheGivenOnes)
{
    for (const char* const text :
         {"", "{", "[1]", R"({"bindings": 3})", R"({"bindings": [{"action": "Jump", "id": "Keyboard/Space"}]})",
          R"({"bindings": [{"action": "Jump", "id": "Keyboard/Space", "path": "Keyboard/Any"}, {}]})"})
    {
        const LogCatcher quiet;
        Preferences::SetText("rebinds", text);
        StartAgain();
        EXPECT_EQ(Bindings::GetPrompt("Jump"), "Space") << text;
    }
}
}  // namespace
