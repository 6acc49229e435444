#include "engine/animation/Animator.h"
#include "engine/scene/Describe.h"
#include "tests/DataFaults.h"
#include "tests/GameTest.h"

/// Hears what a clip calls, and has a field that clips move.
struct DoorBell : Component
{
    void Describe(Description& description) override;
    void Ring(const std::string& sound) { rung += sound + ' '; }
    void Hum(float weight) { hummed = weight; }

    float volume = 0;
    std::string rung;
    float hummed = 0;
};
DESCRIBE(DoorBell)
{
    FIELDS(volume);
    OPERATION(Ring);
    OPERATION(Hum);
}

namespace
{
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
            "calls": [{ "at": 0, "call": "DoorBell.Ring", "with": "tick" }, { "at": 0.3, "call": "DoorBell.Hum" }]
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
    Animator* Add(const StateMachine* machine)
    {
        auto* animator = World::AddObject("animated")->AddComponent<Animator>();
        animator->SetMachine(machine);
        return animator;
    }

    Animator* AddDoor()
    {
        static const StateMachine& door = []() -> StateMachine&
        {
            static StateMachine read;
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
    Play(1);
    EXPECT_EQ(door->GetState(), "closed");
    door->Set("isLocked", false);
    Play(0.24f);
    EXPECT_EQ(door->GetState(), "opening");
    EXPECT_EQ(door->Get("push"), 0);
    EXPECT_NEAR(door->GetStateTime(), 0.48f, 0.01f);
    EXPECT_GT(leaf->GetLocalAngles().y, 20);
    EXPECT_FALSE(door->object->FindChild("Light")->IsActive());
    door->speed = 0;
    const float angle = leaf->GetLocalAngles().y;
    Play(1);
    EXPECT_EQ(leaf->GetLocalAngles().y, angle);
    door->speed = 1;
    door->Set("haste", 2);
    Play(0.14f);
    EXPECT_EQ(door->GetState(), "open");
    EXPECT_NEAR(leaf->GetLocalAngles().y, 90, 0.1f);
    EXPECT_TRUE(door->object->FindChild("Light")->IsActive());
    EXPECT_NEAR(bell->volume, 3, 0.001f);
    door->SetTrigger("push");
    PlayFrame();
    EXPECT_EQ(door->GetState(), "closed");
}

TEST_F(Animators, EachCallComesOnceHoweverLongTheFrames)
{
    for (const float frame : {0.005f, 0.02f, 0.3f, 1.5f})
    {
        SCOPED_TRACE(frame);
        Animator* door = AddDoor();
        door->Set("isLocked", false);
        door->SetTrigger("push");
        PlayFrames(1.5f, frame);
        EXPECT_EQ(bell->rung, "ding dong tick tick tick ");
        EXPECT_EQ(bell->hummed, 1);
    }
}
}  // namespace
