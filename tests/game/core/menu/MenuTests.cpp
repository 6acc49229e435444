/*
 * Checks that a link in the menu opens the address from its data, and that the light of the main
 * menu ends with its scene.
 */
#include "engine/data/Describe.h"
#include "engine/render/Daylight.h"
#include "game/core/menu/OpenUrlScript.h"
#include "tests/GameTest.h"

namespace
{
using Menu = GameTest;

TEST_F(Menu, LeadsToThePageThatItsDataNames)
{
    std::string opened;
    // Takes the place of the platform's own opener, so the address is only noted down.
    Platform::openAddress = [&opened](const std::string& address) { opened = address; };
    auto* page = World::AddObject("Page")->AddComponent<OpenUrlScript>();
    FromJson(*page, R"({"link": "https://example.org"})");
    page->OpenUrl();
    EXPECT_EQ(opened, "https://example.org");
}

TEST_F(Menu, TakesItsDuskAlong)
{
    LoadScene("MainMenu");
    PlayFrame();
    EXPECT_GT(Daylight::GetLight().lamps, 0.9f);
    LoadScene("BuildRoom");
    PlayFrame();
    EXPECT_EQ(Daylight::GetLight().lamps, 0);
}
}  // namespace
