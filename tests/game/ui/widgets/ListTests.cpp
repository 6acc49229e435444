/*
 * Checks three widgets that show rows of pictures: a pool that uses its entries again, a carousel
 * that turns and a panel of prizes. Read() makes a short text of a row, so that one comparison
 * covers which pictures are shown and in what order.
 */
#include "engine/ui/pieces/Image.h"
#include "game/core/items/DataManager.h"
#include "game/ui/widgets/UICarouselScroll.h"
#include "game/ui/widgets/UIMinigameRewardInfo.h"
#include "tests/engine/ui/ScreenUse.h"

#include <algorithm>

namespace
{
class Lists : public ScreenUse
{
protected:
    /// What a row shows, from left to right.
    static std::string Read(const SceneObject& row)
    {
        auto pictures = row.GetComponentsInChildren<Image>();
        // Sorted by place on the screen, because a carousel can change that without any change in
        // the order of the children.
        std::ranges::sort(pictures, {}, [](const Image* picture) { return picture->object->GetPosition().x; });
        std::string text;
        for (const Image* picture : pictures)
            text += picture->picture;
        return text;
    }
};

TEST_F(Lists, UseTheirEntriesAgain)
{
    const SceneObject& original = *World::GetTemplate("ui/RewardIcon");
    ComponentPool<RewardIconEntry> pool;
    const auto show = [&](int count)
    {
        const auto prepare = [](int index, RewardIconEntry& entry) { entry.SetEntry(std::to_string(index)); };
        pool.Prewarm(count, original, canvas->object, prepare);
        return Read(*canvas->object);
    };
    const auto countMade = [this] { return canvas->object->GetChildren().size(); };
    EXPECT_EQ(show(3), "012");
    // Kept to prove that growing again brings back the same object and not a new one of the same
    // look.
    const RewardIconEntry* const last = pool.GetActiveItem(2);
    EXPECT_EQ(show(1), "0");
    EXPECT_EQ(countMade(), 3);
    EXPECT_EQ(show(5), "01234");
    EXPECT_EQ(pool.GetActiveItem(2), last);
    EXPECT_EQ(countMade(), 5);

    // The index counts the entries in use. Once "1" is gone these are 0, 2, 3 and 4, so index 4 is
    // past the end and nothing happens.
    pool.Release(1);
    pool.Release(4);  // there are only four now
    EXPECT_EQ(Read(*canvas->object), "0234");
    pool.ReleaseAll();
    EXPECT_EQ(Read(*canvas->object), "");
    // Get() prepares nothing, so the entries still show their old numbers and tell which ones came
    // back: "1" was released first, then "4", as ReleaseAll() begins at the end.
    pool.Get(original, canvas->object);
    pool.Get(original, canvas->object);
    EXPECT_EQ(Read(*canvas->object), "14");  // those that have been free for longest
    EXPECT_EQ(countMade(), 5);
    for (int index : {-1, 2})
        EXPECT_EQ(pool.GetActiveItem(index), nullptr);
    EXPECT_EQ(show(0), "");
}

TEST_F(Lists, GoRoundBothWaysIfTheyAreLong)
{
    auto* const row = Add<UICarouselScroll>("row", {500, 500}, {300, 100});
    const auto addPiece = [&](const std::string& name) { Add<Image>(name, {0, 0}, {100, 100}, row)->SetPicture(name); };
    for (const char* name : {"a", "b"})
        addPiece(name);
    Time::scale = 1;
    Play(1);
    EXPECT_EQ(Read(*row->object), "ab");
    EXPECT_EQ(row->object->FindChild("a")->GetPosition().x, 550);  // both are in the middle

    // Four pieces of 100 no longer fit into 300, so the row begins to turn, one piece after a
    // second.
    for (const char* name : {"c", "d"})
        addPiece(name);
    Play(0.5f);
    EXPECT_EQ(Read(*row->object), "abcd");
    Play(0.5f);
    EXPECT_EQ(Read(*row->object), "bcda");

    Time::scale = 0;
    for (const char* expected : {"abcd", "dabc", "cdab"})
    {
        // A drag of 100 to the right is the width of one piece, so the last one comes round to the
        // front.
        player.Drag({550, 550}, {650, 550});
        EXPECT_EQ(Read(*row->object), expected);
    }
}

TEST_F(Lists, OfPrizesOpenAndCloseAtAnyTime)
{
    std::vector<const BuildItem*> prizes;
    for (const char* id : {"item-ball", "item-chair", "item-lamp"})
        prizes.push_back(DataManager::GetBuildItemData(id));
    const SceneObject* const original = World::GetTemplate("MinigameRewardInfo");
    auto* const panel = World::Instantiate(*original, {.parent = canvas->object})->GetComponent<UIMinigameRewardInfo>();

    panel->AnimClose();
    panel->AnimOpen({});
    Play(1);
    EXPECT_FALSE(player.Sees("Play and win"));

    panel->AnimOpen(prizes);
    panel->AnimOpen({prizes[0]});  // too late
    Play(1);
    EXPECT_TRUE(player.Sees("Play and win"));
    EXPECT_EQ(Read(*panel->object), "🏀🪑💡");

    // Closing has only just begun when the panel is opened again. The new prizes must replace the
    // old ones, giving 40 entries and not 43, and the old closing must not hide them.
    panel->AnimClose();
    PlayFrame();
    panel->AnimOpen(std::vector(40, prizes[1]));  // the player has gone on to the next game
    Play(1);
    EXPECT_EQ(panel->object->GetComponentsInChildren<RewardIconEntry>().size(), 40);
    panel->AnimClose();
    Play(1);
    EXPECT_FALSE(player.Sees("Play and win"));
}
}  // namespace
