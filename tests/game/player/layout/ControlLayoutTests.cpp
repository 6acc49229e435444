/*
 * Checks that the player can move and resize the touch controls, and that the result lasts. The
 * tests go through the real screens: Open() taps from the game to the layout screen, a drag, the
 * slider or a gamepad changes a control, and Close() goes back out. What was changed is then
 * looked for by touching the screen, in another scene or after a new start. Some tests write the
 * saved list themselves, to see how unusual entries are taken.
 */
#include "engine/data/Describe.h"
#include "engine/ui/Element.h"
#include "game/player/layout/ControlButtonEntry.h"
#include "game/save/OfflineDataManager.h"
#include "game/save/settings/SettingsScript.h"
#include "tests/game/player/PhoneGame.h"

#include <algorithm>

using glm::vec2;

namespace
{
class ControlLayout : public PhoneGame
{
protected:
    ControlLayout() { Start("School"); }

    void Start(const std::string& scene)
    {
        LoadScene(scene);
        Play(0.1f);
    }
    void StartAgainIn(const std::string& scene)
    {
        StartAgain();
        SetScreen(Screens::GetPixels());
        Start(scene);
    }
    void Open()
    {
        // Each button is on the screen that the one before it opens, so the order counts, and the
        // pause lets that screen appear.
        for (const char* button : {"Pause", "Settings", "Move"})
        {
            player.TapOn(button);
            Play(0.3f);
        }
    }
    void Close()
    {
        // The screens come back in the opposite order to Open(). Seeing a text from each first
        // proves that one Escape closes just one screen.
        for (const char* seen : {"Reset", "Language", "Go on"})
        {
            EXPECT_TRUE(player.Sees(seen));
            player.Press("Escape");
            Play(0.3f);
        }
    }

    static ControlButtonEntry& Get(const std::string& id)
    {
        const auto all = World::FindAll<ControlButtonEntry>(/*alsoInactive*/ true);
        // The first star opens the iterator, the second the pointer in the list. The id must
        // belong to an entry of the scene, since the end of the list cannot be opened.
        return **std::ranges::find(all, id, &ControlButtonEntry::ControlID);
    }
    static vec2 PlaceOf(const std::string& id) { return Get(id).object->GetPosition(); }

    void Drag(vec2 from, vec2 to)
    {
        player.Touch(1, from);
        player.Touch(1, (from + to) / 2.0f);
        player.Touch(1, to);
        player.Lift(1, to);
    }

    bool IsJumpAt(vec2 place)
    {
        player.Touch(1, place);
        PlayFrame();
        // Read before the finger is lifted, as the button counts as pressed only while it is
        // touched.
        const bool isThere = Input::IsPressed("Jump");
        player.Lift(1, place);
        return isThere;
    }
    void ExpectAllOnScreen()
    {
        for (const char* id : {"movement", "run", "jump", "duck", "top-right-buttons"})
        {
            const Element& control = Get(id).GetRT();
            const vec2 size = control.GetSize() * control.object->GetLocalScale().x;
            // The pivot is the share of the size that lies below and left of the position: with a
            // pivot of 0.5, a size of 100 and a place of 200, the control reaches from 150 to 250.
            const vec2 low = PlaceOf(id) - control.pivot * size, high = low + size;
            EXPECT_GE(size.x, 50) << id;
            EXPECT_TRUE(low.x > -1 && low.y > -1 && high.x < 1708 && high.y < 961) << id;
        }
    }
};

TEST_F(ControlLayout, HoldsInAllScenesAndAtTheNextStart)
{
    const vec2 before = PlaceOf("jump"), after = before + vec2(-300, 200);
    Open();
    EXPECT_FALSE(player.Sees("Size"));
    // The finger takes hold 20 beside the middle and ends 20 beside the goal, so the control has
    // to move by the finger's way and not jump under it.
    Drag(before + vec2(20, 0), after + vec2(20, 0));
    player.Slide("Size", 1);
    Close();

    const vec2 edge(90, 0);  // which it has reached by growing
    EXPECT_FALSE(IsJumpAt(before));
    EXPECT_TRUE(IsJumpAt(after + edge));
    Start("Street");
    EXPECT_TRUE(IsJumpAt(after + edge));
    StartAgainIn("School");
    EXPECT_FALSE(IsJumpAt(before));
    EXPECT_TRUE(IsJumpAt(after + edge));

    Open();
    // The reset has to be saved as well, which the second new start below shows.
    player.TapOn("Reset");
    Close();
    EXPECT_TRUE(IsJumpAt(before));
    StartAgainIn("School");
    EXPECT_TRUE(IsJumpAt(before));
}

TEST_F(ControlLayout, IsChangedWithAGamepadToo)
{
    const vec2 before = PlaceOf("duck");
    Open();
    // The two steps to the right between the presses of A move the control. The step down after
    // the second A must not, hence the unchanged height.
    for (const char* button : {"D-pad Left", "D-pad Up", "A", "D-pad Right", "D-pad Right", "A", "D-pad Down", "B"})
        player.Press("Gamepad/" + std::string(button));
    EXPECT_GT(PlaceOf("duck").x, before.x + 40);
    EXPECT_NEAR(PlaceOf("duck").y, before.y, 1);
}

TEST_F(ControlLayout, LosesNoControl)
{
    Open();
    // Far beyond the lower right corner, where a control without limits could not be reached
    // again.
    for (const char* id : {"movement", "run", "jump", "duck"})
        Drag(PlaceOf(id), {3000, -3000});
    ExpectAllOnScreen();
    Close();

    auto& saved = OfflineDataManager::Instance()->controlBtnSaveDataList;
    // Sizes of zero, below zero and far too large, and a place far outside: each must still give a
    // control of at least 50 that lies on the screen.
    saved = {{"jump", {0, 0}, 0}, {"run", {1e9f, -1e9f}, 1}, {"movement", {0, 0}, 1e9f}, {"duck", {0, 0}, -1}};
    Start("Street");
    ExpectAllOnScreen();
}

TEST_F(ControlLayout, KeepsWhatItDoesNotKnow)
{
    auto& saved = OfflineDataManager::Instance()->controlBtnSaveDataList;
    saved = {{"wings", {3, 4}, 2}};
    Start("Street");
    Open();
    Close();
    // The unknown entry stays first and unchanged, with nine others behind it. The reference sees
    // them because the manager's own list is filled.
    EXPECT_EQ(saved.size(), 10);
    EXPECT_EQ(ToJson(saved.front()), R"({"ControlID":"wings","AnchoredPos":{"x":3,"y":4},"LocalScale":2})");
}

TEST_F(ControlLayout, IsOfferedOnPhonesWhileTheGameIsPlayed)
{
    const struct
    {
        const char* scene;
        bool isPhone, isOffered;
    } cases[] = {{"School", true, true}, {"School", false, false}, {"MainMenu", true, false}};
    for (const auto& [scene, isPhone, isOffered] : cases)
    {
        Platform::isPhone = isPhone;
        Start(scene);
        World::Instantiate(*World::GetTemplate("SettingsScreen"));
        SettingsScript::Instance()->OpenMenu();
        Play(0.3f);
        // Proves that the menu is open, so that a row not seen below is really not offered.
        EXPECT_TRUE(player.Sees("Language"));
        EXPECT_EQ(player.Sees("Touch controls row"), isOffered) << scene;
    }
}
}  // namespace
