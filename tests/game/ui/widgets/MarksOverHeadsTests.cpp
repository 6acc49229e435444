/*
 * Puts a solid between the camera and a person and checks whether the mark over her head is still
 * drawn in front.
 */
#include "engine/physics/BoxCollider.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "game/core/GameInit.h"
#include "tests/GameTest.h"

using glm::vec3;

namespace
{
struct MarksOverHeads : GameTest
{
};

TEST_F(MarksOverHeads, AreHiddenByNothingAsLongAsTheFaceIsSeen)
{
    GameInit::Init();
    World::AddObject("Eyes")->AddComponent<Camera>()->object->SetPosition({0, 1.4f, 0});
    SceneObject* const person = World::Instantiate(*World::GetTemplate("Bystander"));
    const SceneObject* const mark = World::Instantiate(*World::GetTemplate("marks/QuestMark"), {.parent = person});
    SceneObject* const solid = World::AddObject("Solid");
    solid->AddComponent<BoxCollider>();
    solid->SetLocalScale({4, 0.5f, 1});

    // The eyes look from z = 0 and she stands at 10. Eaves and wall are both at 8 and differ only
    // in height, 1.9 against 0.9. The last wall is as low as the second but behind her.
    const struct
    {
        const char* what;
        vec3 place;
        bool hidesMark;
    } cases[] = {
        {"eaves", {0, 1.9f, 8}, false}, {"a wall", {0, 0.9f, 8}, true}, {"a wall behind", {0, 0.9f, 11}, false}};
    for (const auto& [what, place, hidesMark] : cases)
    {
        SCOPED_TRACE(what);
        person->SetPosition({0, 0, 10});
        solid->SetPosition(place);
        PlayFrame();
        EXPECT_NE(mark->GetComponent<Canvas>()->isInFront, hidesMark);
    }
}
}  // namespace
