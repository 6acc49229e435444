/*
 * Asks for the internet with a server that the test controls, and gathers the answer, the loader
 * and the notice into one text to compare.
 */
#include "game/services/InternetCheck.h"

#include "game/ui/popups/UIUtilityManager.h"
#include "tests/PlayerHands.h"

#include <latch>
#include <thread>

namespace
{
class Internet : public PlayedGame
{
protected:
    Internet() : PlayedGame(/*isNew*/ true) {}

    /// What happens, as she is told it.
    std::string Ask(NoInternetNotice mode)
    {
        // Lets the loader be checked before an answer can arrive. A check that waited for the
        // server on the game's own thread would never return, because the latch is opened only
        // after the call.
        std::latch isSeen(1);  // until then the server keeps her waiting
        Platform::isServerThere = [&](const std::string& address)
        {
            isSeen.wait();
            return isOnline && address == "https://www.example.com/";
        };
        std::string answer;
        // Answers are appended, so a callback that comes twice in the same frame shows as a
        // doubled word.
        const auto note = [&answer](const char* text) { return [&answer, text] { answer += text; }; };
        auto* const check = InternetCheck::Instance();
        check->CheckForInternet({mode, "no_internet_notice", {check, note("online")}, {check, note("offline")}});
        EXPECT_EQ(UIUtilityManager::IsLoaderShown(), mode != NoInternetNotice::None);
        isSeen.count_down();
        while (answer.empty())
        {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));  // the answer takes real time
            PlayFrame();
        }
        Play(0.5f);
        EXPECT_FALSE(UIUtilityManager::IsLoaderShown());
        return answer + (player.Sees("No internet") ? ", told" : "");
    }

    bool isOnline = false;
};

TEST_F(Internet, IsAskedForWithoutHoldingUpTheGame)
{
    LoadScene("UiGallery");
    EXPECT_EQ(Ask(NoInternetNotice::None), "offline");
    EXPECT_EQ(Ask(NoInternetNotice::PopUpText), "offline, told");
    // Gives the text notice time to go, so that the next one seen is that of the window.
    Play(4);
    EXPECT_EQ(Ask(NoInternetNotice::Window), "offline, told");
    player.ClickOn("OK");
    Play(1);
    isOnline = true;
    EXPECT_EQ(Ask(NoInternetNotice::Window), "online");
}
}  // namespace
