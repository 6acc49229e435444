#include "game/interaction/PlayerScript.h"
#include "game/map/MapMarkerScript.h"
#include "game/map/MapScreenScript.h"
#include "game/map/MapStuffSceneInstance.h"
#include "tests/PlayerHands.h"

#include <cstdlib>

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

    void SavePictureIfAsked(const std::string& name)
    {
        if (const char* const folder = std::getenv("MAP_PICTURES"))
            SavePicture(std::string(folder) + '/' + name + ".png");
    }
};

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
