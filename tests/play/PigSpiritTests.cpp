/*
 * Plays the story of the pig spirit in one go, from the first shake to the wedding, with new
 * starts in between. The helpers bring the player to a thing or to the pig and wait until it can
 * be used. Progress is read from the parts of the story that are over, so each step relies on
 * those before it, and what was reached has to survive a new start.
 */
#include "engine/animation/Animator.h"
#include "game/core/clock/DayNightManager.h"
#include "game/events/NPCBabiNgepet.h"
#include "game/save/OfflineDataManager.h"
#include "game/ui/popups/PopUpWindow.h"
#include "tests/PlayerHands.h"

using glm::vec3;

namespace
{
/// A farmer, a guard, an expert who is allergic to her work, and a pig who is in love.
class PigSpirit : public PlayedGame
{
protected:
    // Sets the hour to 19 once the scene is there and closes what pops up because of it. The test
    // calls this again after each StartAgain, because hour and people belong to the scene just
    // loaded.
    void ComeIn()
    {
        OfflineDataManager::Instance()->brellineTotalRating = 1e6f;
        LoadScene("Village");
        Play(0.5f);
        DayNightManager::Instance()->timeOfDay = 19;
        Play(0.5f);
        PopUpWindow::CloseAll();                        // a word about the night
        World::FindObject("People")->SetActive(false);  // they would stand in the way of her fist
    }
    // The way is an offset from the thing along the world's axes. It waits up to 60 × 0.2 = 12
    // seconds for the prompt. The place is read once, at the start, so the thing has to be there
    // already and stay where it is.
    void UseFrom(vec3 way, const std::string& thing, const std::string& prompt)
    {
        const vec3 place = World::FindObject(thing)->GetPosition();
        StandAt(place + way, place);
        for (int step = 0; step < 60 && !player.Sees(prompt); ++step)
            Play(0.2f);  // it may come only for a moment
        Use(place, prompt);
    }
    // Gives the pig 200 seconds to turn up, then stands 1.2 before it in its own space, so that
    // the blow lands whichever way it faces.
    void PunchPig()
    {
        for (int second = 0; second < 200 && World::FindAll<NPCBabiNgepet>().empty(); ++second)
            Play(1);
        const SceneObject& pig = *World::FindAll<NPCBabiNgepet>().front()->object;
        StandAt(pig.ToWorld({0, 0, 1.2f}), pig.GetPosition());
        player.Press("Mouse/Left");
        Play(1);
        TakePicture("punched");
    }
};

TEST_F(PigSpirit, IsFoundAndMarried)
{
    ComeIn();
    TalkTo("pig-spirit/petani");
    for (int shake = 0; shake < 3; ++shake)
    {
        UseFrom({-0.9f, 0, -0.8f}, "Her", "Shake");
        Play(1);
        TakePicture("shaken");
    }
    Play(2);
    TakePicture("flower");
    HearOut();
    EXPECT_TRUE(IsOver("babi-ngepet-1"));

    TalkTo("pig-spirit/hansip");
    TakePicture("guard");
    // She strikes and leaves before the talk is over. After the new start the pig has to come
    // again, and this time she hears it out.
    PunchPig();
    StartAgain();
    ComeIn();
    PunchPig();
    TakePicture("Nerva");
    HearOut();
    EXPECT_TRUE(IsOver("babi-ngepet-4"));

    StartAgain();
    ComeIn();
    World::FindObject("pig-spirit")->GetComponent<Animator>()->SetTrigger("shake");  // once too often
    TalkTo("pig-spirit/nerva");
    // Three pieces one after the other; the prompt has to return for each.
    for (int piece = 0; piece < 3; ++piece)
    {
        UseFrom({0.3f, 0, -1.3f}, "To hold", "Hold her nose!");
        Play(0.5f);
        TakePicture("piece");
    }
    Play(3);
    TakePicture("chase");
    EXPECT_TRUE(player.Hears("Fight Theme"));
    HearOut();
    EXPECT_TRUE(IsOver("babi-ngepet-6"));

    TalkTo("pig-spirit/nerva");
    UseFrom({0.9f, 0, 0.6f}, "To buy", "Buy the scarf");
    Play(0.2f);
    // She leaves 0.2 seconds after buying. The purchase has to be saved by then, or the scarf
    // would be for sale a second time.
    StartAgain();
    ComeIn();
    EXPECT_FALSE(IsThere("To buy/Scarf")) << "she has paid for it";
    Play(4);
    TakePicture("trot");
    Play(6);
    UseFrom({-0.9f, 0, -0.8f}, "To tie", "Tie the scarf");
    Play(3);
    TakePicture("wedding");
    HearOut();
    Play(1);
    TakePicture("after");
    EXPECT_TRUE(IsOver("babi-ngepet-10"));
    // The music of the chase has to end with the story.
    EXPECT_FALSE(player.Hears("Fight Theme"));
}
}  // namespace
