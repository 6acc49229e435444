/*
 * Checks what listeners hear when something enters, stays in or leaves a trigger. The tests build
 * one-metre boxes through Add, each with a Guard that writes down its calls as lines of text, then
 * move or switch them, play some frames and compare the text. Reading a Guard also empties it, so
 * each comparison covers only what has happened since the last one. The later tests let the
 * listeners themselves change the world in the middle of being told.
 */
#include "engine/physics/Body.h"
#include "engine/physics/ContactListeners.h"
#include "engine/physics/Physics.h"
#include "tests/engine/physics/PhysicsTest.h"

#include <fmt/format.h>

namespace
{
/// Remembers what it has been told of triggers.
struct Guard : Component, TriggerListener
{
    void OnTriggerEnter(Collider& other) override { Note("enter", other); }
    void OnTriggerStay(Collider& other) override { Note("stay", other); }
    void OnTriggerExit(Collider& other) override { Note("exit", other); }

    void Note(const std::string& what, const Collider& other)
    {
        // A stay is left out only if the last line is the same one. With several guests the lines
        // can alternate and pile up, so such a test has to play a single frame.
        if (what != "stay" || !told.ends_with("stay " + other.object->name + '\n'))  // once is enough
            told += what + ' ' + other.object->name + '\n';
        // This comes after the text is written, and also for a stay that was left out. The
        // function may destroy this component's object, so nothing follows it here.
        if (onTold)
            onTold(what);
    }
    // Takes the text and leaves it empty, so that the next Read shows only news.
    std::string Read() { return std::exchange(told, {}); }

    std::string told;
    std::function<void(const std::string&)> onTold;
};

enum class Kind
{
    Still,  // or moved by its place
    Kinematic,
    Dynamic
};

class TriggerTest : public PhysicsTest
{
protected:
    /// A box of one metre.
    SceneObject* Add(const std::string& name, Kind kind, bool isTrigger, float x, int layer = 0)
    {
        SceneObject* object = AddBox(name, {x, 0, 0});
        object->layer = layer;
        object->GetComponent<Collider>()->isTrigger = isTrigger;
        if (kind != Kind::Still)
        {
            Body* body = object->AddComponent<Body>();
            // Without this a dynamic box would fall out of the row at y = 0 in which the tests
            // arrange them.
            body->SetGravity(false);
            body->SetKinematic(kind == Kind::Kinematic);
        }
        object->AddComponent<Guard>();
        return object;
    }
    std::string Read(SceneObject* object) { return object->GetComponent<Guard>()->Read(); }
};

TEST_F(TriggerTest, TellsBothSidesOfWhoComesAndGoes)
{
    // Tries all 3 * 3 * 2 = 18 pairs, also those in which neither side has a body and those in
    // which both are triggers.
    for (const Kind areaKind : {Kind::Still, Kind::Kinematic, Kind::Dynamic})
        for (const Kind guestKind : {Kind::Still, Kind::Kinematic, Kind::Dynamic})
            for (const bool isGuestTrigger : {false, true})
            {
                SCOPED_TRACE(fmt::format("area {} guest {} trigger {}", static_cast<int>(areaKind),
                                         static_cast<int>(guestKind), isGuestTrigger));
                SceneObject* area = Add("area", areaKind, /*isTrigger*/ true, 0);
                SceneObject* guest = Add("guest", guestKind, isGuestTrigger, 3);
                PlayFrame();
                EXPECT_EQ(Read(area) + Read(guest), "");
                // The area reaches to x = 0.5 and the guest now begins at 0.8 - 0.5 = 0.3, so they
                // overlap by 0.2. At 1.1 it begins at 0.6 and is outside.
                guest->SetPosition({0.8f, 0, 0});
                // Several frames pass, but Note keeps one line for the repeated stays.
                Play(0.1f);
                EXPECT_EQ(Read(area), "enter guest\nstay guest\n");
                EXPECT_EQ(Read(guest), "enter area\nstay area\n");
                guest->SetPosition({1.1f, 0, 0});
                PlayFrame();
                EXPECT_EQ(Read(area), "exit guest\n");
                EXPECT_EQ(Read(guest), "exit area\n");
                // Both go before the next pair is built, or they would be noticed by it.
                World::Destroy(area);
                World::Destroy(guest);
                PlayFrame();
            }
}

TEST_F(TriggerTest, HasBeenLeftByWhoIsNoLongerThere)
{
    struct Case
    {
        std::string way;
        void (*leave)(SceneObject& guest);
        void (*comeBack)(SceneObject& guest);
    };
    // Each way ends the contact without moving anything. A comeBack undoes it; what is destroyed
    // has none.
    const Case cases[] = {
        {"collider", [](SceneObject& guest) { guest.GetComponent<Collider>()->SetEnabled(false); },
         [](SceneObject& guest) { guest.GetComponent<Collider>()->SetEnabled(true); }},
        {"object", [](SceneObject& guest) { guest.SetActive(false); },
         [](SceneObject& guest) { guest.SetActive(true); }},
        {"layer", [](SceneObject& guest) { guest.layer = 6; }, [](SceneObject& guest) { guest.layer = 12; }},
        {"destroyed", [](SceneObject& guest) { World::Destroy(&guest); }, nullptr},
    };
    for (const Case& way : cases)
        for (const bool isAreaLeaving : {false, true})
        {
            SCOPED_TRACE(way.way + (isAreaLeaving ? " of the area" : " of the guest"));
            SceneObject* area = Add("area", Kind::Still, /*isTrigger*/ true, 0, /*layer*/ 12);
            SceneObject* guest = Add("guest", Kind::Dynamic, /*isTrigger*/ false, 0.5f, /*layer*/ 12);
            // A sleeping body must be noticed just as well, both when it is there from the start
            // and when the other side leaves.
            guest->GetComponent<Body>()->Sleep();
            Play(0.1f);
            SceneObject *const leaving = isAreaLeaving ? area : guest, *const staying = isAreaLeaving ? guest : area;
            // Copied now, because the object may be destroyed before the name is compared.
            const std::string name = leaving->name;
            EXPECT_EQ(Read(staying), "enter " + name + "\nstay " + name + '\n');

            way.leave(*leaving);
            Play(0.1f);
            // Only the end is compared, as a stay may have been told before the exit.
            EXPECT_TRUE(Read(staying).ends_with("exit " + name + '\n'));
            if (way.comeBack)
            {
                way.comeBack(*leaving);
                Play(0.1f);
                EXPECT_EQ(Read(staying), "enter " + name + "\nstay " + name + '\n');
                // Only an object that could come back still exists here. The other way has
                // destroyed it already.
                World::Destroy(leaving);
            }
            World::Destroy(staying);
            PlayFrame();
        }
}

TEST_F(TriggerTest, TellsTheColliderAndItsBodyOnceEach)
{
    SceneObject* area = Add("area", Kind::Still, /*isTrigger*/ true, 0);
    SceneObject* person = Add("person", Kind::Kinematic, /*isTrigger*/ false, 5);
    // The hand has a collider but no body of its own, so it belongs to the body of the person.
    SceneObject* hand = World::AddObject("hand", person);
    hand->AddComponent<BoxCollider>();
    hand->AddComponent<Guard>();
    person->SetPosition({0.5f, 0, 0});
    // The hand is a child and has moved along with the person, so it is put in its place
    // afterwards.
    hand->SetPosition({0.5f, 0, 0});
    PlayFrame();
    EXPECT_EQ(Read(area), "enter person\nenter hand\nstay person\nstay hand\n");
    EXPECT_EQ(Read(hand), "enter area\nstay area\n");
    // The person hears of the area for its own collider and again as the body of the hand, hence
    // two enters. The stays come twice as well, but Note drops the second of two equal lines.
    EXPECT_EQ(Read(person), "enter area\nenter area\nstay area\n");
}

TEST_F(TriggerTest, ListenersMayEndAnything)
{
    SceneObject* area = Add("area", Kind::Still, /*isTrigger*/ true, 0);
    SceneObject* ball = Add("ball", Kind::Dynamic, /*isTrigger*/ false, 0.5f);
    SceneObject* box = Add("box", Kind::Dynamic, /*isTrigger*/ false, -0.5f);
    // The first enter ends all three objects, the listener's own included, while others are still
    // waiting to be told.
    area->GetComponent<Guard>()->onTold = [&](const std::string& what)
    {
        if (what != "enter")
            return;
        ball->SetActive(false);
        World::Destroy(box);
        World::Destroy(area);
    };
    Play(0.1f);
    // The ball was switched off before its turn, so it hears nothing, not even the enter that the
    // area has heard.
    EXPECT_EQ(Read(ball), "");
    EXPECT_EQ(World::FindObject("area"), nullptr);
    ball->SetActive(true);
    Play(0.1f);
    // The area is gone, so switching the ball on again must not bring back an old contact or tell
    // of its end.
    EXPECT_EQ(Read(ball), "");
}

TEST_F(TriggerTest, CanStandOnTheFloorWithoutNoticingIt)
{
    AddFloor();
    SceneObject* ghost = Add("ghost", Kind::Kinematic, /*isTrigger*/ true, 0);
    // How deep the underside of the ghost lies below the top of the floor, in metres. A millimetre
    // still counts as standing on it, two centimetres do not. The deepest comes last, since a
    // round after it would begin with an exit.
    for (const float sunk : {0.0f, 0.001f, 0.02f})
    {
        SCOPED_TRACE(sunk);
        ghost->SetPosition({0, 0.5f - sunk, 0});
        PlayFrame();
        EXPECT_EQ(Read(ghost), sunk > 0.01f ? "enter floor\nstay floor\n" : "");
    }
}

TEST_F(TriggerTest, NoticesWhoFliesThroughWithinOneStep)
{
    SceneObject* ring = Add("ring", Kind::Still, /*isTrigger*/ true, 3);
    // The ball touches the ring only while its middle is between x = 2.89 and 3.11. At 33 m/s that
    // is 0.22 / 33 s, or about 7 ms, yet an enter, a stay and an exit are all expected.
    ring->GetComponent<BoxCollider>()->SetSize({0.02f, 1, 1});
    SceneObject* ball = Add("ball", Kind::Dynamic, /*isTrigger*/ false, 0);
    ball->GetComponent<BoxCollider>()->SetSize(glm::vec3(0.2f));
    ball->GetComponent<Body>()->isFast = true;
    ball->GetComponent<Body>()->SetVelocity({33, 0, 0});
    Play(0.2f);
    EXPECT_EQ(Read(ring), "enter ball\nstay ball\nexit ball\n");
}

TEST_F(TriggerTest, AnythingMayHappenWhileListenersAreTold)
{
    std::vector<Ref<SceneObject>> things;
    // Declared before add because each needs the other: add hands a copy of meddle to every new
    // listener, and one of the deeds of meddle is add. It must be filled before add is first
    // called, or the copies would be empty.
    std::function<void(const std::string&)> meddle;
    const auto add = [&]
    {
        const Kind kind = static_cast<Kind>(Chance::Whole(0, 3));
        SceneObject* thing = Add("thing", kind, Chance::Happens(0.5f), Chance::Number(-3, 3));
        SceneObject* part = AddBox("part", {Chance::Number(-3, 3), 0, 0});
        part->SetParent(thing);
        thing->GetComponent<Guard>()->onTold = meddle;
        things.push_back(thing);
    };
    meddle = [&](const std::string&)
    {
        // Objects may have been destroyed since the last call, and their references are then
        // empty. They have to go before one is picked and used below.
        std::erase_if(things, [](const Ref<SceneObject>& thing) { return !thing; });
        // Nine calls in ten do nothing, which keeps the world from changing completely with each
        // thing told.
        if (things.empty() || Chance::Happens(0.9f))
            return;
        SceneObject &thing = *Chance::OneOf(things), &other = *Chance::OneOf(things);
        Collider* collider = thing.GetComponent<Collider>();
        Body* body = thing.GetComponent<Body>();
        const auto switchBody = [&]
        {
            if (!body)
                thing.AddComponent<Body>();
            else if (Chance::Happens(0.5f))
                body->SetKinematic(!body->IsKinematic());
            else
                World::Destroy(body);
        };
        // One of these is done in each call, so no deed has to work with what another has just
        // destroyed. The layer swaps between 0 and 12. A thing gets no parent that is part of
        // itself, which would make a ring.
        const std::vector<std::function<void()>> deeds = {
            add,
            switchBody,
            [&] { World::Destroy(&thing); },
            [&] { thing.SetActive(!thing.IsActiveSelf()); },
            [&] { collider->SetEnabled(!collider->IsEnabled()); },
            [&] { collider->isTrigger = !collider->isTrigger; },
            [&] { thing.layer = 12 - thing.layer; },
            [&] {
                thing.SetPosition({Chance::Number(-3, 3), 0, 0});
            },
            [&] { thing.SetParent(other.IsPartOf(thing) ? nullptr : &other); },
            [&] { Physics::FindInBall(thing.GetPosition(), 1); },
        };
        Chance::OneOf(deeds)();
    };
    for (int step = 0; step < 500; ++step)
    {
        // Fills up what the deeds have destroyed, so that there is always something to meet.
        while (things.size() < 20)
            add();
        PlayFrame();
        // Changes also happen between frames, outside any listener.
        meddle("");
    }
    // Getting here at all is most of the test. Beyond that, no position may have become infinite
    // or undefined.
    for (const Ref<SceneObject>& thing : things)
        EXPECT_TRUE(!thing || std::isfinite(glm::length(thing->GetPosition())));
}
}  // namespace
