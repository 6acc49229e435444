/*
 * Throws things into the village pond and looks at what comes back. By day the pond swallows them,
 * while at night a guest may come up, who pays for food and returns everything else. ComeAt sets
 * the hour and the place, CallGuest brings him up, and what lies on the ground afterwards is
 * counted in the storage of placed objects. Things need seconds to fly, so the tests play on
 * before they count.
 */
#include "game/core/clock/DayNightManager.h"
#include "game/events/NPCKappa.h"
#include "game/interaction/PickablesScript.h"
#include "game/inventory/PlacedObjectStorage.h"
#include "game/ui/popups/PopUpWindow.h"
#include "tests/PlayerHands.h"

using glm::vec3;

namespace
{
/// Somebody lives in the village pond.
class HungryPond : public PlayedGame
{
protected:
    // The hour is changed only once the village is there. Half a second later the word about the
    // night has come up and can be closed, or it would take the keys meant for the throw.
    void ComeAt(float hour)
    {
        LoadScene("Village");
        Play(0.5f);
        DayNightManager::Instance()->timeOfDay = hour;
        Play(0.5f);
        PopUpWindow::CloseAll();  // a word about the night
        StandAt(jetty, water);
    }
    void Throw(const std::string& item, vec3 at)
    {
        Hold(item);
        LookAt(at);
        Play(0.3f);
        player.Press("G");
        Play(1);
    }
    // The guest is always in the scene and only switched on and off, so he has to be searched for
    // among the inactive as well.
    static SceneObject& GetGuest() { return *World::FindAll<NPCKappa>(/*alsoInactive*/ true).front()->object; }
    static bool IsGuestThere() { return GetGuest().IsActive(); }
    // One cup doesn't surely bring him, so up to 20 are thrown, and none if he is there already. A
    // failed ASSERT leaves only this function, and the test itself goes on.
    void CallGuest()
    {
        for (int cups = 0; cups < 20 && !IsGuestThere(); ++cups)
            Throw("item-ice-tea", water);
        ASSERT_TRUE(IsGuestThere());
        Play(1);
    }
    void ExpectBackOnJetty(std::size_t things)
    {
        EXPECT_EQ(GetThings().size(), things);
        for (const PickablesScript* thing : GetThings())
            EXPECT_LT(glm::distance(thing->object->GetPosition(), jetty), 1.5f);
    }
    static std::vector<PickablesScript*> GetThings()
    {
        return PlacedObjectStorage::Instance()->object->GetComponentsInChildren<PickablesScript>();
    }

    // Height of the water. Whatever lies above it has reached the shore.
    static constexpr float waterLevel = -0.147f;
    const vec3 jetty{13.4f, 0.2f, -8.9f}, water{15.5f, -0.1f, -6.5f};
};

TEST_F(HungryPond, SleepsByDay)
{
    ComeAt(10);
    // The snoring comes at intervals, so up to 8 seconds are given to hear it.
    for (int second = 0; second < 8 && !player.Hears("Pond snore"); ++second)
        Play(1);
    EXPECT_TRUE(player.Hears("Pond snore"));
    TakePicture("snore");
    Throw("item-ice-tea", water);
    TakePicture("splash");
    EXPECT_TRUE(player.Sees("Splash! The pond sleeps by day"));
    EXPECT_TRUE(GetThings().empty());
    EXPECT_FALSE(IsGuestThere());
}

TEST_F(HungryPond, HasAGuestWhoPaysForFoodAndGivesBackAllElse)
{
    ComeAt(20);
    Throw("item-globe", water);
    EXPECT_TRUE(player.Sees("The pond doesn't want that"));
    EXPECT_FALSE(IsGuestThere());
    CallGuest();
    TakePicture("comes");

    Throw("item-globe", GetGuest().ToWorld({0, 0.3f, 0}));
    TakePicture("no food");
    Play(3);
    TakePicture("back");
    ExpectBackOnJetty(1);

    // The chocolate is eaten and a prize is thrown back for it. With the globe from before, two
    // things lie on the jetty at the end, and he is gone.
    Throw("item-chocolate", GetGuest().ToWorld({0, 0.3f, 0}));
    TakePicture("food");
    Play(0.6f);
    TakePicture("prize");
    Play(4.4f);
    TakePicture("gone");
    EXPECT_FALSE(IsGuestThere());
    ExpectBackOnJetty(2);
}

TEST_F(HungryPond, CanBeFedFromEverySide)
{
    ComeAt(20);
    CallGuest();
    // A place on each side of the pond. The globe must come back to where she stands now, not to
    // the jetty, and must not fall into the water on its way.
    for (const vec3 shore : {vec3(20.9f, 0, -9), vec3(15, 0, -15.2f), vec3(15.5f, 0, -2.8f), vec3(9.8f, 0, -6)})
    {
        SCOPED_TRACE(testing::Message() << shore.x << ' ' << shore.z);
        StandAt(shore, GetGuest().GetPosition());
        Throw("item-globe", GetGuest().ToWorld({0, 0.9f, 0}));
        TakePicture("far");
        Play(4);
        ASSERT_EQ(GetThings().size(), 1u);
        const vec3 place = GetThings()[0]->object->GetPosition();
        EXPECT_GT(place.y, waterLevel);
        EXPECT_LT(glm::distance(place, shore), 1.5f);
        // Cleared away so that the next side also finds exactly one thing.
        World::Destroy(GetThings()[0]->object);
        Play(0.2f);
    }
}

TEST_F(HungryPond, GivesBackWhatHeHoldsInTheMorningAndComesAgainNextNight)
{
    ComeAt(20);
    CallGuest();
    Throw("item-globe", GetGuest().ToWorld({0, 0.3f, 0}));
    // Morning comes while he still has the globe. He has to give it back before he goes, or it
    // would be lost with him.
    DayNightManager::Instance()->timeOfDay = 7;
    Play(5);
    EXPECT_FALSE(IsGuestThere());
    ExpectBackOnJetty(1);
    DayNightManager::Instance()->timeOfDay = 20;
    Play(0.5f);
    CallGuest();
    Play(2);
    EXPECT_TRUE(IsGuestThere());
}

TEST_F(HungryPond, KeepsNothingThatIsInTheAirWhenThePlayerLeaves)
{
    ComeAt(20);
    CallGuest();
    Throw("item-globe", GetGuest().ToWorld({0, 0.3f, 0}));
    // Throw has already played one second, so she leaves 1.6 seconds after the throw, with the
    // globe still on its way.
    Play(0.6f);
    QuitAndStartAgain();
    PlayFrame();
    LoadScene("Village");
    Play(4);
    // Exactly one: the globe may be neither lost nor there twice.
    EXPECT_EQ(GetThings().size(), 1);
}
}  // namespace
