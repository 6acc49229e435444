/*
 * Checks small components that pass events of their object on to calls named in a scene's data:
 * triggers, collisions, switching on and off, and the choice of objects for a platform. The relays
 * are bound through JSON to a Diary, which writes a line for each call. A test moves or switches
 * something, lets a few steps pass and compares what Read() returns.
 */
#include "engine/physics/Body.h"
#include "engine/scene/Describe.h"
#include "game/core/relays/ContactRelays.h"
#include "game/core/relays/PlatformObjectActivator.h"
#include "game/core/relays/SwitchRelays.h"
#include "tests/DataFaults.h"
#include "tests/engine/physics/PhysicsTest.h"

/// Writes down what data lets it hear.
struct Diary : Component
{
    void Describe(Description& description) override;
    void Hit(const Collision& collision) { text += "hit by " + collision.other->object->name + '\n'; }
    void Meet(Collider* other) { text += "met " + other->object->name + '\n'; }
    void Write(const std::string& line) { text += line + '\n'; }
    // Reading also empties the diary, so each check sees only what has happened since the last
    // one.
    std::string Read() { return std::exchange(text, {}); }

    std::string text;
};
// Data can call only what is listed here, under names such as "Diary.Meet".
DESCRIBE(Diary)
{
    OPERATION(Hit);
    OPERATION(Meet);
    OPERATION(Write);
}

namespace
{
class Relays : public PhysicsTest
{
protected:
    /// Puts a component there, as a scene would.
    template <class Relay> static void Add(SceneObject* object, const std::string& json)
    {
        // A fault in the data fails at once here, instead of merely leaving the diary empty later.
        EXPECT_EQ(FaultsOf([&] { FromJson(*object->AddComponent<Relay>(), json); }), std::vector<std::string>());
    }

    Diary* const diary = World::AddObject("diary")->AddComponent<Diary>();
};

TEST_F(Relays, TellOfThePlayerOnlyOrOfEverybody)
{
    const std::string bound = R"([{"object": "diary", "call": "Diary.Meet"}])";
    SceneObject* gate = AddBox("gate", {0, 0, 0});
    gate->GetComponent<Collider>()->isTrigger = true;
    Add<OnTriggerEnterEvent>(gate, R"({"isTriggeredPlayerOnly": true, "onTriggerEnter": )" + bound + '}');
    Add<OnTriggerExitEvent>(gate, R"({"onTriggerExit": )" + bound + '}');
    SceneObject* cat = AddBox("cat", {5, 0, 0});
    SceneObject* player = AddBox("player", {5, 0, 0});
    player->tag = "Player";
    PlayFrame();

    // The cat enters first and must go unnoticed, as the enter relay is limited to the player. The
    // exit relay has no such limit and so tells of the cat below.
    cat->SetPosition({0.5f, 0, 0});
    Play(0.1f);
    EXPECT_EQ(diary->Read(), "");
    player->SetPosition({0.5f, 0, 0});
    Play(0.1f);
    EXPECT_EQ(diary->Read(), "met player\n");
    cat->SetPosition({5, 0, 0});
    Play(0.1f);
    EXPECT_EQ(diary->Read(), "met cat\n");

    // This relay is added late, or it would have filled the diary in the checks before. 0.04
    // seconds are two steps, hence two lines, and the cat has already left.
    Add<OnTriggerStayEvent>(gate, R"({"onTriggerStay": )" + bound + '}');
    Play(0.04f);
    EXPECT_EQ(diary->Read(), "met player\nmet player\n");
}

TEST_F(Relays, TellOfACollisionFromItsFirstToItsLastMoment)
{
    const std::string bound = R"([{"object": "diary", "call": "Diary.Hit"}])";
    SceneObject* floor = AddFloor();
    SceneObject* crate = AddBox("crate", {0, 0.5f, 0});
    crate->AddComponent<Body>();
    Add<OnCollisionEnterEvent>(floor, R"({"onCollisionEnter": )" + bound + '}');
    Add<OnCollisionExitEvent>(floor, R"({"onCollisionExit": )" + bound + '}');
    // The crate touches the floor for the whole second, yet only the first touch is told.
    Play(1);
    EXPECT_EQ(diary->Read(), "hit by crate\n");
    // This relay sits on the crate, so the other side of the collision is now the floor.
    Add<OnCollisionStayEvent>(crate, R"({"onCollisionStay": )" + bound + '}');
    Play(0.04f);
    EXPECT_EQ(diary->Read(), "hit by floor\nhit by floor\n");
    // Switching the crate off ends the contact, and the floor must still be told which object it
    // was.
    crate->SetActive(false);
    Play(0.04f);
    EXPECT_EQ(diary->Read(), "hit by crate\n");
}

TEST_F(Relays, TellWhenTheirObjectIsSwitched)
{
    SceneObject* lamp = World::AddObject("lamp");
    Add<EnableEvent>(lamp, R"({"onEnableEvent": [{"object": "diary", "call": "Diary.Write", "with": "on"}]})");
    Add<DisableEvent>(lamp, R"({"onDisableEvent": [{"object": "diary", "call": "Diary.Write", "with": "off"}]})");
    lamp->SetActive(false);
    lamp->SetActive(true);
    // Destroying an active object switches it off first, which gives the last "off". No "on" comes
    // at the beginning, although the lamp is active when its relay is added.
    World::Destroy(lamp);
    PlayFrame();
    EXPECT_EQ(diary->Read(), "off\non\noff\n");
}

TEST_F(Relays, EachPlatformShowsItsOwnObjectsOnce)
{
    for (const bool isPhone : {false, true})
    {
        SCOPED_TRACE(isPhone);
        Platform::isPhone = isPhone;
        // Each object starts in the opposite of the state it should get, so the activator has to
        // change both.
        SceneObject* stick = World::AddObject("stick");
        SceneObject* keys = World::AddObject("keys");
        (isPhone ? stick : keys)->SetActive(false);
        Add<PlatformObjectActivator>(World::AddObject("activator"),
                                     R"({"activeOnMobile": ["", "stick"], "activeOnPC": ["keys", ""]})");
        PlayFrame();
        EXPECT_EQ(stick->IsActive(), isPhone);
        EXPECT_EQ(keys->IsActive(), !isPhone);
        // What the game switches later must stay as it is, since the activator acts only once.
        stick->SetActive(!isPhone);
        PlayFrame();
        EXPECT_EQ(stick->IsActive(), !isPhone);
        // The activator finds its objects by name, so those of the first round must be gone before
        // the second.
        World::Destroy(stick);
        World::Destroy(keys);
        PlayFrame();
    }
}
}  // namespace
