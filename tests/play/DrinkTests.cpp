/*
 * Takes series of pictures around a key press, for somebody to look at; the test expects nothing
 * of them itself. The environment variable WHAT picks one of six spots. Stand brings the player
 * there and turns her to the target, then Film saves the pictures, so the order of the presses and
 * the Film calls decides what they show.
 */
#include "game/core/GameManager.h"
#include "game/interaction/PlayerScript.h"
#include "tests/PlayerHands.h"

#include <cstdlib>

using glm::vec3;

namespace
{
class Scratch : public PlayedGame
{
protected:
    void Stand(const std::string& scene, vec3 feet, vec3 target)
    {
        LoadScene(scene);
        PlayFrame();
        GameManager::Instance()->SetCurrency(CurrencyType::Lp, 1000);
        PlayerScript::Instance()->TeleportPlayer(feet, {}, false, true);
        Play(0.5f);
        LookAt(target);
        Play(0.3f);
    }
    // Each picture is taken before the wait, so the first shows the very moment of the call: 8
    // pictures at 0.22 seconds cover 0 to 1.54 seconds after the key. With a single picture the
    // wait only delays what comes next.
    void Film(const std::string& name, int pictures, float every)
    {
        for (int i = 0; i < pictures; ++i)
        {
            SavePicture("/tmp/drinks-f-" + name + std::to_string(i) + ".png");
            Play(every);
        }
    }
};

TEST_F(Scratch, Pictures)
{
    // Without WHAT it is jamu; a value that no branch below knows takes no pictures.
    const std::string what = std::getenv("WHAT") ? std::getenv("WHAT") : "jamu";
    if (what == "jamu")
    {
        Stand("Street", {-10.5f, 0, 3.9f}, {-10.5f, 0.8f, 5.4f});
        Film("jamu-a", 1, 0);
        player.Press("E");
        Film("jamu", 8, 0.22f);
    }
    if (what == "wash")
    {
        Stand("Canteen", {4.7f, 0, 2.6f}, {5.75f, 0.7f, 2.6f});
        Film("wash-a", 1, 0);
        player.Press("E");
        Film("wash", 8, 0.42f);
        player.Press("Mouse/Left");
        Film("wash-p", 3, 0.06f);
    }
    if (what == "home")
    {
        Stand("Village", {-10.3f, 0.2f, -3.2f}, {-9.5f, 0.7f, -3.5f});
        Film("home", 1, 0.42f);
        LookAt({-9.64f, 0.5f, -2.7f});
        Film("home-t", 1, 0.42f);
        player.Press("E");
        Play(2);
        Film("home-u", 1, 0.42f);
    }
    if (what == "lunch")
    {
        Stand("School", {-8.8f, 0, -0.2f}, {-8.8f, 0.7f, -1.7f});
        Film("lunch-a", 1, 0);
        player.Press("E");
        Film("lunch", 7, 0.18f);
        LookAt({-12, 1, 6});
        player.Hold("W");
        player.Hold("Shift");
        Play(1);
        Film("lunch-run", 1, 0.2f);
    }
    if (what == "wc")
    {
        Stand("School", {-19.7f, 0.1f, 11.6f}, {-19.8f, 0.7f, 10.85f});
        Film("wc", 1, 0.42f);
        player.Press("E");
        Play(1);
        Film("wc-w", 1, 0.42f);
        Play(3);
        LookAt({-19.8f, 0.6f, 13.7f});
        Film("wc-t", 1, 0.42f);
    }
    if (what == "city")
    {
        Stand("City", {-20.2f, 0.1f, -25.9f}, {-20.2f, 0.8f, -27.2f});
        Film("city", 1, 0.42f);
        player.Press("E");
        Play(1);
        Film("city-w", 1, 0.42f);
    }
}
}  // namespace
