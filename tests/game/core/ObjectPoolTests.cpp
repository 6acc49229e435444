/*
 * Checks a manager that makes copies of a template in advance, lends them under the name of their
 * pool and takes them back. Objects are told apart by their addresses, which shows in what order
 * they are lent and when a new one has been made. Pools are registered by code or read from a
 * scene's data, and the latter are there after the first frame.
 */
#include "engine/base/Log.h"
#include "engine/scene/Describe.h"
#include "game/core/ObjectPoolManager.h"
#include "tests/GameTest.h"

namespace
{
class ObjectPools : public GameTest
{
protected:
    SceneObject* Spawn(const std::string& name = "walker") { return pools->SpawnFromPool(name, /*isActive*/ true); }

    const SceneObject* const chair = World::GetTemplate("Chair");
    ObjectPoolManager* const pools = World::AddObject("pools")->AddComponent<ObjectPoolManager>();
};

TEST_F(ObjectPools, LendWhatHasWaitedLongest)
{
    pools->RegisterPool({"walker", chair, 2});
    // A second pool of the same name is ignored: 2 objects are waiting, not 9 or 11, and they are
    // not reused while lent.
    pools->RegisterPool({"walker", chair, 9, /*ReuseInstances*/ true});
    const auto& waiting = World::FindObject("Parent Object Pool")->GetChildren();
    ASSERT_EQ(waiting.size(), 2);
    SceneObject *const first = waiting[0].get(), *const second = waiting[1].get();
    EXPECT_EQ(Spawn(), first);
    EXPECT_EQ(Spawn(), second);
    // Both copies are out, so the pool has to make another.
    SceneObject* const third = Spawn();
    EXPECT_TRUE(third->name == "walker" && third->IsActive());

    // The third is handed back twice but may wait only once, or it would be lent to two borrowers.
    // So it comes first, then the first.
    for (SceneObject* returned : {third, first, third})
        pools->BackToPool(returned);
    EXPECT_FALSE(third->IsActive());
    EXPECT_EQ(Spawn(), third);
    EXPECT_EQ(Spawn(), first);

    pools->BackToPool(second);
    pools->BackToPool(first);
    // It was next in line, so the pool must pass over it and lend the one behind it.
    World::Destroy(second);
    EXPECT_EQ(Spawn(), first);
    pools->BackToPool(first);
    // Now the only one waiting is destroyed, and the pool must make a new one.
    World::Destroy(first);
    PlayFrame();
    EXPECT_TRUE(Spawn()->IsActive());
}

TEST_F(ObjectPools, MayLendAgainWhatIsStillInUse)
{
    pools->RegisterPool({"walker", chair, 2, /*ReuseInstances*/ true});
    SceneObject *const first = Spawn(), *const second = Spawn();
    EXPECT_NE(first, second);
    pools->BackToPool(first);
    EXPECT_EQ(Spawn(), first);
    // Nothing is waiting any more, so the one lent longest ago is lent again, first this one and
    // then the other.
    EXPECT_EQ(Spawn(), second);
    EXPECT_EQ(Spawn(), first);
}

/// Goes home by itself when it is switched off.
struct HomingPart : Component
{
    void OnDisabled() override { ObjectPoolManager::Instance()->BackToPool(object); }
};

TEST_F(ObjectPools, TakeBackOnceWhatHandsItselfBackMeanwhile)
{
    pools->RegisterPool({"walker", chair, 1});
    SceneObject* const walker = Spawn();
    walker->AddComponent<HomingPart>();
    // Taking it back switches it off, and the part then hands it back a second time in the middle
    // of the first. If it were queued twice, both calls below would return it.
    pools->BackToPool(walker);
    EXPECT_EQ(Spawn(), walker);
    EXPECT_NE(Spawn(), walker);
}

TEST_F(ObjectPools, PutThingsWhereTheyAreWanted)
{
    pools->RegisterPool({"walker", chair, 1});
    SceneObject* const street = World::AddObject("street");
    street->SetPosition({10, 0, 0});
    SceneObject* const walker = pools->SpawnFromPool("walker", /*isActive*/ false, street, {1, 2, 3}, {0, 90, 0});
    EXPECT_FALSE(walker->IsActive());
    // The position is relative to the parent: 10 + 1 along x.
    EXPECT_EQ(walker->GetPosition(), glm::vec3(11, 2, 3));
    // Going back must not move it in the world. Only the next loan, which names no place, sets
    // position and angles to zero.
    pools->BackToPool(walker);
    EXPECT_EQ(walker->GetPosition(), glm::vec3(11, 2, 3));
    Spawn();
    EXPECT_EQ(walker->GetPosition(), glm::vec3(0));
    EXPECT_EQ(walker->GetAngles(), glm::vec3(0));
}

TEST_F(ObjectPools, OfTheSceneAreThereWithTheFirstFrame)
{
    const LogCatcher log;
    // The first "stool" counts, hence 1 child and not 5. Without a start size no pool is made and
    // nothing is logged; without a template one line is logged.
    FromJson(*pools, R"({"listPrePoolObject": [
        {"Name": "stool", "Template": "Chair", "StartSize": 1},
        {"Name": "stool", "Template": "Chair", "StartSize": 5},
        {"Name": "later", "Template": "Chair"},
        {"Name": "nothing", "StartSize": 1}]})");
    PlayFrame();
    EXPECT_EQ(World::FindObject("Parent Object Pool")->GetChildren().size(), 1);
    EXPECT_TRUE(Spawn("stool"));
    for (const char* missing : {"later", "nothing", "unknown"})
        EXPECT_FALSE(pools->IsPoolExists(missing) || Spawn(missing)) << missing;
    EXPECT_EQ(log.lines, std::vector<std::string>{"pool nothing has no template, so there is no such pool"});
}
}  // namespace
