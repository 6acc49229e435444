#include "game/core/items/BuildItem.h"
#include "game/core/items/DataManager.h"
#include "game/interaction/OnTriggerGiveItem.h"
#include "game/inventory/InventoryManager.h"
#include "tests/PlayerHands.h"
#include "tests/game/player/StillPlayer.h"

namespace
{
/// A player who holds something, and somebody who wants it.
class Trade : public PlayedGame
{
protected:
    Trade()
    {
        World::Instantiate(*World::GetTemplate("PlayableScene"));
        AddStillPlayer();
        PlayFrame();
    }

    void Hold(const std::string& id, const std::string& properties = "")
    {
        InventoryManager::Instance()->hand.SetItem(0, DataManager::GetBuildItemData(id), properties,
                                                   ItemSource::System);
        PlayFrame();
    }
    bool HoldsSomething() const { return InventoryManager::Instance()->hand.GetItemRuntime(0)->ItemData; }
};

TEST_F(Trade, OnlyTheRightThingIsTaken)
{
    const struct
    {
        const char *held, *color;
        std::vector<std::string> wantedColors;
        const char* told;
    } cases[] = {
        {"item-chair", "red", {}, "item-chair Chair "},
        {"item-table", "red", {}, "refused "},
        {"item-chair", "red", {"mango", "red"}, "item-chair Chair "},
        {"item-chair", "red", {"Red"}, "refused "},
        {"", "", {}, "refused "},
    };
    for (const auto& [held, color, wantedColors, told] : cases)
    {
        SCOPED_TRACE(testing::Message() << held << ' ' << color << ' ' << wantedColors.size());
        auto* const wish = World::AddObject("Wish")->AddComponent<OnTriggerGiveItem>();
        wish->requiredItems = {DataManager::GetBuildItemData("item-chair")};
        wish->requiredItemProperties = wantedColors;
        std::string diary;
        wish->OnItemGiven.Add(wish, [&](const BuildItem* item) { diary += item->itemID + ' '; });
        wish->OnObjectGiven.Add(wish, [&](const SceneObject* object) { diary += object->name + ' '; });
        wish->OnNotEnoughItems.Add(wish, [&] { diary += "refused "; });

        Hold(held, color);
        const bool isWanted = wish->IsOffered();
        wish->CheckAndGiveItem();
        EXPECT_EQ(diary, told);
        EXPECT_EQ(isWanted, diary != "refused ");
        EXPECT_EQ(HoldsSomething(), *held && !isWanted);
    }
    EXPECT_TRUE(player.Sees("That's not the right thing"));
}
}  // namespace
