/*
 * Checks three helpers for scene objects: a component that removes its object from scenes where it
 * may not be, a set of kinds read from data, and a list of an object's descendants. The fixture
 * points World::folder at the test data during a test and sets it back to "data" afterwards.
 */
#include "engine/scene/Describe.h"
#include "game/core/EntityEnumFlag.h"
#include "game/core/SceneSpecificObject.h"
#include "game/core/TransformTreeUtility.h"
#include "tests/GameTest.h"

namespace
{
class SceneObjects : public GameTest
{
protected:
    SceneObjects() { World::folder = "tests/data"; }
    ~SceneObjects() override { World::folder = "data"; }
};

TEST_F(SceneObjects, LeaveWhenASceneDoesNotAllowThem)
{
    struct Case
    {
        const char* rule;
        bool staysInYard, staysInStreet;
    };
    // In the second row the object would be allowed in the street, but it is already gone since
    // the yard and does not come back.
    const Case cases[] = {
        {R"({"scenePermission": "WhiteList", "sceneSelection": ["Yard"]})", true, false},
        {R"({"scenePermission": "BlackList", "sceneSelection": ["Yard"]})", false, false},
        {R"({"scenePermission": "BlackList", "sceneSelection": ["Street"]})", true, false},
        {R"({})", true, true},
    };
    for (const auto& [rule, staysInYard, staysInStreet] : cases)
    {
        SCOPED_TRACE(rule);
        LoadScene("Yard");
        // The rule is read into an original outside the world, so the copy already has it when it
        // starts.
        SceneObject original;
        FromJson(*original.AddComponent<SceneSpecificObject>(), rule);
        const Ref<SceneObject> object = World::Instantiate(original);
        // A change of scene alone does not remove a persistent object, so if it goes, the rule was
        // the reason.
        object->MakePersistent();
        PlayFrame();
        EXPECT_EQ(static_cast<bool>(object), staysInYard);
        LoadScene("Street");
        PlayFrame();
        EXPECT_EQ(static_cast<bool>(object), staysInStreet);
    }
}

TEST_F(SceneObjects, CanBeOfSeveralKinds)
{
    EntityEnumFlag bottle;
    FromJson(bottle, R"({"entityEnum": ["Trash", "Ch1BossFightThrowable"]})");
    EXPECT_TRUE(bottle.Is(EntityKind::Trash) && bottle.Is(EntityKind::Ch1BossFightThrowable));
    EXPECT_FALSE(bottle.Is(EntityKind::Sell));
}

TEST_F(SceneObjects, AreVisitedBeforeTheirParts)
{
    SceneObject* shelf = World::AddObject("shelf");
    SceneObject* box = World::AddObject("box", shelf);
    SceneObject* lid = World::AddObject("lid", box);
    SceneObject* jar = World::AddObject("jar", shelf);
    // Each part is followed by its own parts before its next sibling, so the lid comes before the
    // jar. The shelf itself is not in the list.
    EXPECT_EQ(TransformTreeUtility::CollectDescendants(*shelf), (std::vector{box, lid, jar}));
}
}  // namespace
