/*
 * Measures the real effects of the game against bounds, and tries out recipes on small examples.
 * The Effects fixture opens the shelf in data/sound, a path relative to the working directory, and
 * makes an effect before it is measured; the tests compare length, loudness, pitch and edges. The
 * EffectRecipes tests need no files: they build a layer in code or from JSON text and look at the
 * samples or the reported faults.
 */
#include "engine/audio/effects/EffectMaker.h"
#include "engine/audio/effects/EffectShelf.h"
#include "engine/audio/effects/RecipeReader.h"
#include "tests/DataFaults.h"
#include "tests/engine/audio/Measures.h"

#include <gtest/gtest.h>

/// The real effects of the game.
class Effects : public testing::Test
{
protected:
    Measures MeasuresOf(const std::string& name) const
    {
        // The result is used at once, so the name must be on the shelf. Make comes before Measure,
        // which reads finished samples.
        const SoundRef effect = shelf.Find(name);
        effect->Make();
        return Measure(*effect);
    }

    // gtest builds a new fixture for each test, and with it a new shelf.
    const EffectShelf shelf{"data/sound"};
};

/// Code and data ask for them by these names.
TEST_F(Effects, AreAllThere)
{
    constexpr const char* names[] = {"Pickup",         "Place",          "Throw",          "PunchSwish",
                                     "PunchHit",       "Poof",           "applyPaint",     "click",
                                     "Open Menu",      "Open inventory", "Open map",       "Open Achievement",
                                     "Open Exclusive", "Open Shop",      "Notification",   "photoModeCapture",
                                     "duck",           "Fail",           "buy-item",       "Sell",
                                     "ReceiveMoney",   "PayMoneyQuest",  "NotPay",         "CustomerDuduk",
                                     "Papan",          "LevelUpSFX",     "Teleport",       "Quest Interact",
                                     "Quest Mulai",    "GiveItemQuest",  "Quest Finish",   "Claim Reward",
                                     "Drama",          "Easter Egg",     "ambulance",      "Buy Lootbox",
                                     "Spin Lootbox",   "Lootbox Common", "Lootbox Rare",   "Lootbox Legendary",
                                     "basketCheer1",   "basketCheer2",   "basketCheer3",   "ThiefAmbilBarang",
                                     "ThiefDipukul",   "BabiNgepetHit",  "KappaSpawned",   "KappaSpawnItem",
                                     "Ch1BossPunch",   "Ch1BossDefend",  "Ch1BossStunned", "Ch2BossJump",
                                     "Ch2BossLand"};
    // EXPECT goes on after a failure, so one run names all the effects that are missing.
    for (const char* name : names)
        EXPECT_TRUE(shelf.Find(name)) << name;
}

TEST_F(Effects, AreClearAndClean)
{
    // Goes over whatever the shelf holds, so a new recipe is checked here without a change to the
    // test.
    for (const auto& [name, sound] : shelf.GetAll())
    {
        SCOPED_TRACE(name);
        const Measures measures = MeasuresOf(name);
        EXPECT_NEAR(measures.loudness, -20, 5.1f);
        // Deep sounds lose most on a small speaker. At most 5 decibels may go: an effect at -20
        // must still reach -25 there.
        EXPECT_GE(measures.onPhone, measures.loudness - 5);
        // About 0.9 of full scale, which leaves a little room below clipping.
        EXPECT_LE(measures.peak, -0.9f);
        // A sound that begins or ends away from silence clicks.
        EXPECT_LT(measures.edge, 0.01f);
    }
}

/// Ears are not at hand, but a pop that is long or a thud that is high would be wrong.
TEST_F(Effects, SoundLikeTheirNames)
{
    struct Case
    {
        const char* name;
        float longestSeconds;
        float lowest, highest;  // hertz of the centre
    };
    // Each row is an upper bound for the length and a range for the centre: a Pickup lasts at most
    // 0.25 s and has half of its energy below some pitch from 400 to 1500 Hz.
    constexpr Case cases[] = {
        {"Pickup", 0.25f, 400, 1500},       {"Place", 0.25f, 250, 700},           {"Throw", 0.45f, 600, 2000},
        {"PunchSwish", 0.3f, 1800, 4500},   {"PunchHit", 0.3f, 60, 350},          {"Poof", 0.4f, 150, 1500},
        {"click", 0.2f, 1000, 3000},        {"duck", 0.45f, 800, 2500},           {"Fail", 1.8f, 150, 600},
        {"Notification", 0.8f, 500, 1200},  {"Sell", 0.6f, 2200, 6000},           {"NotPay", 0.6f, 80, 600},
        {"Quest Mulai", 3.5f, 80, 300},     {"Open Exclusive", 1, 1300, 4000},    {"Buy Lootbox", 0.35f, 60, 300},
        {"Ch2BossLand", 0.8f, 40, 250},     {"Ch1BossStunned", 1.2f, 2000, 4000}, {"Step wood 1", 0.25f, 120, 400},
        {"Step grass 1", 0.25f, 1000, 3000}};
    for (const auto& [name, longestSeconds, lowest, highest] : cases)
    {
        SCOPED_TRACE(name);
        const Measures measures = MeasuresOf(name);
        EXPECT_LE(measures.seconds, longestSeconds);
        EXPECT_GE(measures.centre, lowest);
        EXPECT_LE(measures.centre, highest);
    }
}

TEST_F(Effects, CheersGrow)
{
    // Only the order counts, in length as in loudness, so the cheers can be tuned freely as long
    // as each outdoes the one before.
    const Measures first = MeasuresOf("basketCheer1");
    const Measures second = MeasuresOf("basketCheer2");
    const Measures third = MeasuresOf("basketCheer3");
    EXPECT_LT(first.seconds, second.seconds);
    EXPECT_LT(second.seconds, third.seconds);
    EXPECT_LT(first.loudness, second.loudness);
    EXPECT_LT(second.loudness, third.loudness);
}

/// Whatever boils or sizzles must not stop for breath each time that it begins again.
TEST(EffectRecipes, GoRoundWithoutASeam)
{
    // Lasts 0.2 + 1.1 + 0.2 = 1.5 s, which is 0.3 s more than the round of 1.2 s. The result must
    // have the length of the round, not of the layer.
    const Layer hiss = {.source = Source::Noise, .rise = 0.2f, .hold = 1.1f, .fall = 0.2f};
    const Samples samples = MakeEffect({.name = "Hiss", .layers = {hiss}, .round = 1.2f});
    ASSERT_EQ(samples.size(), static_cast<size_t>(1.2f * SampleRate));

    // The mean energy of a stretch. The index wraps, so a stretch may run over the end into the
    // beginning, as it does in a loop.
    const auto energyFrom = [&](size_t begin, size_t length)
    {
        double energy = 0;
        for (size_t i = begin; i < begin + length; ++i)
            energy += samples[i % samples.size()] * samples[i % samples.size()];
        return energy / static_cast<double>(length);
    };
    // 0.05 s, half of it before the seam and half after. Noise varies from moment to moment, so
    // the check allows a drop to 0.4 of the mean energy, about 4 decibels.
    const size_t moment = SampleRate / 20;
    EXPECT_GT(energyFrom(samples.size() - moment / 2, moment), 0.4 * energyFrom(0, samples.size()));
}

TEST(EffectRecipes, ReportEachFaultWithItsPlace)
{
    // An empty fault marks a recipe that must be read without complaint.
    const struct
    {
        const char* recipe;
        const char* fault;
    } cases[] = {
        {R"({"Pop": {"layers": [{"tone": "sine", "pitch": ["C4", 900]}]}})", ""},
        {R"({"Pop": {"layers": [{"tone": "sine", "pich": 900}]}})", "pops.json: Pop/layers/0/pich is an unknown field"},
        {R"({"Pop": {"layers": [{"strike": "stone"}]}})",
         "pops.json: Pop/layers/0/strike names an unknown solid: stone"},
        {R"({"Pop": {"layers": [{"tone": "sine", "pitch": ["H4"]}]}})",
         "pops.json: Pop/layers/0/pitch/0 is no note: H4"},
        {R"({"Pop": {"layers": [{"at": 1}]}})", "pops.json: Pop/layers/0 needs one of tone"},
        {R"({"Pop": {}})", "pops.json: Pop has no layers"},
    };
    for (const auto& [recipe, fault] : cases)
    {
        SCOPED_TRACE(recipe);
        const auto faults = FaultsOf([&] { ReadRecipes(DataNode::FromText(recipe, "pops.json"), {}); });
        if (std::string(fault).empty())
            EXPECT_TRUE(faults.empty()) << faults.front();
        else
        {
            // ASSERT leaves the test here, because front() of an empty list is undefined.
            ASSERT_FALSE(faults.empty());
            // Searching backwards from position 0 can match at the very beginning and nowhere
            // else, so the fault is a prefix: "needs one of tone" may go on with more choices.
            EXPECT_EQ(faults.front().rfind(fault, 0), 0u) << faults.front();
        }
    }
}
