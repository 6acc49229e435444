/*
 * Plays the map: marks are set by hand, for a quest or from the save, and the tests check where
 * the mark stands and whether the trail leads there. A place takes three forms here, a point in
 * the world, the same seen from above, and a point on the screen; FromAbove and FindOnMap lead
 * from the first to the others. ExpectMark compares from above, and FollowTrail walks until the
 * mark is near or gone. Quest tests put their records into the save and load them into
 * QuestManager before the scene, and ask for the mark last.
 */
#include "engine/render/Camera.h"
#include "engine/render/Particles.h"
#include "engine/ui/Element.h"
#include "game/interaction/PlayerScript.h"
#include "game/map/MapMarkerScript.h"
#include "game/map/MapScreenScript.h"
#include "game/map/MapStuffSceneInstance.h"
#include "game/quests/QuestManager.h"
#include "game/save/OfflineDataManager.h"
#include "tests/game/player/PhoneGame.h"

#include <algorithm>

using glm::vec2;
using glm::vec3;

namespace
{
// Looked up at each call and not kept, because tests change the scene between calls.
const MapMarkerScript& GetMarker() { return *MapStuffSceneInstance::Instance()->mapMarker; }
const Camera& GetCamera() { return *MapStuffSceneInstance::Instance()->mapCamera; }

// Drops the height, so z becomes the second part: {-4, 0, -16} gives {-4, -16}. Distances taken
// from it ignore steps and floors.
vec2 FromAbove(vec3 place) { return {place.x, place.z}; }
vec2 GetPlace(const SceneObject& object) { return FromAbove(object.GetPosition()); }
// The straight line from the player, not the length of the walk.
float GetWay(const SceneObject& to) { return glm::distance(GetPlace(to), GetPlace(*PlayerScript::Instance()->object)); }

/// Where that is on the screen, while the map is open.
vec2 FindOnMap(vec3 place)
{
    const SceneObject& picture = *World::FindObject("Map/Map screen/Frame/Room/Board/Picture");
    // A share runs from 0 to 1 across the picture, while the picture's own coordinates start in
    // its middle. With a width of 400, a share of 0.3 lies (0.3 - 0.5) * 400 = -80 from there.
    const vec2 share = GetCamera().ToPicture(place);
    return picture.ToWorld(vec3((share - 0.5f) * picture.GetComponent<Element>()->GetSize(), 0));
}

void ExpectMark(vec3 place)
{
    // Checked first, since a mark that is switched off still has a position, which could match by
    // chance.
    ASSERT_TRUE(GetMarker().object->IsActive());
    EXPECT_LT(glm::distance(GetPlace(*GetMarker().object), FromAbove(place)), 0.1f);
}

class Map : public PlayedGame
{
protected:
    void ComeIn(const std::string& scene)
    {
        LoadScene(scene);
        Play(1);
    }
    void OpenOrClose(const std::string& control = "M")
    {
        // The same control opens and closes the map, and half a second lets it come or go.
        player.Press(control);
        Play(0.5f);
    }

    /// From light to light, to the mark.
    void FollowTrail()
    {
        const Particles& trail = *World::FindObject("Trail")->GetComponent<Particles>();
        // Stops when the mark is switched off, when it is within 1, or after 100 steps. It reports
        // no failure itself, so callers check where she has got to.
        for (int steps = 0; steps < 100 && GetMarker().object->IsActive() && GetWay(*GetMarker().object) > 1; ++steps)
        {
            const vec2 here = GetPlace(*PlayerScript::Instance()->object);
            const auto isNear = [&](const Particles::Particle& light)
            { return glm::distance(FromAbove(light.position), here) < 2; };
            const auto& lights = trail.GetParticles();  // the last one is farthest along the way
            // Searching from the far end finds the farthest light within 2 of her, so she moves
            // ahead and does not turn back to one she has passed. With none that near she goes to
            // the first light, where the trail begins.
            const auto next = std::ranges::find_if(lights.rbegin(), lights.rend(), isNear);
            if (next != lights.rend())
                WalkTo(next->position, 0.5f);
            else if (!lights.empty())
                WalkTo(lights.front().position, 0.5f);
            // Lets the trail change before the next look, and gives it time to appear while it has
            // no lights.
            PlayFrame();
        }
    }
    static void SendPeopleAway() { World::FindObject("People")->SetActive(false); }  // they would stand in the way
};

TEST_F(Map, LeadsToTheMarkAndForgetsItThere)
{
    constexpr vec3 place{-4, 0, -16};
    ComeIn("School");
    OpenOrClose();
    player.Slide("Zoom", 0.1f);
    Play(0.1f);
    player.Click(FindOnMap(place));
    ExpectMark(place);

    // With a mark already set, a click elsewhere asks before moving it. Escape means no, and the
    // old mark must stay.
    player.Click(FindOnMap({0, 0, 0}));
    Play(0.5f);
    EXPECT_TRUE(player.Sees("Move your mark?"));
    player.Press("Escape");
    Play(0.5f);
    ExpectMark(place);

    // The button goes down on the open map and comes up while it closes, which must not count as a
    // click on a new place.
    player.Hold("Mouse/Left");
    player.Press("M");
    player.LetGo("Mouse/Left");  // while the map goes
    Play(0.5f);
    EXPECT_FALSE(player.Sees("Move your mark?"));
    SendPeopleAway();
    FollowTrail();
    // Coming near has removed the mark, which also ended the walk.
    EXPECT_FALSE(MapScreenScript::HasMarker());
    EXPECT_LT(glm::distance(GetPlace(*PlayerScript::Instance()->object), FromAbove(place)), 2);
}

TEST_F(Map, FindsTheWayToAQuestInAnotherPlace)
{
    ComeIn("Canteen");
    MapScreenScript::Instance()->SetMapMarkerForQuest("SQGorenganBeggar", "School");
    OpenOrClose();
    EXPECT_TRUE(player.Sees("Your feet know the way to School Yard"));
    OpenOrClose();
    FollowTrail();
    // The trail has led to the way out, not to the quest itself, so the mark has to survive her
    // arrival here.
    EXPECT_TRUE(MapScreenScript::HasMarker());
    LookAt(World::FindObject("To the School")->GetPosition() + vec3(0, 1.2f, 0));
    player.Press("E");
    Play(3);
    ASSERT_EQ(World::GetSceneName(), "School");

    SendPeopleAway();
    // The first walk ended at the door; this one follows the trail of the new scene.
    FollowTrail();
    EXPECT_FALSE(MapScreenScript::HasMarker());
    EXPECT_LT(GetWay(*World::FindObject("cook-gorengan")), 2);
}

TEST_F(Map, LeadsToWhereAQuestGoesOnAsSoonAsItHasBegun)
{
    HavePlayed("Story1-36");
    OfflineDataManager::Instance()->brellineTotalRating = 1e6f;
    ComeIn("City");
    // The same target is asked for twice and must give two places, because the talk in between
    // moves the quest on. The mark is set anew by asking again.
    const auto mark = [] { MapScreenScript::Instance()->SetMapMarkerForQuest("ch2Guru", "City"); };
    mark();
    ExpectMark(PlaceOf("guru"));
    TalkTo("guru");  // she wants a poster put up
    mark();
    ExpectMark(PlaceOf("Over the notices"));
}

TEST_F(Map, LeadsToTheThingsOfAQuestAndThenToWhoeverWaits)
{
    // The target is what the map is asked for; expected is the object where the mark should stand.
    // For "crepes-2" the same target gives the washbasin at progress 0 and "cook-crepes" at
    // progress 1.
    struct Case
    {
        std::string questID;
        int progress;
        std::string scene, targetID, expected;
    };
    const Case cases[] = {
        {"Story4-1", 0, "City", "ch4Guru", "End of the queue"},
        {"kebab-9", 1, "City", "SQResepKebab", "cook-kebab"},
        {"telor-3", 0, "Street", "SQTelorPedagangTelor", "Eggs on the run/Passenger"},
        {"siomay-3", 0, "Street", "SQSiomayWarga", "Open/Plate"},
        {"crepes-2", 0, "Street", "SQCrepesNPC", "Washbasin in sight/Washbasin"},
        {"crepes-2", 1, "Street", "SQCrepesNPC", "cook-crepes"},
    };
    for (const char* over : {"Story1-36", "Story2-47", "Story3-32", "kebab-1", "telor-2", "siomay-2", "crepes-1"})
        HavePlayed(over);
    OfflineDataManager& save = *OfflineDataManager::Instance();
    save.brellineTotalRating = 1e6f;
    // Each case starts from this copy, so that the quest of one case is not still running in the
    // next.
    const auto before = save.questDataList;
    for (const Case& one : cases)
    {
        SCOPED_TRACE(one.questID);
        save.questDataList = before;
        save.questDataList.push_back({one.questID, one.progress});
        // Comes before the scene is loaded, so that the scene starts with the quest already under
        // way.
        QuestManager::Instance()->LoadQuestData(save);
        ComeIn(one.scene);
        MapScreenScript::Instance()->SetMapMarkerForQuest(one.targetID, one.scene);
        ExpectMark(PlaceOf(one.expected));
    }
}

TEST_F(Map, LeadsWithThePlateToWhoIsHungry)
{
    HavePlayed("siomay-2");
    OfflineDataManager& save = *OfflineDataManager::Instance();
    save.questDataList.push_back({"siomay-3", 0});
    QuestManager::Instance()->LoadQuestData(save);
    ComeIn("Street");
    // Quest, progress and target are those of the "siomay-3" case above, which leads to the plate.
    // What she holds makes the difference, so it must be in her hands before the mark is asked
    // for.
    Hold("item-siomay");
    MapScreenScript::Instance()->SetMapMarkerForQuest("SQSiomayWarga", "Street");
    ExpectMark(PlaceOf("Hungry basket"));
}

TEST_F(Map, LeadsPastTheThingsOfAQuestWithoutAMark)
{
    HavePlayed("Story1-19");
    OfflineDataManager& save = *OfflineDataManager::Instance();
    save.brellineTotalRating = 1e6f;
    save.questDataList.push_back({"Story1-20", 0});
    QuestManager::Instance()->LoadQuestData(save);
    ComeIn("School");
    MapScreenScript::Instance()->SetMapMarkerForQuest("SQMalingPenjualMakanan", "School");
    ExpectMark(PlaceOf("penjual-teh"));
}

TEST_F(Map, ShowsTheMarkOrTheWayThere)
{
    // Stands for no point at all: with neither a target nor another point, no mark may be shown.
    constexpr vec3 nowhere{-1, -1, -1};
    struct Case
    {
        std::string here, sceneName, targetID;
        vec3 point;
        std::string expected;  // whose place; "point", or none
    };
    // A target in another scene leads to the first exit on the way: from School, Village goes by
    // the Street and Warnet by the City. An unknown scene gives no mark in School, but in Warnet
    // it still gives the one exit.
    const Case cases[] = {
        {"School", "School", "", {3, 0, 4}, "point"},
        {"School", "School", "", nowhere, ""},
        {"School", "School", "SQGorenganBeggar", nowhere, "cook-gorengan"},
        {"School", "School", "SQCakweNPC", nowhere, ""},  // is not there
        {"School", "School", "nobody", nowhere, ""},
        {"School", "", "SQGorenganBeggar", {3, 0, 4}, ""},
        {"School", "Canteen", "ch0Saudara", nowhere, "To the Canteen/Arrival"},
        {"School", "City", "", {3, 0, 4}, "To the City/Arrival"},
        {"School", "Village", "SQAnjing", nowhere, "To the Street/Arrival"},
        {"School", "Warnet", "", {3, 0, 4}, "To the City/Arrival"},
        {"School", "Moon", "", {3, 0, 4}, ""},
        {"Warnet", "Canteen", "ch0Saudara", nowhere, "To the City/Arrival"},
        {"Warnet", "Moon", "", {3, 0, 4}, "To the City/Arrival"},  // the only way
        {"City", "City", "TokoJar", nowhere, "TokoJar"},
        {"Village", "Village", "OrientPlatformFire", nowhere, "OrientPlatformFire"},
    };
    OfflineDataManager& save = *OfflineDataManager::Instance();
    for (const Case& one : cases)
    {
        SCOPED_TRACE(one.here + ": " + one.sceneName + ' ' + one.targetID);
        // The eleven cases in School stand together and share one load.
        if (World::GetSceneName() != one.here)
            ComeIn(one.here);
        // Written straight into the save, as if read from a file; SetMapMarkerPos then places the
        // mark from these three values.
        save.playerMarkerSceneNameLocation = one.sceneName;
        save.playerQuestMarkerTargetID = one.targetID;
        save.playerMarkerPos = one.point;
        MapScreenScript::Instance()->SetMapMarkerPos();

        // Where she wants to go must stay saved even if no mark can be shown for it here.
        EXPECT_EQ(save.playerMarkerSceneNameLocation, one.sceneName);
        EXPECT_EQ(GetMarker().object->IsActive(), !one.expected.empty());
        if (one.expected.empty())
            continue;
        // No object is called "point", so the search finds nothing and the case's own point is
        // used.
        const SceneObject* const place = World::FindObject(one.expected);
        ExpectMark(place ? place->GetPosition() : one.point);
    }
}

TEST_F(Map, IsMovedWithMouseKeysAndGamepad)
{
    ComeIn("School");
    OpenOrClose();
    player.Slide("Zoom", 1);
    EXPECT_LT(glm::distance(GetPlace(*GetCamera().object), GetPlace(*PlayerScript::Instance()->object)), 6);
    player.Slide("Zoom", 0);
    // The camera looks down on its own position, so this is the middle of the picture on the
    // screen.
    const vec2 middle = FindOnMap(GetCamera().object->GetPosition());
    const vec3 tree = GetCamera().ToWorld({0.3f, 0.3f, 60});
    player.Point(FindOnMap(tree));
    const vec2 before = FindOnMap(tree);
    player.Scroll(4);
    // Zooming with the wheel has to keep the spot under the pointer where it is.
    EXPECT_LT(glm::distance(FindOnMap(tree), before), 2);  // pixels
    // Brings the spot to the middle, where Return then sets the mark.
    player.Drag(before, middle);
    EXPECT_LT(glm::distance(FindOnMap(tree), middle), 2);
    player.Press("Return");
    ExpectMark(tree);

    const vec3 left = GetCamera().object->GetPosition();
    player.Press("Right");
    EXPECT_GT(GetCamera().object->GetPosition().x, left.x + 1);
    OpenOrClose();
    // With the old mark still there, setting one by gamepad would bring up the question about
    // moving it.
    MapScreenScript::Instance()->ClearMapMarker();

    OpenOrClose("Gamepad/D-pad Up");
    player.Push("Gamepad/RT", {1, 0});
    Play(0.5f);
    player.Push("Gamepad/RT", {0, 0});
    const vec3 start = GetCamera().object->GetPosition();
    player.Push("Gamepad/Right Stick", {-1, 0});
    Play(0.2f);
    // A pushed stick stays pushed until it is set back to zero.
    player.Push("Gamepad/Right Stick", {0, 0});
    EXPECT_LT(GetCamera().object->GetPosition().x, start.x - 1);
    player.Press("Gamepad/D-pad Up");  // which has opened it
    EXPECT_GT(GetCamera().object->GetPosition().z, start.z + 1);
    player.Press("Gamepad/A");
    ExpectMark(GetCamera().object->GetPosition());
    OpenOrClose("Gamepad/B");
    EXPECT_FALSE(GetCamera().object->IsActive());
}

using MapOnPhone = PhoneGame;

TEST_F(MapOnPhone, IsMovedWithFingers)
{
    LoadScene("School");
    Play(1);
    player.TapOn("Minimap");
    Play(0.5f);
    const vec3 tree = GetCamera().ToWorld({0.4f, 0.6f, 60});
    const vec2 place = FindOnMap(tree);
    // The fingers go from 120 to 240 pixels apart, twice as far, so the camera should show half
    // the size.
    const float size = GetCamera().orthographicSize;
    player.Touch(1, place - vec2(60, 0));
    player.Touch(2, place + vec2(60, 0));
    player.Touch(1, place - vec2(120, 0));
    player.Touch(2, place + vec2(120, 0));
    EXPECT_NEAR(GetCamera().orthographicSize, size / 2, 0.5f);
    player.Lift(1, place - vec2(120, 0));
    player.Lift(2, place + vec2(120, 0));
    // Lifting two fingers after a pinch must not count as a tap.
    EXPECT_FALSE(MapScreenScript::HasMarker());

    Play(0.5f);
    // The spot is looked up again, as the zoom can have moved it on the screen.
    player.Touch(1, FindOnMap(tree));
    player.Lift(1, FindOnMap(tree));
    ExpectMark(tree);
}
}  // namespace
