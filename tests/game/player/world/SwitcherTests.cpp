/*
 * Checks what a Switcher tells its listeners after it is used, and when. Add() builds one from
 * JSON and lets its three events write into one string, so that a single comparison covers which
 * events came, how often and in which order. Use() presses it, waits and takes that string away,
 * so each check sees just what is new.
 */
#include "engine/scene/Describe.h"
#include "game/interaction/TriggerEventBaseClass.h"
#include "game/player/world/Switcher.h"
#include "tests/GameTest.h"

namespace
{
class Switchers : public GameTest
{
protected:
    Switcher& Add(const std::string& json)
    {
        SceneObject* post = World::AddObject("switch");
        post->AddComponent<TriggerEventBaseClass>();
        Switcher& added = *post->AddComponent<Switcher>();
        FromJson(added, json);
        added.EventOn.Add(&added, [this] { told += "on "; });
        added.EventOff.Add(&added, [this] { told += "off "; });
        added.OnPress.Add(&added, [this](bool isOn) { told += isOn ? "1 " : "0 "; });
        // The listeners are added before this first frame, in which a switch may already tell how
        // it begins.
        PlayFrame();
        return added;
    }

    /// What it tells within so many seconds of a use.
    std::string Use(Switcher& used, float seconds)
    {
        used.Interact();
        Play(seconds);
        return std::exchange(told, {});
    }

    std::string told;
};

TEST_F(Switchers, TellAMomentAfterEachUse)
{
    Switcher& light = Add(R"({"type": "OnOff"})");
    EXPECT_EQ(Use(light, 0.2f), "");
    EXPECT_EQ(Use(light, 0.7f), "1 on ");  // the second press came too early
    EXPECT_EQ(Use(light, 0.1f), "");
    Play(0.1f);
    // This press comes 1.1 seconds after the first, the one before it 0.9. Just one of the two may
    // count, as both together would also tell of going on again.
    EXPECT_EQ(Use(light, 1.1f), "0 off ");
    EXPECT_EQ(Use(light, 1.1f), "1 on ");
}

TEST_F(Switchers, MayOnlyGoOn)
{
    // Without a type it does not change to and fro, so every use tells the same.
    Switcher& bell = Add("{}");
    EXPECT_EQ(Use(bell, 1.1f), "1 on ");
    EXPECT_EQ(Use(bell, 1.1f), "1 on ");
}

TEST_F(Switchers, MayWorkOnceAndShowNoPromptAfterwards)
{
    Switcher& lever = Add(R"({"disableOnSwitch": true})");
    EXPECT_TRUE(lever.object->GetComponent<TriggerEventBaseClass>()->IsEnabled());
    EXPECT_EQ(Use(lever, 1.1f), "1 on ");
    EXPECT_EQ(Use(lever, 1.1f), "");
    EXPECT_FALSE(lever.object->GetComponent<TriggerEventBaseClass>()->IsEnabled());
}

TEST_F(Switchers, MayTellHowTheyBegin)
{
    Add(R"({"type": "OnOff", "initialEvents": true})");
    // It begins switched off and says so without any use.
    EXPECT_EQ(told, "0 off ");
}
}  // namespace
