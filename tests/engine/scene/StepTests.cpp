/*
 * Checks in which order and at which moment components get their callbacks and routines go on.
 * Components and routines append words to one shared diary, and Read hands it out and empties it,
 * so each expectation covers only what happened since the Read before. Some steps come within the
 * call that causes them, others wait for PlayFrame, and the tests read between the two to tell
 * them apart.
 */
#include "engine/scene/Routine.h"
#include "tests/GameTest.h"

namespace
{
// Outlives each test, and components may still write after the last Read, so the fixture clears it
// at the start.
std::string diary;

/// Writes down each of its steps.
struct Diarist : Component
{
    void OnCreated() override { Write("created"); }
    void OnEnabled() override { Write("enabled"); }
    void OnStarted() override { Write("started"); }
    void OnPhysicsStep() override { Write("physics"); }
    void OnFrame() override { Write("frame"); }
    void OnLateFrame() override { Write("late"); }
    void OnDisabled() override { Write("disabled"); }
    void OnDestroyed() override { Write("destroyed"); }
    // Puts the object's name in front, as in "stand created", so that several diarists can be told
    // apart.
    void Write(const std::string& step) { diary += object->name + ' ' + step + '\n'; }
};

class Steps : public GameTest
{
protected:
    Steps() { diary.clear(); }

    std::string Read() { return std::exchange(diary, {}); }
};

TEST_F(Steps, ComeInTheirOrder)
{
    SceneObject* stand = World::AddObject("stand");
    stand->AddComponent<Diarist>();
    // Both steps happen within AddComponent. OnStarted waits for the first frame.
    EXPECT_EQ(Read(), "stand created\nstand enabled\n");
    PlayFrame();
    EXPECT_EQ(Read(), "stand started\nstand physics\nstand frame\nstand late\n");
    // With time standing still there are no physics steps, but frames go on.
    Time::scale = 0;
    PlayFrame();
    EXPECT_EQ(Read(), "stand frame\nstand late\n");
    World::Destroy(stand);
    // Destroy only marks the object. It is found by name until the next frame removes it, and in
    // that frame it gets neither OnFrame nor OnLateFrame.
    EXPECT_EQ(World::FindObject("stand"), stand);
    PlayFrame();
    EXPECT_EQ(Read(), "stand disabled\nstand destroyed\n");
    EXPECT_EQ(World::FindObject("stand"), nullptr);
}

/// Switches itself on again whenever it is switched off.
struct Stubborn : Diarist
{
    // Calls the base first so that the step is still written down, then tries to come back in the
    // middle of being switched off.
    void OnDisabled() override
    {
        Diarist::OnDisabled();
        object->SetActive(true);
    }
};

TEST_F(Steps, EndForGoodWhenTheObjectIsDestroyed)
{
    SceneObject* cat = World::AddObject("cat");
    cat->AddComponent<Stubborn>();
    PlayFrame();
    Read();
    World::Destroy(cat);
    Play(0.1f);
    // A second "enabled" here would mean that a component can escape its own destruction.
    EXPECT_EQ(Read(), "cat disabled\ncat destroyed\n");
}

TEST_F(Steps, BeginWhenTheObjectIsFirstActive)
{
    SceneObject* shelf = World::AddObject("shelf");
    shelf->SetActive(false);
    SceneObject* bottle = World::AddObject("bottle", shelf);
    // The bottle itself is on, but its parent is off, and that alone holds back even OnCreated.
    bottle->AddComponent<Diarist>();
    PlayFrame();
    EXPECT_EQ(Read(), "");
    shelf->SetActive(true);
    EXPECT_EQ(Read(), "bottle created\nbottle enabled\n");
    shelf->SetActive(false);
    EXPECT_EQ(Read(), "bottle disabled\n");
    // The bottle was on and off again without a frame between, so it has not started yet.
    // OnStarted comes after it is switched on again, while "created" does not come twice.
    PlayFrame();
    EXPECT_EQ(Read(), "");
    shelf->SetActive(true);
    PlayFrame();
    EXPECT_EQ(Read(), "bottle enabled\nbottle started\nbottle physics\nbottle frame\nbottle late\n");
}

TEST_F(Steps, ACopyHasWhatCodeHasAdded)
{
    SceneObject* stand = World::AddObject("stand");
    stand->AddComponent<Diarist>();
    World::AddObject("cook", stand)->AddComponent<Diarist>();
    // Drops the lines of the originals, so that only those of the copy are compared.
    Read();
    World::Instantiate(*stand);
    EXPECT_EQ(Read(), "stand created\ncook created\nstand enabled\ncook enabled\n");
}

TEST_F(Steps, EverybodyIsCreatedBeforeAnybodyIsEnabled)
{
    SceneObject* stand = World::AddObject("stand");
    // Switched off while it is put together, so that stand and cook are both created by the one
    // SetActive below.
    stand->SetActive(false);
    stand->AddComponent<Diarist>();
    World::AddObject("cook", stand)->AddComponent<Diarist>();
    stand->SetActive(true);
    EXPECT_EQ(Read(), "stand created\ncook created\nstand enabled\ncook enabled\n");
    World::Destroy(stand);
    PlayFrame();
    // The end keeps the same pattern as the beginning: everybody is disabled before anybody is
    // destroyed, parents before children.
    EXPECT_EQ(Read(), "stand disabled\ncook disabled\nstand destroyed\ncook destroyed\n");
}

/// Lets go of what it carries, in its last step at the latest.
struct Carrier : Component
{
    // Runs while the parent is already being destroyed, and the load must have been set by then.
    void OnDestroyed() override { load->SetParent(nullptr); }

    SceneObject* load = nullptr;
};

TEST_F(Steps, WhatLeavesADestroyedParentInTimeLivesOn)
{
    SceneObject* parts[2] = {};
    // Builds two hands with a spoon each, both marked for destruction. The first spoon is freed
    // before the frame, the second only by its Carrier during it.
    for (SceneObject*& part : parts)
    {
        SceneObject* hand = World::AddObject("hand");
        part = World::AddObject("spoon", hand);
        part->AddComponent<Diarist>();
        hand->AddComponent<Carrier>()->load = part;
        World::Destroy(hand);
    }
    parts[0]->SetParent(nullptr);
    PlayFrame();
    EXPECT_EQ(World::FindObject("hand"), nullptr);
    EXPECT_EQ(Read().find("destroyed"), std::string::npos);
    PlayFrame();
    // Both spoons have the same name, so their lines come in pairs. "started" stands there once
    // because the other spoon started in the frame before, whose lines the last Read has dropped.
    EXPECT_EQ(Read(),
              "spoon started\nspoon physics\nspoon physics\nspoon frame\nspoon frame\nspoon late\nspoon late\n");
}

TEST_F(Steps, ReferencesTellNeverSetAliveAndDestroyedApart)
{
    Ref<Diarist> diarist;
    // A reference that was never set is empty, yet does not count as destroyed.
    EXPECT_FALSE(diarist || diarist.WasDestroyed());
    SceneObject* stand = World::AddObject("stand");
    diarist = stand->AddComponent<Diarist>();
    EXPECT_TRUE(diarist);
    World::Destroy(stand);
    // Still valid after Destroy, as the component lives until the next frame.
    EXPECT_TRUE(diarist);
    PlayFrame();
    EXPECT_FALSE(diarist);
    EXPECT_TRUE(diarist.WasDestroyed());
}

/// Cooks in steps.
struct Cook : Component
{
    Routine CookNoodles()
    {
        diary += "boil ";
        // Hands control back until the time has passed. What stands before the first wait runs
        // within StartRoutine, so "boil " is there without a frame.
        co_await Seconds(0.1f);
        diary += "stir ";
        co_await NextFrame();
        diary += "taste ";
        // As a local of the routine it lives on across the wait. It reads the member anew whenever
        // it is asked.
        const auto isHungry = [this] { return hasCustomer; };
        co_await Until(isHungry);
        diary += "serve ";
        // Counts real time, so it passes even while Time::scale is 0.
        co_await RealSeconds(0.1f);
        diary += "wash ";
    }
    Ref<RunningRoutine> Start() { return StartRoutine(CookNoodles()); }
    bool hasCustomer = false;
};

TEST_F(Steps, RoutinesWaitAndEnd)
{
    Cook* cook = World::AddObject("cook")->AddComponent<Cook>();
    const Ref<RunningRoutine> cooking = cook->Start();
    EXPECT_EQ(Read(), "boil ");
    Play(0.08f);
    EXPECT_EQ(Read(), "");
    PlayFrame();
    EXPECT_EQ(Read(), "stir ");
    // Long enough for many conditions to be met, but without a customer the routine stays after
    // "taste ".
    Play(0.1f);
    EXPECT_EQ(Read(), "taste ");
    cook->hasCustomer = true;
    // Time stands still from here on. Until is still asked in each frame, and the last wait runs
    // in real time, so the routine reaches its end, which empties the reference.
    Time::scale = 0;
    PlayFrame();
    EXPECT_EQ(Read(), "serve ");
    EXPECT_TRUE(cooking);
    Play(0.1f);
    EXPECT_EQ(Read(), "wash ");
    EXPECT_FALSE(cooking);
}

/// Begins once more when the shift is over.
struct LateCook : Cook
{
    // Starts a routine when its component is about to go. It still runs up to its first wait.
    void OnDestroyed() override { Start(); }
};

TEST_F(Steps, RoutinesOfTheLastStepEndWithTheirComponent)
{
    Component* cook = World::AddObject("cook")->AddComponent<LateCook>();
    World::Destroy(cook);
    Play(1);
    // A whole second has passed, and "stir " needs only a tenth, so the routine was ended with the
    // component.
    EXPECT_EQ(Read(), "boil ");
}

TEST_F(Steps, WhatIsPutIntoAClosedPanelAppearsWithIt)
{
    SceneObject* panel = World::AddObject("panel");
    // A scale of 0 has no inverse, so the picture's place in the world cannot be turned into one
    // within the panel. It ends at the panel's origin with scale 1 instead of with broken numbers.
    panel->SetLocalScale({0, 0, 0});
    SceneObject* picture = World::AddObject("picture");
    picture->SetPosition({1, 2, 3});
    picture->SetParent(panel);
    panel->SetLocalScale({1, 1, 1});
    EXPECT_EQ(picture->GetPosition(), glm::vec3(0));
    EXPECT_EQ(picture->GetWorldScale(), glm::vec3(1));
}

/// Tells at which moment of a frame it goes on.
struct Timekeeper : Component
{
    void OnPhysicsStep() override { diary += "physics "; }
    void OnLateFrame() override { diary += "late "; }
    Routine Count()
    {
        co_await NextPhysicsStep();
        diary += "after-physics ";
    }
    void OnStarted() override { StartRoutine(Count()); }
};

TEST_F(Steps, RoutinesGoOnAtTheMomentTheyWaitFor)
{
    World::AddObject("timekeeper")->AddComponent<Timekeeper>();
    Time::scale = 0;
    PlayFrame();
    // The routine has begun and keeps waiting through this frame. It goes on after the next
    // physics step, before OnLateFrame.
    EXPECT_EQ(Read(), "late ");  // no physics step comes
    Time::scale = 1;
    PlayFrame();
    EXPECT_EQ(Read(), "physics after-physics late ");
}

TEST_F(Steps, RoutinesEndWithTheirObject)
{
    Cook* cook = World::AddObject("cook")->AddComponent<Cook>();
    const Ref<RunningRoutine> stopped = cook->Start();
    stopped->Stop();
    EXPECT_FALSE(stopped);
    const Ref<RunningRoutine> cooking = cook->Start();
    // Switching off the component leaves its routines running. Switching off the object ends them
    // at once.
    cook->SetEnabled(false);
    EXPECT_TRUE(cooking);
    cook->object->SetActive(false);
    EXPECT_FALSE(cooking);
    // Drops the two "boil " of the starts above, so that any later word would show.
    Read();
    Play(1);
    EXPECT_EQ(Read(), "");
}
}  // namespace
