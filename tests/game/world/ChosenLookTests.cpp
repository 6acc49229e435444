/*
 * Makes random pupils and checks that the look of one can be given to another through three
 * indices, for hair, hair colour and skin, and that indices out of range still leave a usable
 * pupil.
 */
#include "engine/people/PersonView.h"
#include "game/world/ChildRandomizer.h"
#include "game/world/MaterialRandomizer.h"
#include "tests/GameTest.h"

#include <algorithm>

namespace
{
struct Pupil
{
    PersonLook GetLook() const { return object->GetComponent<PersonView>()->GetLook(); }

    // Stays above the references, since members are set in the order they are declared and these
    // search the object.
    SceneObject* object = World::Instantiate(*World::GetTemplate("crowd/AnyPupil"));
    ChildRandomizer& hair = *object->FindChild("Hair")->GetComponent<ChildRandomizer>();
    MaterialRandomizer& hairColor = *object->FindChild("Hair colour")->GetComponent<MaterialRandomizer>();
    MaterialRandomizer& skin = *object->FindChild("Skin")->GetComponent<MaterialRandomizer>();
};

using ChosenLook = GameTest;

TEST_F(ChosenLook, ThreeNumbersBringTheSamePupilBack)
{
    int others = 0;
    for (int visit = 0; visit < 20; ++visit)
    {
        const Pupil before;
        const Pupil after;
        // Counts pairs that differed beforehand; without enough of them the comparison below would
        // prove little.
        others += before.GetLook() != after.GetLook();
        after.hair.ApplyActiveChildIdx(before.hair.childRandomIdx);
        after.hairColor.ApplyMaterialIdx(before.hairColor.randomMatIdx);
        after.skin.ApplyMaterialIdx(before.skin.randomMatIdx);
        EXPECT_EQ(before.GetLook(), after.GetLook());
    }
    EXPECT_GT(others, 10);
}

TEST_F(ChosenLook, NumbersOfAnotherVersionAreHarmless)
{
    const Pupil pupil;
    const auto countHair = [&]
    {
        return std::ranges::count_if(pupil.hair.object->GetChildren(),
                                     [](const auto& style) { return style->IsActiveSelf(); });
    };
    // A negative index means no hair, while one that is too large still shows exactly one style.
    // The last is the greatest int, to which not even 1 can be added.
    const struct
    {
        int index, shown;
    } cases[] = {{-1, 0}, {-7, 0}, {0, 1}, {5, 1}, {2147483647, 1}};
    for (const auto& [index, shown] : cases)
    {
        SCOPED_TRACE(index);
        pupil.hair.ApplyActiveChildIdx(index);
        EXPECT_EQ(countHair(), shown);
        pupil.skin.ApplyMaterialIdx(index);
        EXPECT_TRUE(pupil.GetLook().colors.at("skin").starts_with("skin"));
    }
}
}  // namespace
