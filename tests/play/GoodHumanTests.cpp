/*
 * Plays the quest of a dog in the village, from the first talk through three rounds of throwing
 * and fetching to the sausage in the fridge. Every round uses things of the scene that carry its
 * number, so the rounds have to be played in order. A restart after the second shows that finished
 * rounds are kept.
 */
#include "game/inventory/InventoryManager.h"
#include "game/quests/QuestManager.h"
#include "game/save/OfflineDataManager.h"
#include "tests/PlayerHands.h"

using glm::vec3;

namespace
{
/// A dog at the player's door wants to play. He knows how.
class GoodHuman : public PlayedGame
{
protected:
    // The rating is set before the village loads. A test therefore begins at the door with the
    // quest within reach.
    GoodHuman()
    {
        OfflineDataManager::Instance()->brellineTotalRating = 1e6f;
        ComeIn();
    }
    void ComeIn()
    {
        LoadScene("Village");
        Play(0.5f);
        World::FindObject("People")->SetActive(false);  // they would stand in the way
    }

    void UseThere(const std::string& thing, vec3 from, const std::string& prompt)
    {
        SCOPED_TRACE(thing);
        const vec3 place = World::FindObject(thing)->GetPosition();
        // The offset includes the height, so its y leads from the prompt down to where she stands:
        // beforeDoor goes 0.4 down and 1.4 back.
        StandAt(place + from, place);
        Use(place, prompt);
        Play(1.3f);
    }
    void Fetch(const std::string& lesson)
    {
        UseThere("Throw " + lesson + "/Prompt", beforeDoor, "Throw");
        UseThere("Fetch " + lesson + "/Prompt", {-1.1f, 0, -0.8f}, "Fetch!");
        UseThere("Lay down " + lesson + "/Prompt", beforeDoor, "Lay it down");
    }

    const vec3 beforeDoor{-0.2f, -0.4f, -1.4f};
};

TEST_F(GoodHuman, ThrowsFetchesAndOpensTheFridge)
{
    UseThere("good-human/anjing", {-0.3f, 0.3f, -1.5f}, "Talk");
    HearOut();
    Fetch("1");
    Fetch("2");
    QuitAndStartAgain();
    ComeIn();
    // What the first two rounds have changed in the scene must be there again after the restart,
    // before the third can begin.
    EXPECT_TRUE(World::FindObject("Lies on her chair")->IsActive());
    Fetch("3");
    TakePicture("fridge");

    UseThere("Closed fridge/Prompt", {-1.5f, -0.8f, -0.4f}, "What have we got?");
    EXPECT_TRUE(InventoryManager::Instance()->questBag.HasItem("item-sausage"));
    TakePicture("sausage");
    UseThere("Last sausage/Prompt", {-1, -0.3f, -0.6f}, "Here you are");
    TakePicture("half");
    HearOut();
    EXPECT_TRUE(QuestManager::Instance()->IsCompletedQuestClaimed("anjing-1"));
    // The sausage lies in the quest bag only between the fridge and the dog, and must not stay
    // behind once he has his share.
    EXPECT_FALSE(InventoryManager::Instance()->questBag.HasItem("item-sausage"));
    Play(2);
    TakePicture("prize");
}
}  // namespace
