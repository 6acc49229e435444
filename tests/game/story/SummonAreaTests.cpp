#include "engine/physics/BoxCollider.h"
#include "game/core/items/DataManager.h"
#include "game/story/TriggerDetectorSummonAreaCh0.h"
#include "tests/GameTest.h"

namespace
{
using SummonArea = GameTest;

TEST_F(SummonArea, TakesAsManyThingsAsItWantsAndNoOthers)
{
    SceneObject& place = *World::AddObject("Area");
    place.AddComponent<BoxCollider>()->isTrigger = true;
    auto& area = *place.AddComponent<TriggerDetectorSummonAreaCh0>();
    area.requiredItems = {DataManager::GetBuildItemData("item-chair"), DataManager::GetBuildItemData("item-stool")};
    int summons = 0;
    area.OnComplete.Add(&area, [&summons] { ++summons; });

    const auto put = [this](const char* thing)
    {
        const Ref<SceneObject> made = World::Instantiate(*World::GetTemplate("items/" + std::string(thing)));
        Play(0.1f);
        return made;
    };
    const Ref<SceneObject> table = put("Table"), first = put("Chair");
    EXPECT_EQ(summons, 0);
    const Ref<SceneObject> second = put("Chair");
    EXPECT_EQ(summons, 1);
    const Ref<SceneObject> third = put("Stool");
    EXPECT_EQ(summons, 1);

    area.DestroyAllPlacedItems();
    PlayFrame();
    EXPECT_TRUE(table && third);
    EXPECT_FALSE(first || second);
}
}  // namespace
