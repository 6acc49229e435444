/*
 * Checks when managers come into being, which of several stays and when they go. Asking for
 * Instance() makes a missing manager, from its template where that allows the scene, while
 * HasInstance() only looks. Permissions are judged again as scenes come and go, and a manager that
 * had to leave does not return by itself.
 */
#include "engine/base/Log.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Managers.h"
#include "tests/DataFaults.h"
#include "tests/GameTest.h"

/// Its template allows it in the yard only.
struct YardKeeper : SingletonSceneSpecific<YardKeeper>
{
    void Describe(Description& description) override;

    int wage = 0;
};
DESCRIBE(YardKeeper)
{
    // The base describes its own fields, so that data can set scenePermission and sceneSelection
    // beside the wage.
    SingletonSceneSpecific::Describe(description);
    FIELDS(wage);
}

/// Data calls it in every scene.
struct Till : Singleton<Till>
{
    void Describe(Description& description) override;
    void Take(int amount) { money += amount; }

    int money = 0;
};
DESCRIBE(Till)
{
    Singleton::Describe(description);
    // Lets data call Take by the name Till.Take.
    OPERATION(Take);
}

namespace
{
struct Cashier : Singleton<Cashier>
{
    void OnSingletonReady() override { ++timesReady; }

    int timesReady = 0;
};

/// Each says good night to the other in its last step.
struct BackGate : SceneInstance<BackGate>
{
    void OnDestroyed() override;
};
struct FrontGate : SceneInstance<FrontGate>
{
    void OnDestroyed() override { EXPECT_TRUE(BackGate::Instance()); }
};
// Defined after FrontGate, since its body needs that type to be complete.
void BackGate::OnDestroyed() { EXPECT_TRUE(FrontGate::Instance()); }

class Managers : public GameTest
{
protected:
    Managers() { World::folder = "tests/data"; }
    ~Managers() override { World::folder = "data"; }
};

TEST_F(Managers, ComeFromTheirTemplateAndGoWithTheScenesThatAllowThem)
{
    LogCatcher log;
    LoadScene("Yard");
    // HasInstance has to be asked first, because Instance makes the keeper, with the wage of 5
    // from its template.
    EXPECT_FALSE(YardKeeper::HasInstance());
    EXPECT_EQ(YardKeeper::Instance()->wage, 5);

    World::AddScene("Street");
    PlayFrame();
    EXPECT_TRUE(YardKeeper::HasInstance());
    World::RemoveScene("Yard");
    PlayFrame();
    EXPECT_FALSE(YardKeeper::HasInstance());

    LoadScene("Yard");
    EXPECT_EQ(YardKeeper::Instance()->wage, 5);
    LoadScene("Street");
    EXPECT_FALSE(YardKeeper::HasInstance());
    EXPECT_TRUE(log.lines.empty());
    // The template does not allow the Street, so the keeper made on demand has the default wage of
    // 0 and one line is logged. The check for an empty log must come before this.
    EXPECT_EQ(YardKeeper::Instance()->wage, 0);
    EXPECT_EQ(log.lines, std::vector<std::string>{"YardKeeper is missing here, so an empty one is made"});
}

TEST_F(Managers, LiveOnlyInTheScenesThatTheirListAllows)
{
    struct Switch
    {
        void (*change)(const std::string& scene);
        std::string scene;
        bool isThere;  // afterwards
    };
    struct Case
    {
        std::string rule;
        std::vector<Switch> switches;
    };
    // By default the list names forbidden scenes, with WhiteList the allowed ones, so an empty
    // white list allows none. One forbidden scene ends the keeper even beside an allowed one,
    // while under a white list one allowed scene is enough to keep it until that scene is removed.
    const std::string everywhere = "{}", nowhere = R"({"scenePermission": "WhiteList"})";
    const std::string notInTheStreet = R"({"sceneSelection": ["Street"]})";
    const std::string onlyInTheYard = R"({"scenePermission": "WhiteList", "sceneSelection": ["Yard"]})";
    constexpr auto load = World::LoadScene, add = World::AddScene, remove = World::RemoveScene;
    const Case cases[] = {
        {everywhere, {{add, "Street", true}, {load, "Yard", true}}},
        {nowhere, {{load, "Yard", false}}},
        {notInTheStreet, {{load, "Yard", true}, {add, "Street", false}, {remove, "Street", false}}},
        {notInTheStreet, {{load, "Street", false}, {load, "Yard", false}}},
        {onlyInTheYard, {{add, "Street", true}, {remove, "Yard", false}}},
        {onlyInTheYard, {{load, "Yard", true}, {load, "Street", false}}},
    };
    for (const auto& [rule, switches] : cases)
    {
        LoadScene("Yard");
        SceneObject* const object = World::AddObject("YardKeeper");
        // Kept off until the rule is read, so that the keeper is not judged by its defaults.
        object->SetActive(false);
        FromJson(*object->AddComponent<YardKeeper>(), rule);
        object->SetActive(true);
        for (const auto& [change, scene, isThere] : switches)
        {
            change(scene);
            PlayFrame();
            EXPECT_EQ(YardKeeper::HasInstance(), isThere) << rule << " in " << scene;
        }
        Loop::EndRun();
    }
}

TEST_F(Managers, TheFirstSingletonStaysAndLeavesWhatItWasPartOf)
{
    LoadScene("Yard");
    SceneObject* const stall = World::FindObject("Noodles");
    Cashier* const first = World::AddObject("first", stall)->AddComponent<Cashier>();
    // A Ref turns empty when its component is gone, which shows that the second one made way. The
    // first can be held by a plain pointer, as it must survive although its parent goes with the
    // Yard.
    const Ref<Cashier> second = World::AddObject("second")->AddComponent<Cashier>();
    EXPECT_EQ(Cashier::Instance(), first);
    LoadScene("Street");
    EXPECT_FALSE(World::FindObject("Noodles"));
    EXPECT_FALSE(second);
    EXPECT_EQ(Cashier::Instance(), first);
    EXPECT_EQ(first->timesReady, 1);
}

TEST_F(Managers, GoWithTheirSceneIfDataSaysSo)
{
    for (const bool outlivesScene : {true, false})
    {
        LoadScene("Yard");
        SceneObject* const object = World::AddObject("till");
        object->SetActive(false);
        FromJson(*object->AddComponent<Till>(), outlivesScene ? "{}" : R"({"attachGOToDontDestroy": false})");
        object->SetActive(true);
        LoadScene("Street");
        EXPECT_EQ(Till::HasInstance(), outlivesScene);
        Loop::EndRun();
    }
}

TEST_F(Managers, HearWhatDataCallsAlsoWhenTheirSceneComesAgain)
{
    const Till* const till = World::AddObject("till")->AddComponent<Till>();
    World::AddObject("till of the second visit")->AddComponent<Till>();
    Event<int> sold;
    // Both calls reach the first till, even the one naming the object that makes way: a fixed 1
    // plus the 10 raised is 11. The data is read before a frame has passed; after one, the same
    // calls must still add 11 more.
    FromJson(sold,
             R"([{"object": "till of the second visit", "call": "Till.Take", "with": 1}, {"call": "Till.Take"}])");
    sold.Raise(10);
    EXPECT_EQ(till->money, 11);
    PlayFrame();
    sold.Raise(10);
    EXPECT_EQ(till->money, 22);
}

TEST_F(Managers, HaveNoPartsThatOthersNameForTheyMayMakeWay)
{
    SceneObject* const till = World::AddObject("till");
    till->AddComponent<Till>();
    World::AddObject("drawer", till);
    const auto read = []
    {
        Ref<SceneObject> drawer;
        FromJson(drawer, R"("drawer")");
        Event<> closed;
        FromJson(closed, R"([{"object": "drawer", "call": "SetActive", "with": false}])");
    };
    const std::string fault = "cannot name a part of Till: ask for its Instance";
    // In a list of calls the message also tells the entry, here 0.
    EXPECT_EQ(FaultsOf(read), (std::vector<std::string>{"json: " + fault, "json: 0 " + fault}));
}

TEST_F(Managers, LastStepsMayAskForManagersThatAreGone)
{
    const LogCatcher quiet;
    World::AddObject("gate")->AddComponent<BackGate>();
    // Only BackGate was put into the scene. Its last step asks for FrontGate, whose own asks for
    // BackGate in turn, and neither may be left over afterwards.
    LoadScene("Yard");
    EXPECT_FALSE(BackGate::HasInstance() || FrontGate::HasInstance());
}
}  // namespace
