/*
 * Checks when footsteps are heard and which sound they have. Pace and landings are judged by ear:
 * each frame's sound is recorded and CountSounds() counts how often silence turns into sound. The
 * kind of step is asked of PlayerFootsteps directly, for a floor whose paint the test changes. The
 * player stays in place, and the tests set the fields of her movement that the steps depend on.
 */
#include "engine/audio/Audio.h"
#include "engine/models/ModelView.h"
#include "game/player/world/PlayerFootsteps.h"
#include "tests/engine/physics/PhysicsTest.h"
#include "tests/game/player/StillPlayer.h"

#include <functional>

namespace
{
class Footsteps : public PhysicsTest
{
protected:
    Footsteps()
    {
        movement.object->SetPosition({0, 1, 0});
        movement.grounded = true;
        PlayFrame();
    }

    /// How often something is heard in these seconds. Steps are short, so there is silence between them.
    int CountSounds(float seconds)
    {
        int count = 0;
        for (bool isHeard = false; seconds > 0; seconds -= Time::PhysicsStep)
        {
            // Keeps the last frame's answer while it takes the new one, so a sound of several
            // frames counts once, where it begins.
            const bool wasHeard = std::exchange(isHeard, HearFrame() > 0.002f);
            count += isHeard && !wasHeard;
        }
        return count;
    }
    float HearFrame()
    {
        std::vector<float> stereo;
        Audio::tape = &stereo;
        PlayFrame();
        // Has to be taken back before the function ends, because the tape points to a local list.
        Audio::tape = nullptr;
        float loudest = 0;
        for (const float sample : stereo)
            loudest = std::max(loudest, sample);
        return loudest;
    }

    PlayerMovement& movement = *AddStillPlayer()->controller;
    PlayerFootsteps& feet = *World::Find<PlayerFootsteps>();
};

TEST_F(Footsteps, FollowHerPace)
{
    struct Case
    {
        std::string name;
        float speed;
        std::function<void(PlayerMovement&)> change;
        int steps;  // in six seconds
    };
    // Steps grow longer with speed: walking covers 2.4 * 6 = 14.4 in 12 steps, 1.2 each, while
    // sneaking makes 0.9 and running 1.6.
    const Case cases[] = {
        {"walks", 2.4f, [](PlayerMovement&) {}, 12},
        {"sneaks", 1.2f, [](PlayerMovement& her) { her.crouched = true; }, 8},
        {"runs", 4.8f, [](PlayerMovement& her) { her.sprint = true; }, 18},
        {"is pushed", 2.4f, [](PlayerMovement& her) { her.moving = false; }, 0},
        {"swims", 2.4f, [](PlayerMovement& her) { her.swimming = true; }, 0},
        {"flies", 2.4f, [](PlayerMovement& her) { her.grounded = false; }, 0},
    };
    movement.moving = true;
    for (const auto& [name, speed, change, steps] : cases)
    {
        SCOPED_TRACE(name);
        // Undoes what the case before has changed, as all of them share one player.
        movement.moving = movement.grounded = true;
        movement.crouched = movement.sprint = movement.swimming = false;
        change(movement);
        movement.velocity = {0, 0, speed};
        // One step more or less depends on where in her stride the count begins. Silence has to be
        // complete.
        EXPECT_NEAR(CountSounds(6), steps, steps > 0 ? 1 : 0);
    }
}

TEST_F(Footsteps, SoundLikeTheFloor)
{
    SceneObject* floor = World::Instantiate(*World::GetTemplate("Solid"));
    auto* look = floor->GetComponent<ModelView>();
    look->SetModel("floor-strip");
    struct Case
    {
        std::string paint, sound;
    };
    // A paint may carry more after a star, and its first part decides. One without a sound of its
    // own, like rose, sounds like tile.
    const Case cases[] = {{"tile", "Step tile"},   {"teak", "Step wood"},   {"stone", "Step stone"},
                          {"steel", "Step metal"}, {"grass", "Step grass"}, {"sand*white*0.3", "Step sand"},
                          {"rose", "Step tile"}};
    for (const auto& [paint, sound] : cases)
    {
        look->SetSlot("main", paint);
        EXPECT_TRUE(feet.GetFootstep().starts_with(sound)) << paint << " sounds like " << feet.GetFootstep();
    }
    // Water goes before the floor, which is still there.
    movement.inWater = true;
    EXPECT_TRUE(feet.GetFootstep().starts_with("Step water"));
    movement.inWater = false;
    World::Destroy(floor);
    // The old floor has to be gone before the next one is laid.
    PlayFrame();
    AddFloor();  // which has no looks
    EXPECT_TRUE(feet.GetFootstep().starts_with("Step tile"));
}

TEST_F(Footsteps, AreHeardOfWhoLandsOrStepsIntoWater)
{
    const auto landAfter = [this](float seconds)
    {
        movement.grounded = false;
        Play(seconds);
        movement.grounded = true;
        // The count begins at the landing, as the time in the air is played before it.
        return CountSounds(0.5f);
    };
    EXPECT_EQ(landAfter(0.3f), 1);
    EXPECT_EQ(landAfter(0.06f), 0);  // a bump in the road
    movement.OnWater.Raise(true);
    EXPECT_EQ(CountSounds(0.5f), 1);
    // Going out of the water raises the same event with false and must stay silent.
    movement.OnWater.Raise(false);
    EXPECT_EQ(CountSounds(0.5f), 0);
}
}  // namespace
