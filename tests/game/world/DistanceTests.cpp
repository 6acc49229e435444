/*
 * Draws a cyclist at chosen distances and checks the triangle counts, or the pixels, that come
 * out. The fixture opens one hidden window for the whole suite and builds a fresh camera and LOD
 * manager for each test. A distance is tried by adding a street with a cyclist on it, drawing, and
 * destroying the street again, so that the next count starts from an empty scene.
 */
#include "engine/data/Describe.h"
#include "engine/platform/GameWindow.h"
#include "engine/render/Camera.h"
#include "engine/render/Picture.h"
#include "engine/render/Renderer.h"
#include "game/world/LODGroupManager.h"
#include "game/world/LODGroupSetting.h"
#include "tests/GameTest.h"
#include "tests/engine/render/CameraImage.h"

namespace
{
/// A street in which people get coarse at 6 m and vanish at 24 m, on phones at 12 m.
class Distance : public GameTest
{
protected:
    static void SetUpTestSuite() { ASSERT_TRUE(GameWindow::Open({.isHidden = true})); }
    static void TearDownTestSuite()
    {
        // The pictures go before the window they were drawn with.
        Picture::Close();
        GameWindow::Close();
    }

    Distance()
    {
        Picture::settings = {.samples = 0, .shadowSize = 256};
        World::AddObject("Camera")->AddComponent<Camera>();
        auto* const manager = World::AddObject("Manager")->AddComponent<LODGroupManager>();
        // The larger the number, the nearer the switch: 20 gives the 6 m, 5 the 24 m and, second
        // in its pair for phones, 10 the 12 m.
        manager->pedistrianLevel1LODGroup = {20, 20};
        manager->pedistrianCullLODGroup = {5, 10};
        manager->generalCullLODGroup = {50, 50};  // of things on their own
    }
    // The settings are static and would otherwise reach into the next test.
    ~Distance() override { Picture::settings = {}; }

    /// Somebody with a bicycle, so many metres away.
    SceneObject* AddCyclist(float metres)
    {
        SceneObject* const street = World::AddObject("Street");
        FromJson(*street->AddComponent<LODGroupSetting>(), R"({"LODType": "General"})");
        World::Instantiate(*World::GetTemplate("crowd/Cyclist"),
                           {.parent = street, .position = glm::vec3(0, -0.6f, metres)});
        PlayFrame();
        // The cyclist is a child of the street, so whoever destroys the street removes both.
        return street;
    }

    /// To draw one there.
    size_t CountTriangles(float metres)
    {
        SceneObject* const street = AddCyclist(metres);
        Picture::Draw({64, 36});
        World::Destroy(street);
        PlayFrame();
        return Picture::GetCosts().triangles;
    }
};

TEST_F(Distance, TakesPeopleAwayTogetherWithAllTheyHave)
{
    // 5 m and 7 m lie on either side of the 6 m at which people get coarse.
    EXPECT_LT(CountTriangles(7), CountTriangles(5) / 2);
    EXPECT_GT(CountTriangles(20), 0);
    EXPECT_EQ(CountTriangles(27), 0);
    Platform::isPhone = true;
    // 9 m and 15 m lie on either side of the 12 m for phones; on other devices 15 m would still be
    // drawn.
    EXPECT_GT(CountTriangles(9), 0);
    EXPECT_EQ(CountTriangles(15), 0);
}

TEST_F(Distance, HidesNobodyOnMapsAndPreviews)
{
    auto* const preview = World::AddObject("Preview")->AddComponent<Camera>();
    FromJson(*preview, R"({"imageWidth": 320, "imageHeight": 180})");
    const auto look = [&]
    {
        Picture::Draw({64, 36});
        return ReadImage(*preview);
    };
    const std::vector<std::uint8_t> before = look();
    // At 27 m the main picture has no triangles of the cyclist, as the test above counts, so a
    // changed preview means that this camera ignores the limit.
    AddCyclist(27);
    EXPECT_NE(look(), before);
}
}  // namespace
