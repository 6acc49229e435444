/*
 * Loads small scenes from test data and checks the objects, component fields, references and event
 * bindings that come out of them. The fixture points World::folder at the test data and back
 * again, so the scene names here mean files of that folder. Its components record what reaches
 * them, in a string or a counter, and the tests compare this record after raising an event or
 * playing frames. The later tests replace, add, remove and preload scenes, which takes effect in a
 * played frame and not within the call. The last two feed in wrong data and compare the messages.
 */
#include "engine/scene/Describe.h"
#include "engine/scene/Preparing.h"
#include "tests/DataFaults.h"
#include "tests/GameTest.h"

/// Data cannot write it down, only pass it on.
struct Meal
{
    std::string name;
};

// Collects what it is told, each word with a space after it, so a test can read from one string
// which calls arrived and in which order.
struct StallCook : Component
{
    void Describe(Description& description) override;
    void Praise(const std::string& word) { heard += word + ' '; }
    void Serve(const Meal& meal) { heard += meal.name + ' '; }

    std::string heard;
};
DESCRIBE(StallCook)
{
    // Data binds an event by class and operation, as in "StallCook.Praise", so renaming either
    // method breaks the scenes and the fault cases below.
    OPERATION(Praise);
    OPERATION(Serve);
}

struct Stall : Component
{
    void Describe(Description& description) override;
    // Looks up another object by name while being created, which succeeds only if the whole scene
    // already stands, whatever the order in its file.
    void OnCreated() override { radio = World::FindObject("Radio"); }

    Ref<SceneObject> radio;
    int price = 0;
    Color color;
    Ref<StallCook> cook;
    Ref<Stall> neighbour;
    // Raised without a value, so a binding to Praise must bring its own word from data. onOrdered
    // instead hands its Meal on to Serve.
    Event<> onSold;
    Event<Meal> onOrdered;
    SceneName supplier;
};
/// It takes its time.
struct Oven : Component, Preparing
{
    static constexpr int LooksUntilHot = 3;
    // Static, so all ovens share one count and it outlives a test. Whoever relies on it has to set
    // it to 0 first.
    static inline int looks = 0;

    void Describe(Description& description) override;
    // Answers false, false, true for the first three looks. A fourth would be false again because
    // of the ==, so the caller must stop asking after the first true.
    bool Prepare() override { return ++looks == LooksUntilHot; }
};
// There are no fields to fill, but without a DESCRIBE data could not name the class at all.
DESCRIBE(Oven) {}
// The radio is left out, since OnCreated finds it and data need not set it.
DESCRIBE(Stall) { FIELDS(price, color, cook, neighbour, onSold, onOrdered, supplier); }

namespace
{
/// Scenes and templates of the tests lie in tests/data.
class SceneFiles : public GameTest
{
protected:
    // The folder is static and would otherwise stay changed for other tests of the same run, hence
    // the destructor.
    SceneFiles() { World::folder = "tests/data"; }
    ~SceneFiles() override { World::folder = "data"; }

    // Neither result is checked, so the object must exist and carry a Stall, or the test crashes
    // instead of failing.
    Stall& StallOf(const std::string& name) { return *World::FindObject(name)->GetComponent<Stall>(); }
};

TEST_F(SceneFiles, SayWhatDiffersFromTheTemplate)
{
    LoadScene("Yard");
    Stall& noodles = StallOf("Noodles");
    Stall& juice = StallOf("Juice");
    EXPECT_EQ(noodles.price, 8);
    EXPECT_EQ(juice.price, 5);
    EXPECT_EQ(noodles.neighbour.Get(), &juice);
    // A slash leads from a parent to its child, so this is the cook of this stall and not of
    // another one.
    EXPECT_EQ(World::FindObject("Noodles/Cook")->tag, "Busy");
    EXPECT_TRUE(World::FindObject("Noodles/Cook/Hat"));
    // An object that is switched off is still found by name.
    EXPECT_FALSE(World::FindObject("Sign")->IsActive());
    EXPECT_NEAR(World::FindObject("Noodles/Cook")->GetPosition().x, 2, 1e-5f);  // a metre before the stall
}

TEST_F(SceneFiles, EverybodyIsThereWhenTheFirstIsCreated)
{
    LoadScene("Yard");
    EXPECT_EQ(StallOf("Noodles").radio.Get(), World::FindObject("Radio"));  // the last of the file
    EXPECT_TRUE(StallOf("Noodles").radio);
}

TEST_F(SceneFiles, CopiesReferToTheirOwnParts)
{
    LoadScene("Yard");
    // Copies an object of the running scene, not a template. The original stays and is compared
    // with the copy below.
    SceneObject* copy = World::Instantiate(*StallOf("Noodles").object, {.position = glm::vec3(0, 0, 5)});
    Stall& stall = *copy->GetComponent<Stall>();
    EXPECT_EQ(stall.price, 8);
    // A reference to something inside the copied tree turns to the copy's own part, while one to
    // something outside, such as the neighbour, still leads to the same object.
    EXPECT_EQ(stall.cook->object->GetParent(), copy);
    EXPECT_EQ(stall.neighbour.Get(), &StallOf("Juice"));
    stall.onSold.Raise();
    stall.onOrdered.Raise({"soto"});
    // "good" is the word that data binds to onSold, and "soto" is the meal passed along with
    // onOrdered. Both reach the cook of the copy, and the original's cook hears nothing, so
    // bindings are redirected like references.
    EXPECT_EQ(stall.cook->heard, "good soto ");
    EXPECT_EQ(StallOf("Noodles").cook->heard, "");
    EXPECT_EQ(copy->GetPosition(), glm::vec3(0, 0, 5));
}

/// A customer who comments each sale in code.
struct Critic : Component
{
    // The cook must be set before the first sale, as it is used without a check.
    void Comment() { cook->Praise("but late"); }
    Ref<StallCook> cook;
};

TEST_F(SceneFiles, WhatDataHasBoundHearsFirstAndStays)
{
    LoadScene("Yard");
    Stall& stall = StallOf("Noodles");
    Critic* critic = World::AddObject("Critic")->AddComponent<Critic>();
    critic->cook = stall.cook;
    // Added in code after data has bound Praise, so a sale gives "good " first and "but late "
    // second.
    stall.onSold.Add(critic, &Critic::Comment);
    stall.onSold.Raise();
    EXPECT_EQ(stall.cook->heard, "good but late ");
    // Takes away only what code has added. The binding from data stays, so the next sale adds just
    // one more "good ".
    stall.onSold.RemoveAll();
    stall.onSold.Raise();
    EXPECT_EQ(stall.cook->heard, "good but late good ");
}

/// Notes when scenes come and go, and what is there then.
struct Traveller : Component
{
    void OnCreated() override
    {
        // Without this the component would go with the old scene and could not note the change to
        // the next.
        object->MakePersistent();
        World::sceneUnloaded.Add(this, &Traveller::Left);
        World::sceneLoaded.Add(this, &Traveller::Arrived);
    }
    void Left(const std::string& scene) { Note("left " + scene); }
    void Arrived(const std::string& scene) { Note("reached " + scene); }
    void Note(const std::string& event)
    {
        const auto isThere = [](const char* name) { return World::FindObject(name) ? std::string(" ") + name : ""; };
        // Asks in a fixed order, whatever the order in the scene. With Crepes and Radio there,
        // "left Yard" becomes the line "left Yard: Crepes Radio".
        diary += event + ':' + isThere("Noodles") + isThere("Crepes") + isThere("Radio") + '\n';
    }

    std::string diary;
};

TEST_F(SceneFiles, ANewSceneIsThereBeforeTheOldOneIsSaidToBeGone)
{
    Traveller* traveller = World::AddObject("Traveller")->AddComponent<Traveller>();
    World::LoadScene("Yard");
    // World::LoadScene only asks for the scene. It comes with the next frame, so nothing of it is
    // found yet.
    EXPECT_FALSE(World::FindObject("Noodles"));
    PlayFrame();
    World::LoadScene("Street");
    PlayFrame();
    // When "left Yard" is told, Crepes is already there and Noodles no longer is, so a listener
    // may look for the new scene's objects. The first load has no "left" line before it.
    EXPECT_EQ(traveller->diary, "reached Yard: Noodles Radio\n"
                                "left Yard: Crepes Radio\n"
                                "reached Street: Crepes Radio\n");
    EXPECT_EQ(World::GetSceneName(), "Street");
}

TEST_F(SceneFiles, ComeAndGoBesideOthersAndInTheBackground)
{
    LoadScene("Yard");
    World::AddScene("Street");
    PlayFrame();
    EXPECT_EQ(World::GetLoadedScenes(), (std::vector<std::string>{"Yard", "Street"}));
    // Only the objects of the named scene go, so Crepes from Street remains.
    World::RemoveScene("Yard");
    PlayFrame();
    EXPECT_FALSE(World::FindObject("Noodles"));
    EXPECT_TRUE(World::FindObject("Crepes"));

    const Ref<SceneLoading> loading = World::LoadSceneAsync("Yard");
    PlayFrame();  // which waits, so that each run of a test is the same
    // The result can still be read in the frame that finishes the loading. One frame later the
    // reference is empty, so it must be tested before it is used again.
    EXPECT_EQ(loading->progress, 1);
    EXPECT_TRUE(World::FindObject("Noodles"));
    PlayFrame();
    EXPECT_FALSE(loading);

    // In a live world loading may take several frames, so the test plays until progress is 1. It
    // leaves the loop at once, before the reference becomes empty.
    World::isLive = true;
    const Ref<SceneLoading> live = World::LoadSceneAsync("Street");
    while (live->progress < 1)
        PlayFrame();
    // Static as well, so it is put back for the tests that follow.
    World::isLive = false;
    EXPECT_TRUE(World::FindObject("Crepes"));
}

TEST_F(SceneFiles, NobodyWhoPlaysWaitsForWhatTheNextSceneNeeds)
{
    Oven::looks = 0;
    LoadScene("Yard");
    World::isLive = true;
    const Ref<SceneLoading> loading = World::LoadSceneAsync("Bakery");
    // Noodles is looked for before each further frame, because the old scene has to stay complete
    // until the oven of the new one is ready.
    for (; loading->progress < 1; PlayFrame())
        EXPECT_TRUE(World::FindObject("Noodles"));
    World::isLive = false;
    EXPECT_TRUE(World::FindObject("Oven"));
    // Exactly three looks mean that the oven was asked until it said true and not once more.
    EXPECT_EQ(Oven::looks, Oven::LooksUntilHot);
}

TEST_F(SceneFiles, AnUnknownOrBrokenSceneChangesNothing)
{
    // Must exist before the scenes are loaded, or their lines would be missed.
    const LogCatcher log;
    LoadScene("Yard");
    LoadScene("Yrad");
    LoadScene("Broken");
    EXPECT_EQ(World::GetSceneName(), "Yard");
    EXPECT_TRUE(World::FindObject("Noodles"));
    // The lines are indexed next, so a wrong count has to end the test here. The unknown scene
    // gives one line and the broken one two: the fault with its file, then the consequence.
    ASSERT_EQ(log.lines.size(), 3u);
    EXPECT_EQ(log.lines[0], "there is no scene Yrad");
    EXPECT_TRUE(log.lines[1].starts_with("tests/data/scenes/Broken.json: ")) << log.lines[1];
    EXPECT_EQ(log.lines[2], "scene Broken cannot be loaded, so the old one stays");
}

TEST_F(SceneFiles, ReportEachFaultWithItsPlace)
{
    // Some cases need objects that are really there. "Radio", for example, is found but has no
    // Stall, which is a different fault from "Soup", which is not found.
    LoadScene("Yard");
    // Each fault is the beginning of the expected message. The path in it names components by
    // class, children by name and the bindings of an event by their index from 0.
    const struct
    {
        const char* object;
        const char* fault;
    } cases[] = {
        {R"({"nam": "Soup"})", R"(json: has no field "nam")"},
        {R"({"name": 3})", "json: name must be a text"},
        {R"({"layer": 1.5})", "json: layer must be a whole number"},
        {R"({"isActive": 1})", "json: isActive must be true or false"},
        {R"({"position": [1, 2]})", "json: position must be a list of 3 numbers"},
        {R"({"position": {"x": 1, "w": 2}})", R"(json: position has no field "w")"},
        {R"({"template": "Stal"})", R"(json: template finds no template "Stal")"},
        {R"({"components": {}})", "json: components must be a list"},
        {R"({"components": [{"class": "Stal"}]})", "json: components/Stal finds no class Stal with a DESCRIBE"},
        {R"({"components": [{"class": "Stall", "price": "5"}]})",
         "json: components/Stall/price must be a whole number"},
        {R"({"components": [{"class": "Stall", "color": "red"}]})",
         R"(json: components/Stall/color must be a colour such as "#FF8000")"},
        {R"({"components": [{"class": "Stall", "neighbour": "Soup"}]})",
         R"(json: components/Stall/neighbour finds no object "Soup")"},
        {R"({"components": [{"class": "Stall", "neighbour": "Radio"}]})",
         "json: components/Stall/neighbour finds no Stall there"},
        {R"({"components": [{"class": "Stall", "onSold": [{"object": "Noodles/Cook", "call": "StallCook.Prais"}]}]})",
         "json: components/Stall/onSold/0 finds no operation StallCook.Prais"},
        {R"({"components": [{"class": "Stall", "onSold": [{"object": "Noodles/Cook", "call": "StallCook.Praise"}]}]})",
         R"(json: components/Stall/onSold must say "with" what to call StallCook.Praise)"},
        {R"({"components": [{"class": "Stall", "onSold": [{"call": "StallCook.Praise"}]}]})",
         R"(json: components/Stall/onSold/0 must name an "object", because no manager has StallCook.Praise)"},
        {R"({"components": [{"class": "Stall", "supplier": "Yrad"}]})",
         R"(json: components/Stall/supplier finds no scene "Yrad")"},
        {R"({"children": [{"name": "Hat", "size": 3}]})", R"(json: children/Hat has no field "size")"},
        {R"({"name": "Soup",})", "json: [json.exception.parse_error.101]"},
    };
    for (const auto& [json, fault] : cases)
    {
        SCOPED_TRACE(json);
        const auto faults = FaultsOf(
            [&]
            {
                // A fresh object for each case, so nothing of an earlier one can cause or hide a
                // fault.
                SceneObject object;
                FromJson(object, json);
            });
        // One mistake must give one message, without others that merely follow from it.
        ASSERT_EQ(faults.size(), 1u);
        // Compares only as many characters as the case gives, so the parser's own details after
        // "parse_error.101]" may vary. A message that is too short simply differs.
        EXPECT_EQ(faults[0].substr(0, std::string(fault).size()), fault);
    }
}
}  // namespace
