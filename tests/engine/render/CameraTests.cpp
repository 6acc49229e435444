/*
 * Checks which camera fills the window and how a camera maps between the world and its picture.
 * Picture coordinates run from 0 to 1, left to right and bottom to top, and their z is the
 * distance along the view. The mapping is tried in both directions, for perspective and for
 * orthographic cameras.
 */
#include "engine/render/Camera.h"
#include "tests/GameTest.h"

namespace
{
class Cameras : public GameTest
{
protected:
    Camera* Add(const std::string& name) { return World::AddObject(name)->AddComponent<Camera>(); }
};

TEST_F(Cameras, TheNewestOneFillsTheWindowUnlessAnotherMattersMore)
{
    EXPECT_EQ(Camera::GetActive(), nullptr);
    Camera *player = Add("player"), *dialogue = Add("dialogue"), *preview = Add("preview");
    // With an image size of its own the preview draws into that image, so it does not compete for
    // the window although it is the newest.
    preview->imageWidth = preview->imageHeight = 8;
    EXPECT_EQ(Camera::GetActive(), dialogue);
    dialogue->object->SetActive(false);
    EXPECT_EQ(Camera::GetActive(), player);
    dialogue->object->SetActive(true);
    EXPECT_EQ(Camera::GetActive(), dialogue);
    player->priority = 1;
    EXPECT_EQ(Camera::GetActive(), player);
}

TEST_F(Cameras, PlacesInTheWorldAndOnThePictureMatch)
{
    Camera* camera = Add("camera");
    camera->object->SetPosition({1, 2, 3});
    camera->object->SetAngles({0, 90, 0});  // looks along x
    camera->fieldOfView = 90;
    camera->imageWidth = 200;
    camera->imageHeight = 100;

    // At 90 degrees from bottom to top, 4 units ahead shows 4 up and 4 down, and at 200 by 100
    // twice that to each side: y = 2 + 4 gives 1, and z = 3 - 8 gives x = 1.
    const struct
    {
        glm::vec3 world, picture;
    } cases[] = {{{5, 2, 3}, {0.5f, 0.5f, 4}}, {{5, 6, 3}, {0.5f, 1, 4}}, {{5, 2, -5}, {1, 0.5f, 4}}};
    for (const auto& [world, picture] : cases)
    {
        SCOPED_TRACE(picture.x);
        EXPECT_LT(glm::distance(camera->ToPicture(world), picture), 0.001f);
        EXPECT_LT(glm::distance(camera->ToWorld(picture), world), 0.001f);
        const glm::vec3 way = world - camera->object->GetPosition();
        EXPECT_LT(glm::distance(camera->GetDirection(picture), glm::normalize(way)), 0.001f);
    }
    EXPECT_LT(camera->ToPicture({-3, 2, 3}).z, 0);  // behind it
}

TEST_F(Cameras, AMapShowsWhatIsFarAsLargeAsWhatIsNear)
{
    Camera* camera = Add("map");
    camera->object->SetPosition({1, 50, 3});
    camera->object->SetAngles({90, 0, 0});  // looks down; north is up
    // Half the height shown is 10, so half the width is 20: x = 1 + 20 and z = 3 + 10 meet the
    // corner at 1, 1.
    camera->orthographicSize = 10;
    camera->imageWidth = 200;
    camera->imageHeight = 100;
    for (const float height : {0.0f, 40.0f})
    {
        EXPECT_LT(glm::distance(camera->ToPicture({21, height, 13}), {1, 1, 50 - height}), 0.001f);
        EXPECT_LT(glm::distance(camera->ToWorld({0.5f, 0, 50 - height}), {1, height, -7}), 0.001f);
    }
}
}  // namespace
