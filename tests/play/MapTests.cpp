#include "engine/render/Camera.h"
#include "engine/render/Particles.h"
#include "engine/ui/Element.h"
#include "game/interaction/PlayerScript.h"
#include "game/map/MapMarkerScript.h"
#include "game/map/MapScreenScript.h"
#include "game/map/MapStuffSceneInstance.h"
#include "game/save/OfflineDataManager.h"
#include "tests/PlayerHands.h"

#include <algorithm>
#include <cstdlib>

using glm::vec2;
using glm::vec3;

namespace
{
class Map : public PlayedGame
{
protected:
    void ComeIn(const std::string& scene)
    {
        LoadScene(scene);
        Play(1);
    }
    void OpenOrClose()
    {
        player.Press("M");
        Play(0.5f);
    }

    static const MapMarkerScript& GetMarker() { return *MapStuffSceneInstance::Instance()->mapMarker; }
    static vec2 GetPlace(const SceneObject& object) { return {object.GetPosition().x, object.GetPosition().z}; }

    /// Where that is on the screen, while the map is open.
    static vec2 FindOnMap(vec3 place)
    {
        const SceneObject& picture = *World::FindObject("Map/Map screen/Frame/Room/Board/Picture");
        const vec2 share = MapStuffSceneInstance::Instance()->mapCamera->ToPicture(place);
        return picture.ToWorld(vec3((share - 0.5f) * picture.GetComponent<Element>()->GetSize(), 0));
    }

    static float GetWay(const SceneObject& to)
    {
        return glm::distance(GetPlace(to), GetPlace(*PlayerScript::Instance()->object));
    }

    /// From light to light, to the mark.
    void FollowTrail()
    {
        const Particles& trail = *World::FindObject("Trail")->GetComponent<Particles>();
        for (int steps = 0; steps < 100 && GetMarker().object->IsActive() && GetWay(*GetMarker().object) > 1; ++steps)
        {
            const vec2 here = GetPlace(*PlayerScript::Instance()->object);
            const auto isNear = [&](const Particles::Particle& light)
            { return glm::distance(vec2(light.position.x, light.position.z), here) < 2; };
            const auto& lights = trail.GetParticles();  // the last one is farthest along the way
            const auto next = std::ranges::find_if(lights.rbegin(), lights.rend(), isNear);
            if (next != lights.rend())
                WalkTo(next->position, 0.5f);
            else if (!lights.empty())
                WalkTo(lights.front().position, 0.5f);
            PlayFrame();
        }
    }

    void SavePictureIfAsked(const std::string& name)
    {
        if (const char* const folder = std::getenv("MAP_PICTURES"))
            SavePicture(std::string(folder) + '/' + name + ".png");
    }
};

TEST_F(Map, LeadsToTheMarkAndForgetsItThere)
{
    constexpr vec3 place{-20, 0, -14};  // between the sand pit and the fence
    ComeIn("School");
    OpenOrClose();
    player.Slide("Zoom", 0.5f);
    player.ClickOn("Where am I?");
    Play(1);
    player.Slide("Zoom", 0.1f);
    Play(0.1f);
    player.Click(FindOnMap(place));
    Play(0.2f);
    SavePictureIfAsked("mark");
    EXPECT_LT(glm::distance(GetPlace(*GetMarker().object), vec2(place.x, place.z)), 0.1f);

    player.Click(FindOnMap({0, 0, 0}));
    Play(0.5f);
    EXPECT_TRUE(player.Sees("Move your mark?"));
    SavePictureIfAsked("question");
    player.Press("Escape");
    Play(0.5f);
    EXPECT_LT(glm::distance(GetPlace(*GetMarker().object), vec2(place.x, place.z)), 0.1f);

    OpenOrClose();
    World::FindObject("People")->SetActive(false);  // they would stand in the way
    Play(0.5f);
    SavePictureIfAsked("trail");
    player.Look({-700, -100});
    Play(1);
    SavePictureIfAsked("trail2");
    FollowTrail();
    EXPECT_FALSE(MapScreenScript::HasMarker());
    EXPECT_LT(glm::distance(GetPlace(*PlayerScript::Instance()->object), vec2(place.x, place.z)), 2);
}

TEST_F(Map, FindsTheWayToAQuestInAnotherPlace)
{
    ComeIn("Canteen");
    MapScreenScript::Instance()->SetMapMarkerForQuest("SQGorenganBeggar", "School");
    Play(1.5f);
    SavePictureIfAsked("canteen-trail");
    OpenOrClose();
    EXPECT_TRUE(player.Sees("Your feet know the way to School Yard"));
    SavePictureIfAsked("elsewhere");
    OpenOrClose();
    FollowTrail();
    const SceneObject& exit = *World::FindObject("To the School");
    EXPECT_TRUE(MapScreenScript::HasMarker());
    LookAt(exit.GetPosition() + vec3(0, 1.2f, 0));
    player.Press("E");
    Play(3);
    ASSERT_EQ(World::GetSceneName(), "School");

    World::FindObject("People")->SetActive(false);
    SavePictureIfAsked("school-trail");
    FollowTrail();
    EXPECT_FALSE(MapScreenScript::HasMarker());
    EXPECT_LT(GetWay(*World::FindObject("cook-gorengan")), 2);
}

TEST_F(Map, ShowsTheMarkOrTheWayThere)
{
    constexpr vec3 nowhere{-1, -1, -1};
    struct Case
    {
        std::string here, sceneName, targetID;
        vec3 point;
        std::string expected;  // whose place; "point", or none
    };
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
    };
    OfflineDataManager& save = *OfflineDataManager::Instance();
    for (const Case& one : cases)
    {
        SCOPED_TRACE(one.here + ": " + one.sceneName + ' ' + one.targetID);
        if (World::GetSceneName() != one.here)
            ComeIn(one.here);
        save.playerMarkerSceneNameLocation = one.sceneName;
        save.playerQuestMarkerTargetID = one.targetID;
        save.playerMarkerPos = one.point;
        MapScreenScript::Instance()->SetMapMarkerPos();

        EXPECT_EQ(save.playerMarkerSceneNameLocation, one.sceneName);
        EXPECT_EQ(GetMarker().object->IsActive(), !one.expected.empty());
        if (one.expected.empty())
            continue;
        const SceneObject* const place = World::FindObject(one.expected);
        const vec2 expected = place ? GetPlace(*place) : vec2(one.point.x, one.point.z);
        EXPECT_LT(glm::distance(GetPlace(*GetMarker().object), expected), 0.01f);
    }
}

TEST_F(Map, Pictures)
{
    for (const std::string scene : {"Canteen", "School", "Street", "Village", "City", "Warnet"})
    {
        ComeIn(scene);
        player.Press("M");
        Play(0.5f);
        SavePictureIfAsked(scene);
        player.Slide("Zoom", 0.7f);
        Play(0.5f);
        SavePictureIfAsked(scene + "-near");
        player.Press("M");
        Play(0.5f);
    }
}
}  // namespace
