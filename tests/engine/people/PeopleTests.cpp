/*
 * Checks the data that people are made from, and the code that reads it. Crowd turns a group and a
 * seed into a look, and Wardrobe turns a look into a person with meshes. Most tests use the real
 * data files, so a mistake in those can fail them as well as one in the code. The last test feeds
 * broken text to a wardrobe of its own.
 */
#include "engine/data/DataNode.h"
#include "engine/people/Crowd.h"
#include "engine/people/Wardrobe.h"
#include "tests/DataFaults.h"

#include <gtest/gtest.h>

/// The real people of the kit.
class People : public testing::Test
{
protected:
    // The paths are relative, so the tests must run from the folder that holds "data". The paints
    // are read before the wardrobe, which is given them.
    People()
    {
        const auto read = [this](const char* name) { return DataNode::FromFile("data/look/" + std::string(name)); };
        paints.Read(read("paints.json"));
        wardrobe.Read(read("wardrobe.json"), paints);
        crowd.Read(read("crowd.json"));
    }

    PaintBook paints;
    Wardrobe wardrobe;
    Crowd crowd;
};

TEST_F(People, TheSameSeedGivesTheSamePerson)
{
    int different = 0;
    for (uint32_t seed = 0; seed < 50; ++seed)
    {
        EXPECT_EQ(crowd.Invent("sd", seed), crowd.Invent("sd", seed));
        // Neighbouring seeds are compared, 0 with 1, 1 with 2 and so on, and all 50 pairs must
        // differ.
        different += !(crowd.Invent("sd", seed) == crowd.Invent("sd", seed + 1));
    }
    EXPECT_EQ(different, 50);
}

TEST_F(People, EverybodyWearsOnlyWhatExists)
{
    for (const char* group : {"sd", "smp", "sma", "teacher", "town", "cook"})
        for (uint32_t seed = 0; seed < 100; ++seed)
            for (const std::string& piece : crowd.Invent(group, seed).wear)
                EXPECT_TRUE(wardrobe.HasPiece(piece)) << group << ": " << piece;
}

// Skin colour and height may change without new meshes, which keeps a crowd cheap. A piece of
// clothing may change only the part it belongs to.
TEST_F(People, WhoWearTheSameShareTheirMeshes)
{
    PersonLook look = crowd.Invent("smp", 1);
    const Person one = wardrobe.Dress(look);
    look.colors["skin"] = "skin5";
    look.tall *= 1.04f;
    const Person other = wardrobe.Dress(look);
    EXPECT_EQ(one.standing, other.standing);
    EXPECT_EQ(one.seated, other.seated);

    look.wear.push_back("glasses");
    const Person withGlasses = wardrobe.Dress(look);
    // Works both ways: the head must differ because of the glasses, and every other part must be
    // the same as before.
    for (size_t part = 0; part < one.standing.size(); ++part)
        EXPECT_EQ(one.standing[part] == withGlasses.standing[part], part != static_cast<size_t>(BodyPart::Head))
            << part;
}

TEST(PeopleWardrobe, DressesPeopleEvenIfItsFileIsBroken)
{
    for (const char* file : {"", "{", "[]", R"({"pieces": {"base": {"hides": ["head"]}}, "faces": {"smile": 5}})"})
    {
        SCOPED_TRACE(file);
        const PaintBook paints;
        Wardrobe wardrobe;
        // Only the empty text is to be read without a fault. The other three must each report one:
        // unfinished text, a list, and entries of the wrong kind.
        EXPECT_EQ(FaultsOf([&] { wardrobe.Read(DataNode::FromText(file, "wardrobe.json"), paints); }).empty(), !*file);
        wardrobe.Dress({.wear = {"shirt"}});
        // None of these texts defines a laugh or a shirt, yet dressing must get through and a face
        // must still come back.
        EXPECT_TRUE(wardrobe.Face("laugh"));
    }
}
