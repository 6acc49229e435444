#include "engine/physics/BallCollider.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/ContactListeners.h"
#include "tests/GameTest.h"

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
        if (what != "stay" || !told.ends_with("stay " + other.object->name + '\n'))  // once is enough
            told += what + ' ' + other.object->name + '\n';
        if (onTold)
            onTold(what);
    }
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

class TriggerTest : public GameTest
{
protected:
    /// A box of one metre.
    SceneObject* Add(const std::string& name, Kind kind, bool isTrigger, float x, int layer = 0)
    {
        SceneObject* object = World::AddObject(name);
        object->layer = layer;
        object->SetPosition({x, 0, 0});
        if (kind != Kind::Still)
        {
            Body* body = object->AddComponent<Body>();
            body->SetGravity(false);
            body->SetKinematic(kind == Kind::Kinematic);
        }
        object->AddComponent<BoxCollider>()->isTrigger = isTrigger;
        object->AddComponent<Guard>();
        return object;
    }
    std::string Read(SceneObject* object) { return object->GetComponent<Guard>()->Read(); }
};

TEST_F(TriggerTest, TellsBothSidesOfWhoComesAndGoes)
{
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
                guest->SetPosition({0.8f, 0, 0});
                Play(0.1f);
                EXPECT_EQ(Read(area), "enter guest\nstay guest\n");
                EXPECT_EQ(Read(guest), "enter area\nstay area\n");
                guest->SetPosition({1.1f, 0, 0});
                PlayFrame();
                EXPECT_EQ(Read(area), "exit guest\n");
                EXPECT_EQ(Read(guest), "exit area\n");
                World::Destroy(area);
                World::Destroy(guest);
                PlayFrame();
            }
}
}  // namespace
