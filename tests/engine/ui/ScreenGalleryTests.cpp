/*
 * Loads a screen built wholly from data and uses it by keys, with a window that opens above the
 * first and closes before it.
 */
#include "engine/ui/pieces/Bar.h"
#include "engine/ui/pieces/Slider.h"
#include "tests/engine/ui/ScreenUse.h"

using ScreenGallery = ScreenUse;

/// Data alone makes a screen that works.
TEST_F(ScreenGallery, AGalleryFromDataWorksWhileTheGameStandsStill)
{
    LoadScene("UiGallery");
    Play(0.5f);
    EXPECT_EQ(GetFocus(), "Ask");
    World::FindObject("Price")->GetComponent<Slider>()->SetValue(0.25f);
    // Only data ties this bar to the slider.
    EXPECT_FLOAT_EQ(World::FindObject("Follower")->GetComponent<Bar>()->share, 0.25f);

    player.Press("Return");
    Play(0.5f);
    EXPECT_EQ(GetFocus(), "No");
    player.Press("Escape");  // closes the topmost only
    Play(0.5f);
    EXPECT_EQ(GetFocus(), "Ask");
    player.Press("Escape");
    Play(0.5f);
    EXPECT_EQ(GetFocus(), "none");
}
