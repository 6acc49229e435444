#include "game/core/items/BuildItem.h"
#include "game/interaction/PickablesScript.h"
#include "game/inventory/PlacedObjectStorage.h"
#include "tests/PlayerHands.h"

using glm::vec3;

namespace
{
/// A circle of chalk in front of the canteen wants what nobody else wants.
class SummonCircle : public PlayedGame
{
protected:
    SummonCircle() { ComeIn(); }

    void ComeIn()
    {
        LoadScene("Canteen");
        Play(0.5f);
        World::FindObject("People")->SetActive(false);
        circle = World::FindObject("Summon circle")->GetPosition();
    }
    void UseHandAt(vec3 place)  // to put something there or to take it
    {
        StandAt(circle + vec3(1.4f, 0, 0.7f), place);
        player.Press("Mouse/Right");
        Play(0.6f);
    }
    void Put(const std::string& item, vec3 place)
    {
        Hold(item);
        UseHandAt(circle + place);
        EXPECT_FALSE(HoldsSomething());
    }
    void PutLitter()
    {
        Put("item-trash-banana", {0, 0, 0.5f});
        Put("item-trash", {0.5f, 0, -0.3f});
        Put("item-trash-cup", {-0.5f, 0, -0.3f});
    }
    void Read(const std::string& sign, const std::string& prompt)
    {
        const SceneObject& board = *World::FindObject("Summon circle/" + sign);
        StandAt(board.ToWorld({0, 0, 1.8f}), board.ToWorld({0, 0.9f, 0}));
        Use(board.ToWorld({0, 0.9f, 0}), prompt);
    }
    static bool IsThere(const std::string& thing) { return World::FindObject("Summon circle/" + thing)->IsActive(); }
    std::set<std::string> GetThingsInCircle() const
    {
        std::set<std::string> things;
        for (const PickablesScript* thing :
             PlacedObjectStorage::Instance()->object->GetComponentsInChildren<PickablesScript>())
            if (glm::distance(thing->object->GetPosition(), circle) < 1)
                things.insert(thing->itemToPlace->itemID);
        return things;
    }

    vec3 circle{0};
};

TEST_F(SummonCircle, CallsSomebodyWhoLikesLitter)
{
    Read("Warning", "Read the warning");
    Play(0.5f);
    TakePicture("warning");
    PutLitter();
    for (int moment = 0; moment < 6; ++moment)
    {
        Play(2);
        TakePicture("he-comes");
    }
    Play(2);
    EXPECT_FALSE(IsThere("Guest"));

    QuitAndStartAgain();
    ComeIn();
    EXPECT_EQ(GetThingsInCircle(), std::set<std::string>());
    EXPECT_FALSE(IsThere("Warning"));
    Read("Review", "Read the review");
    Play(0.5f);
    TakePicture("review");
    PutLitter();
    Play(1);
    EXPECT_TRUE(IsThere("Guest"));
    EXPECT_FALSE(IsThere("Shadow"));
    TakePicture("the-usual");
    Play(8);
    EXPECT_FALSE(IsThere("Guest"));
}

TEST_F(SummonCircle, KeepsNothingThatDoesNotCallHim)
{
    Put("item-chair", {0.5f, 0, -0.3f});
    Put("item-trash", {0, 0, 0.5f});
    Put("item-trash-cup", {-0.5f, 0, -0.3f});
    QuitAndStartAgain();
    ComeIn();
    EXPECT_EQ(GetThingsInCircle(), (std::set<std::string>{"item-chair", "item-trash", "item-trash-cup"}));

    UseHandAt(circle + vec3(0, 0.05f, 0.5f));
    EXPECT_TRUE(HasOnHer("item-trash"));
    UseHandAt(circle + vec3(0.3f, 0, 1.4f));  // beside it
    Put("item-trash-banana", {0, 0, 0.5f});
    Play(2);
    EXPECT_FALSE(IsThere("Shadow"));  // there are only two
}
}  // namespace
