/*
 * Checks how an Animator goes through the states of its machine, moves fields of scene objects and
 * calls operations. Many tests build a door from a small JSON machine, set parameters and
 * triggers, run the loop and read back the state, the moved objects and what the bell has heard.
 * Others load machines from data/animators/, and the last ones compare whole poses of a body from
 * frame to frame. A trigger shows its effect only once a frame has run.
 */
#include "engine/animation/Animator.h"
#include "engine/scene/Describe.h"
#include "tests/DataFaults.h"
#include "tests/GameTest.h"

/// Hears what a clip calls, and has a field that clips move.
struct DoorBell : Component
{
    void Describe(Description& description) override;
    // Each sound ends with a space, so one string tells both the number and the order of the
    // calls.
    void Ring(const std::string& sound) { rung += sound + ' '; }

    float volume = 0;
    std::string rung;
};
// Clips reach these two by the names DoorBell.volume and DoorBell.Ring. A name that is not
// described is a fault when the machine is read.
DESCRIBE(DoorBell)
{
    FIELDS(volume);
    OPERATION(Ring);
}

namespace
{
// At a haste of 1 the door takes 0.5 s to open, with a call at either end, and then ticks every
// 0.4 s. The later call of "open" is listed first, so hearing "ding dong" also shows that calls go
// by their time and not by their place in the list.
constexpr const char* Door = R"({
    "parameters": { "isLocked": 1, "haste": 1 },
    "triggers": ["push"],
    "clips": {
        "open": {
            "length": 0.5,
            "tracks": [
                { "object": "Leaf", "field": "rotation", "keys": [{ "at": 0 }, { "at": 0.5, "value": [0, 90, 0] }] },
                { "object": "Light", "field": "isActive", "keys": [{ "at": 0 }, { "at": 0.4, "value": 1 }] },
                { "field": "DoorBell.volume", "keys": [{ "at": 0.5, "value": 3 }] }
            ],
            "calls": [
                { "at": 0.5, "call": "DoorBell.Ring", "with": "dong" },
                { "at": 0, "call": "DoorBell.Ring", "with": "ding" }
            ]
        },
        "stay open": {
            "length": 0.4,
            "isLoop": true,
            "calls": [{ "at": 0, "call": "DoorBell.Ring", "with": "tick" }]
        }
    },
    "states": [
        { "name": "closed", "next": [{ "to": "opening", "when": ["push", "not isLocked"], "fade": 0 }] },
        { "name": "opening", "play": "open", "speedBy": "haste", "next": [{ "to": "open", "atEnd": true }] },
        { "name": "open", "play": "stay open", "next": [{ "to": "closed", "when": ["push"] }] }
    ]
})";

class Animators : public GameTest
{
protected:
    Animator* Add(const AnimatorMachine* machine)
    {
        auto* animator = World::AddObject("animated")->AddComponent<Animator>();
        animator->SetMachine(machine);
        return animator;
    }

    // The children and the bell are added after the machine is set, so clips have to find them
    // later than SetMachine. With several doors, `bell` belongs to the last one.
    Animator* AddDoor()
    {
        // Read once and kept until the program ends, because animators are given only its address.
        static const AnimatorMachine& door = []() -> AnimatorMachine&
        {
            static AnimatorMachine read;
            FromJson(read, Door);
            return read;
        }();
        Animator* animator = Add(&door);
        World::AddObject("Leaf", animator->object);
        World::AddObject("Light", animator->object)->SetActive(false);
        bell = animator->object->AddComponent<DoorBell>();
        return animator;
    }

    void PlayFrames(float seconds, float each)
    {
        // The thousandth absorbs rounding: 300 steps of 0.005f add up to slightly less than 1.5,
        // and without it a 301st frame would run.
        for (double time = 0; time < seconds - 0.001; time += each)
            Loop::RunFrame(each);
    }

    DoorBell* bell = nullptr;
};

TEST_F(Animators, AStoryOfADoor)
{
    Animator* door = AddDoor();
    SceneObject* leaf = door->object->FindChild("Leaf");
    door->SetTrigger("push");
    // The push is not used up while the door is locked. It still waits when the lock opens below,
    // with no second push.
    Play(1);
    EXPECT_EQ(door->GetState(), "closed");
    door->Set("isLocked", false);
    Play(0.24f);
    EXPECT_EQ(door->GetState(), "opening");
    EXPECT_EQ(door->Get("push"), 0);
    // The time of a state is a share of its clip: 0.24 s of 0.5 s are 0.48. The light is due only
    // at 0.4 s, so it is still off.
    EXPECT_NEAR(door->GetStateTime(), 0.48f, 0.01f);
    EXPECT_GT(leaf->GetLocalAngles().y, 20);
    EXPECT_FALSE(door->object->FindChild("Light")->IsActive());
    door->speed = 0;
    const float angle = leaf->GetLocalAngles().y;
    Play(1);
    EXPECT_EQ(leaf->GetLocalAngles().y, angle);
    door->speed = 1;
    door->Set("haste", 2);
    // At a haste of 2 these 0.14 s count as 0.28 s. With the 0.24 s from before that makes 0.52 s,
    // just past the end of the clip.
    Play(0.14f);
    EXPECT_EQ(door->GetState(), "open");
    EXPECT_NEAR(leaf->GetLocalAngles().y, 90, 0.1f);
    EXPECT_TRUE(door->object->FindChild("Light")->IsActive());
    EXPECT_NEAR(bell->volume, 3, 0.001f);
    door->SetTrigger("push");
    PlayFrame();
    EXPECT_EQ(door->GetState(), "closed");
}

TEST_F(Animators, MissNothingHoweverLongTheFrames)
{
    for (const float frame : {0.005f, 0.02f, 0.3f, 1.5f})
    {
        SCOPED_TRACE(frame);
        Animator* door = AddDoor();
        door->Set("isLocked", false);
        door->SetTrigger("push");
        PlayFrames(1.5f, frame);
        // After 0.5 s of "open" there is 1 s left for "stay open", which ticks at 0, 0.4 and 0.8
        // s. The longest frame covers all of this in one step, so time left over at the end of a
        // clip must be carried into the next state.
        EXPECT_EQ(bell->rung, "ding dong tick tick tick ");
        EXPECT_EQ(bell->volume, 3);
        EXPECT_NEAR(door->object->FindChild("Leaf")->GetLocalAngles().y, 90, 0.1f);
    }
}

TEST_F(Animators, AClipThatFadesOutCallsNoMore)
{
    Animator* door = AddDoor();
    door->Set("isLocked", false);
    door->SetTrigger("push");
    // This ends 0.1 s into the loop. The next tick would be due 0.3 s later, within the half
    // second played after the push, but the state has been left by then.
    Play(0.6f);
    door->SetTrigger("push");
    Play(0.5f);
    EXPECT_EQ(bell->rung, "ding dong tick ");
}

TEST_F(Animators, DoNothingWithWhatTheyDoNotKnow)
{
    Animator* door = AddDoor();
    // Setting an unknown name does not create it, so it reads as 0. Likewise an unknown clip has
    // no length, and a layer without a machine has an empty state.
    door->Set("MoveState", 1);
    door->SetTrigger("jump");
    EXPECT_EQ(door->Get("MoveState"), 0);
    EXPECT_EQ(door->GetClipLength("opne"), 0);
    EXPECT_FLOAT_EQ(door->GetClipLength("open"), 0.5f);
    EXPECT_EQ(door->GetState(1), "");
}

TEST_F(Animators, WhoRestsAlreadyDoesNotGoBackToItLater)
{
    Animator* pupil = Add(LoadAsset<AnimatorMachine>("data/animators/deeds.json"));
    // Both triggers are set before a frame runs. A "rest" that stayed waiting would end the
    // juggling as soon as it began.
    pupil->SetTrigger("rest");
    pupil->SetTrigger("juggle");
    Play(0.5f);
    EXPECT_EQ(pupil->GetState(), "juggle");
}

TEST_F(Animators, WhoHasStoppedInTheSameMomentRests)
{
    Animator* officer = Add(LoadAsset<AnimatorMachine>("data/animators/deeds.json"));
    // The counterpart of the test before: "rest" comes second here and must count, although no
    // frame has yet let "write" take effect.
    officer->SetTrigger("write");
    officer->SetTrigger("rest");
    Play(0.5f);
    EXPECT_EQ(officer->GetState(), "rest");
}

TEST_F(Animators, KeepEverythingWhileTheyAreInactive)
{
    Animator* door = AddDoor();
    door->Set("isLocked", false);
    door->SetTrigger("push");
    Play(0.2f);
    door->object->SetActive(false);
    door->Set("haste", 0.5f);
    Play(1);
    door->object->SetActive(true);
    EXPECT_EQ(door->Get("haste"), 0.5f);
    // Only active time counts: 0.2 s at full haste and now 0.5 s at half make 0.45 s of the clip.
    // The 0.1 s below add the 0.05 s that are left.
    Play(0.5f);
    EXPECT_EQ(door->GetState(), "opening");
    Play(0.1f);
    EXPECT_EQ(door->GetState(), "open");
}

TEST_F(Animators, GoOnInRealTimeWhileTheGameStandsStill)
{
    Animator* door = AddDoor();
    door->Set("isLocked", false);
    door->SetTrigger("push");
    PlayFrame();
    Time::scale = 0;
    // One frame of 0.02 s was 0.04 of the clip, and at scale 0 nothing is added. In real time the
    // same 0.3 s add 0.6.
    Play(0.3f);
    EXPECT_NEAR(door->GetStateTime(), 0.04f, 0.001f);
    door->isRealTime = true;
    Play(0.3f);
    EXPECT_NEAR(door->GetStateTime(), 0.64f, 0.001f);
}

TEST_F(Animators, PlayAnotherClipInPlaceOfOne)
{
    Animator* door = AddDoor();
    // The state still names "open", but from now on that name stands for the length and the calls
    // of the other clip.
    door->ReplaceClip("open", "stay open");
    door->Set("isLocked", false);
    door->SetTrigger("push");
    Play(0.1f);
    EXPECT_FLOAT_EQ(door->GetClipLength("open"), 0.4f);
    EXPECT_EQ(bell->rung, "tick ");
    door->ReplaceClip("open", "open");
    // The state goes on, but the clip put back starts from its beginning; otherwise its call at 0
    // would not be heard.
    PlayFrame();
    EXPECT_EQ(bell->rung, "tick ding ");

    const LogCatcher log;
    door->ReplaceClip("open", "fly");
    EXPECT_EQ(log.lines, std::vector<std::string>{"animated: no clip fly to play in place of open"});
}

TEST_F(Animators, AreCopiedWithTheirOwnClips)
{
    SceneObject pupil;
    const auto faults = FaultsOf(
        [&]
        {
            FromJson(pupil, R"({"components": [{
                "class": "Animator",
                "machines": ["data/animators/person.json"],
                "clips": {"idle": "wave", "walk": "fly"}
            }]})");
        });
    // The bad replacement is reported and the good one still holds: the copy's "idle" has another
    // length below.
    EXPECT_EQ(faults, std::vector<std::string>{R"(json: components/Animator/clips finds no clip "fly")"});
    const LogCatcher quiet;
    auto* copy = World::Instantiate(pupil)->GetComponent<Animator>();
    EXPECT_FLOAT_EQ(copy->GetClipLength("idle"), 1.2f);
}

TEST_F(Animators, TellTheMomentsOfTheBody)
{
    Animator* pupil = Add(LoadAsset<AnimatorMachine>("data/animators/person.json"));
    int steps = 0;
    pupil->momentReached.Add(pupil, [&](const std::string& moment) { steps += moment == "step"; });
    pupil->Set("MoveState", 0.5f);
    pupil->walkingSpeed = 0.44f;  // two steps a second
    Play(10);
    EXPECT_NEAR(steps, 20, 1);
}

TEST_F(Animators, ReportEachFaultOfAStateMachineWithItsPlace)
{
    // Each text has one mistake. Where the states do not matter, a single nameless one satisfies
    // the need for states, so no second fault is reported.
    const struct
    {
        const char* json;
        const char* fault;
    } cases[] = {
        {R"({})", "json: needs states"},
        {R"({"states": [{"name": "a", "play": "wlak"}]})", R"(json: states/a/play finds no clip "wlak")"},
        {R"({"states": [{"name": "a", "speedBy": "haste"}]})", R"(json: states/a/speedBy finds no parameter "haste")"},
        {R"({"states": [{"name": "a", "play": {"by": "x", "of": []}}]})",
         R"(json: states/a/play/by finds no parameter "x")"},
        {R"({"states": [{"name": "a", "next": [{"to": "b"}]}]})", R"(json: states/a/next/0/to finds no state "b")"},
        {R"({"triggers": ["x"], "states": [{"name": "a", "next": [{"to": "a", "when": ["x", "y"]}]}]})",
         R"(json: states/a/next/0/when/1 finds no parameter "y")"},
        {R"({"parameters": {"x": 0}, "states": [{"name": "a", "next": [{"to": "a", "when": ["x >= 1"]}]}]})",
         "json: states/a/next/0/when/0 must be like \"hit\", \"not talking\" or \"MoveState > 0.5\""},
        {R"({"clips": {"a": {"calls": []}}, "states": [{}]})", "json: clips/a must have a length or a body"},
        {R"({"clips": {"a": {"body": "wlak", "length": 1}}, "states": [{}]})",
         R"(json: clips/a/body finds no movement "wlak")"},
        {R"({"clips": {"a": {"length": 1, "calls": [{"call": "DoorBell.Rnig"}]}}, "states": [{}]})",
         "json: clips/a/calls/0 finds no operation DoorBell.Rnig"},
        {R"({"clips": {"a": {"length": 1, "calls": [{"call": "DoorBell.Ring"}]}}, "states": [{}]})",
         "json: clips/a/calls/0 must say \"with\" what to call DoorBell.Ring"},
        {R"({"clips": {"a": {"length": 1, "tracks": [{"field": "DoorBell.colour", "keys": [{}]}]}}, "states": [{}]})",
         "json: clips/a/tracks/0 finds no field DoorBell.colour"},
        {R"({"clips": {"a": {"length": 1, "tracks": [5]}}, "states": [{"play": "a"}]})",
         "json: clips/a/tracks/0 must be"},
        {R"({"clips": {"a": {"length": 1, "calls": [{"at": 2, "call": "DoorBell.Ring", "with": "ding"}]}}, "states": [{}]})",
         "json: clips/a has a call after its end"},
        {R"({"clips": {"a": {"length": 1, "tracks": [{"field": "scale", "keys": [{"at": 2}]}]}}, "states": [{}]})",
         "json: clips/a has a key after its end"},
    };
    for (const auto& [json, fault] : cases)
    {
        SCOPED_TRACE(json);
        const auto faults = FaultsOf(
            [&]
            {
                AnimatorMachine machine;
                FromJson(machine, json);
            });
        // Leaves the test before faults[0] is read from an empty list. Below, only the beginning
        // of the message is compared, so a case may break off early, as "must be" does.
        ASSERT_EQ(faults.size(), 1u);
        EXPECT_EQ(faults[0].substr(0, std::string(fault).size()), fault);
    }
}

/// Somebody who moves as data/animators/ says.
class AnimatorMovement : public Animators
{
protected:
    // The gestures play on layer 1, beside the machine given to Add. Member initializers run
    // before this body, so `animator` is already there.
    AnimatorMovement() { animator->SetMachine(LoadAsset<AnimatorMachine>("data/animators/gestures.json"), 1); }

    Pose GetPose()
    {
        Pose pose;
        animator->MoveBody(pose, face);
        return pose;
    }

    /// The largest change of the pose from one frame to the next. Turns are degrees, the others are metres.
    float PlayAndFindJump(float seconds)
    {
        float jump = 0;
        // The first pose is taken before a frame runs, so a jump caused at once by a parameter
        // just set is found too.
        for (Pose before = GetPose(); seconds > 0; seconds -= Time::PhysicsStep)
        {
            PlayFrame();
            const Pose now = GetPose();
            for (std::size_t i = 0; i < now.values.size(); ++i)
                jump = std::max(jump, glm::distance(now.values[i], before.values[i]));
            before = now;
        }
        return jump;
    }

    Animator* animator = Add(LoadAsset<AnimatorMachine>("data/animators/person.json"));
    std::string face;
};

TEST_F(AnimatorMovement, GoesOverFromEachClipToTheNextWithoutAJump)
{
    const std::pair<const char*, float> changes[] = {
        {"MoveState", 0.5f}, {"MoveState", 1}, {"talking", 1},  {"WalkType", 1}, {"MoveState", 0.5f}, {"IdleType", 1},
        {"MoveState", 0},    {"talking", 0},   {"IdleType", 0}, {"isAngry", 1},  {"MoveState", 1},    {"isServing", 1},
        {"isAngry", 0},      {"MoveState", 0}, {"beHit", 0},    {"isWaving", 1}, {"isServing", 0},    {"isWaving", 0}};
    animator->walkingSpeed = 1.2f;
    PlayFrame();
    // Parameters keep their values, so each change starts from what the earlier ones left; the
    // second pass begins with WalkType at 1.
    for (const float pause : {1.0f, 0.06f})  // the second time they come before the last fade has ended
        for (const auto& [parameter, value] : changes)
        {
            animator->Set(parameter, value);
            EXPECT_LT(PlayAndFindJump(pause), 30) << parameter << ' ' << value << " after " << pause;
        }
}

TEST_F(AnimatorMovement, GoesOnWhileItFades)
{
    AnimatorMachine machine;
    FromJson(machine, R"({"states": [
        {"name": "walk", "play": "walk", "next": [{"to": "stand", "atEnd": true, "fade": 1.6}]},
        {"name": "stand", "play": "idle"}]})");
    animator->SetMachine(&machine);
    animator->walkingSpeed = 0.55f;  // a round a second
    while (animator->GetState() == "walk")
        PlayFrame();
    float low = 0, high = 0;
    // These 35 frames last about 0.7 s, less than half of the fade. Had the walk stopped when the
    // fade began, the arm would only drift towards the idle pose and not swing back and forth.
    for (int frame = 0; frame < 35; ++frame)
    {
        const float swing = GetPose()[Channel::ArmRight].x;
        low = std::min(low, swing);
        high = std::max(high, swing);
        PlayFrame();
    }
    EXPECT_GT(high - low, 40);
}
}  // namespace
