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

    /// From light to light, as long as there are some.
    void FollowTrail()
    {
        const Particles& trail = *World::FindObject("Trail")->GetComponent<Particles>();
        for (int steps = 0; steps < 100 && GetMarker().object->IsActive(); ++steps)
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
