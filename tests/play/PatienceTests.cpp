/*
 * Lets visitors wait in vain and checks when they give up, that it costs no respect, and when they
 * come back. A test brings somebody in, shortens their patience with SetPatience, and then stays
 * away, promises help or holds the thing they want. Two spans matter: secondsToBeHeard runs until
 * she talks to them, and secondsToBeHelped after she has promised something.
 */
#include "engine/data/Describe.h"
#include "game/canteen/RespectManager.h"
#include "game/core/travel/SceneLoadManager.h"
#include "game/events/NPCEventBaseClass.h"
#include "game/ui/popups/OneTimePopUpManagers.h"
#include "tests/play/VisitedGame.h"

namespace
{
/// Somebody comes by, and she does not help them.
class Patience : public VisitedGame
{
protected:
    Patience()
    {
        // These lessons count as read, so that none of them pops up and interrupts the waiting.
        for (const auto lesson : {OneTimePopUpType::AfterSchool, OneTimePopUpType::NonjokPelanggan,
                                  OneTimePopUpType::Respect, OneTimePopUpType::Events})
            OneTimePopUpManagers::NoteAsShown(lesson);
    }
    static bool IsStillNeeded() { return EventManager::Instance()->HasActiveEvent(); }
    static bool Speaks(const std::string& person)
    {
        const SceneObject* const saying = World::FindObject(person)->FindChild("Saying");
        // Somebody who has no such child yet is simply silent.
        return saying && saying->IsActive();
    }
    static void SetPatience(const std::string& person, const std::string& seconds)
    {
        FromJson(*World::FindObject(person)->GetComponent<NPCEventBaseClass>(), seconds);
    }
    void GoAwayFrom(const std::string& person, float metres)
    {
        const SceneObject& there = *World::FindObject(person);
        // Places her in front of the person, as many metres away as asked, and turns her to face
        // them.
        StandAt(there.ToWorld({0, 0, metres}), there.ToWorld({0, 1, 0}));
    }
};

TEST_F(Patience, EndsForWhoeverComesByDayOrNight)
{
    struct Case
    {
        const char *scene, *eventID, *person;
        float hour;
    };
    constexpr Case cases[] = {
        {"Canteen", "pet-food", "murid-hewan", 18.1f}, {"Canteen", "beli-contekan", "penjual-contekan", 8},
        {"Canteen", "uang-alat", "murid-pensil", 8},   {"Street", "lootdrop", "kolektor", 8},
        {"School", "bully", "murid-sedih", 8},         {"School", "nembak", "cowok-malu", 8},
        {"School", "kucing-oyen", "pemilik-oyen", 8},  {"School", "hanako", "hanako", 18.1f},
    };
    for (const auto& [scene, eventID, person, hour] : cases)
    {
        SCOPED_TRACE(eventID);
        // Two of the visitors come only after dark, so the hour must be set before the scene is
        // entered.
        OfflineDataManager::Instance()->currTime = hour;
        ComeIn(scene, eventID);
        SetPatience(person, R"({"secondsToBeHeard": 5})");
        Await(person);
        GoAwayFrom(person, 3.5f);
        const float respect = RespectManager::Instance()->GetRespect(RespectType::Student);
        EXPECT_TRUE(IsWaiting(person));
        // The patience is 5 seconds, and the sixth is there for the last frames.
        PlayUntil([] { return !IsStillNeeded(); }, 6);
        Play(0.5f);
        EXPECT_TRUE(Speaks(person));
        TakePicture(eventID);
        // The reference turns empty when the visitor is destroyed, which is how the end of the
        // walk out is noticed.
        const Ref<SceneObject> visitor = World::FindObject(person);
        PlayUntil([&] { return !visitor; }, 90);
        // Whoever is not helped leaves without taking any respect away.
        EXPECT_EQ(RespectManager::Instance()->GetRespect(RespectType::Student), respect);
    }
}

TEST_F(Patience, IsNotBackAtOnce)
{
    const std::string boy = "cowok-malu";
    OfflineDataManager::Instance()->currTime = 8;
    ComeIn("School", "nembak");
    World::FindObject("People")->SetActive(false);
    SetPatience(boy, R"({"secondsToBeHelped": 1})");
    Await(boy);
    Greet(boy);
    HearOut();
    GoAwayFrom(boy, 4);
    const Ref<SceneObject> visitor = World::FindObject(boy);
    PlayUntil([&] { return !visitor; });
    // A minute without him shows that the visit does not start over as soon as he has left.
    Play(60);
    EXPECT_FALSE(World::FindObject(boy));
    PlayUntil([&] { return World::FindObject(boy); });  // for she has promised it
}

TEST_F(Patience, LastsWhileShePlansToHelp)
{
    ComeIn("Canteen", "pet-food");
    SetPatience("murid-hewan", R"({"secondsToBeHeard": 5, "secondsToBeHelped": 10})");
    Await("murid-hewan");
    Greet("murid-hewan");
    // Longer than the 5 seconds to be heard, but the talk has begun, so they no longer count.
    Play(7);  // she thinks about it
    HearOut("1");
    EXPECT_TRUE(IsStillNeeded());

    GoAwayFrom("murid-hewan", 4);
    Hold("item-pet-food");
    // 12 seconds are more than the 10 allowed, yet the wanted food in her hand holds the clock.
    Play(12);
    EXPECT_TRUE(IsStillNeeded());

    Hold("item-ball");
    // With the wrong thing in her hand 8 of the 10 seconds run off.
    Play(8);
    SceneLoadManager::Instance()->LoadScene("School");  // to buy something
    ArriveIn("School");
    SceneLoadManager::Instance()->LoadScene("Canteen");
    ArriveIn("Canteen");
    // The scene has been loaded anew, and so has the person, who needs the short patience again.
    SetPatience("murid-hewan", R"({"secondsToBeHelped": 10})");
    // Counted on from before the trip this would be 8 + 6 = 14 and too late, so the waiting has
    // begun afresh. The next 6 seconds make 12, which is more than 10.
    Play(6);
    EXPECT_TRUE(IsStillNeeded());
    Play(6);
    EXPECT_FALSE(IsStillNeeded());
}
}  // namespace
