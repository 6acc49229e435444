/*
 * Puts things into a trigger area and counts how often it reports that it is complete. Things that
 * leave, are destroyed or are not wanted must not count, and clearing the area destroys only those
 * it had taken.
 */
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
    // Two entries mean two things of either kind, so two chairs complete it as well.
    area.requiredItems = {DataManager::GetBuildItemData("item-chair"), DataManager::GetBuildItemData("item-stool")};
    int summons = 0;
    area.OnComplete.Add(&area, [&summons] { ++summons; });

    const auto put = [this](const char* thing)
    {
        const Ref<SceneObject> made = World::Instantiate(*World::GetTemplate("items/" + std::string(thing)));
        Play(0.1f);
        return made;
    };
    const Ref<SceneObject> table = put("Table"), taken = put("Chair");
    // Carried out of the area, this chair no longer counts and also survives the clearing.
    taken->SetPosition({5, 0, 0});
    Play(0.1f);
    EXPECT_EQ(summons, 0);
    World::Destroy(put("Stool").Get());
    PlayFrame();
    EXPECT_EQ(summons, 0);
    const Ref<SceneObject> first = put("Chair");
    EXPECT_EQ(summons, 0);
    const Ref<SceneObject> second = put("Chair");
    EXPECT_EQ(summons, 1);
    // The area is full, so this stool is not taken and brings no second summons.
    const Ref<SceneObject> third = put("Stool");
    EXPECT_EQ(summons, 1);

    area.DestroyAllPlacedItems();
    Play(0.1f);
    // A Ref becomes false once its object is destroyed.
    EXPECT_TRUE(table && taken && third);
    EXPECT_FALSE(first || second);
    put("Stool");
    EXPECT_EQ(summons, 2);  // the third was still there
}
}  // namespace
