/*
 * Plays effects read from data files and looks at their live particles, for bursts, streams and
 * effects in real time. Play and PlayFrame move the game's time on between the checks. A burst has
 * its particles as soon as its object is switched on, before a frame has been played.
 */
#include "engine/render/Particles.h"
#include "engine/scene/Describe.h"
#include "tests/GameTest.h"

namespace
{
class ParticleEffects : public GameTest
{
protected:
    Particles* Add(const std::string& effect, const std::string& more = "")
    {
        SceneObject* object = World::AddObject("effect");
        // The object stays off until the settings are read, since switching it on starts the
        // effect. Whatever is passed as more must begin with a comma, as it follows the effect's
        // path inside the same JSON object.
        object->SetActive(false);
        auto* particles = object->AddComponent<Particles>();
        FromJson(*particles, R"({"effect": "data/look/effects/)" + effect + ".json\"" + more + "}");
        object->SetActive(true);
        return particles;
    }
};

TEST_F(ParticleEffects, ABurstRunsOutAndSwitchesItsObjectOff)
{
    Particles* poof = Add("poof", R"(, "switchesObjectOff": true)");
    EXPECT_GT(poof->GetParticles().size(), 10u);
    Play(0.3f);
    EXPECT_TRUE(poof->object->IsActive());
    Play(1);
    EXPECT_FALSE(poof->object->IsActive());
    poof->object->SetActive(true);  // plays it again
    EXPECT_GT(poof->GetParticles().size(), 10u);
}

TEST_F(ParticleEffects, AStreamGoesOnUntilItIsStopped)
{
    Particles* steam = Add("steam");
    Play(5);
    const std::size_t usual = steam->GetParticles().size();
    EXPECT_GT(usual, 3u);

    steam->SetEmitting(false);
    Play(2);
    EXPECT_EQ(steam->GetParticles().size(), 0u);
    steam->SetEmitting(true);
    Play(1);
    EXPECT_GT(steam->GetParticles().size(), 3u);

    steam->Stop();
    PlayFrame();
    EXPECT_GT(steam->GetParticles().size(), 3u);  // they run out
    Play(2);
    EXPECT_TRUE(steam->GetParticles().empty());
}

TEST_F(ParticleEffects, StandStillWithTheGameUnlessTheyRunInRealTime)
{
    const auto height = [](const Particles* particles) { return particles->GetParticles()[0].position.y; };
    Particles *scaled = Add("confetti"), *real = Add("confetti", R"(, "isRealTime": true)");
    Time::scale = 0;
    // Both heights are taken before a frame passes; at a scale of 0 only the effect in real time
    // may rise.
    const float scaledHeight = height(scaled), realHeight = height(real);
    Play(0.2f);
    EXPECT_EQ(height(scaled), scaledHeight);
    EXPECT_GT(height(real), realHeight);
}
}  // namespace
