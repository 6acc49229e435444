/*
 * The tests load small JSON tables into the text library, switch the player's language, and check
 * what comes back from direct lookups, from a label on screen, from ids read out of data, and from
 * objects that are switched on per language. The library and the language are reached through
 * singletons, which is why the fixture's helpers are static. A changed language or label field is
 * picked up when the next frame is played, so Speak is followed by PlayFrame wherever a component
 * is checked; a plain lookup sees it at once.
 */
#include "engine/data/DataNode.h"
#include "engine/scene/Describe.h"
#include "game/save/OfflineDataManager.h"
#include "game/ui/localisation/LanguageLibraryManager.h"
#include "game/ui/localisation/LanguageObjectActivator.h"
#include "game/ui/localisation/LanguageText.h"
#include "tests/DataFaults.h"
#include "tests/GameTest.h"

namespace
{
class LanguageTexts : public GameTest
{
protected:
    LanguageTexts()
    {
        OfflineDataManager::Instance();
        PlayFrame();
    }

    static std::vector<std::string> ReadTable(const std::string& json)
    {
        // A faulty table does not stop the load: the faults come back as strings, and the good
        // entries can still be looked up afterwards.
        return FaultsOf([&] { LanguageLibraryManager::Instance()->Add(DataNode::FromText(json, "table")); });
    }
    static std::string GetText(const std::string& id) { return LanguageLibraryManager::GetText(id); }
    static void Speak(Language language) { OfflineDataManager::Instance()->SetLanguageUsed(language); }
};

TEST_F(LanguageTexts, AreInTheLanguageOfThePlayer)
{
    // Faults are located by group and index counted from 0, so Food/1 is the second entry. Ids
    // share one space over all groups, so "egg" under "Other things" collides with the one under
    // "Food".
    EXPECT_EQ(
        ReadTable(R"({
                  "Food": [
                      { "StringID": "egg", "English": "Egg", "Indonesia": "Telur" },
                      { "English": "Nobody's", "Indonesia": "Bukan siapa-siapa" },
                      { "StringID": "ice", "English": "Ice" }
                  ],
                  "Other things": [
                      { "StringID": "egg", "English": "Head", "Indonesia": "Kepala" },
                      { "StringID": "chair", "English": "Chair", "Indonesia": "Kursi" }
                  ]
              })"),
        (std::vector<std::string>{"table: Food/1 has no StringID", "table: Food/2 has no Indonesia",
                                  "table: Other things/0 There's a duplicate in LanguageLibrary with StringID 'egg'"}));
    // The first entry with an id wins, so the duplicate's "Head" must not appear.
    EXPECT_EQ(GetText("egg"), "Egg");
    Speak(Language::Indonesia);
    EXPECT_EQ(GetText("egg"), "Telur");
    // An id that exists without a text in this language gives an empty string, neither the English
    // text nor the "NOT FOUND" message.
    EXPECT_EQ(GetText("ice"), "");
    EXPECT_EQ(GetText("chair"), "Kursi");
    EXPECT_EQ(LanguageLibraryManager::GetText("chair", Language::English), "Chair");

    const LogCatcher log;
    EXPECT_EQ(GetText(""), "KEY NULL!");
    EXPECT_EQ(GetText("Egg"), "KEY <Egg> NOT FOUND!");
    EXPECT_EQ(GetText("Egg"), "KEY <Egg> NOT FOUND!");
    // The empty id is answered without a log line, and an unknown id asked for twice is logged
    // once. Ids are case-sensitive: "egg" is there, "Egg" is not.
    EXPECT_EQ(log.lines, std::vector<std::string>{"there is no text Egg"});
}

TEST_F(LanguageTexts, AreShownWithTheirValues)
{
    ReadTable(R"({"All": [{
        "StringID": "trade",
        "English": "{a} for {b}, {a}!",
        "Indonesia": "{b} jadi {a}"
    }]})");
    auto& label = *World::AddObject("label")->AddComponent<LanguageText>();
    // The pairs are applied in order, each to the result of the one before: "{a} for {b}, {a}!"
    // becomes "two {b} for {b}, two {b}!" and then "two eggs for eggs, two eggs!". The empty key
    // changes nothing. Prefix and postfix are added last, so the "{b}" in the postfix stays.
    label.SetStringIDText("trade", {{"{a}", "two {b}"}, {"{b}", "eggs"}, {"", "?"}}, "<", " {b}>");
    EXPECT_EQ(label.text, "<two eggs for eggs, two eggs! {b}>");
    Speak(Language::Indonesia);
    label.postfixString = ".";
    PlayFrame();
    EXPECT_EQ(label.text, "<eggs jadi two eggs.");

    const LogCatcher log;
    label.StringID = "gift";
    PlayFrame();
    // The message for an unknown id comes without the prefix and postfix.
    EXPECT_EQ(label.text, "KEY <gift> NOT FOUND!");
    // An empty id leaves the old text standing.
    label.SetStringIDText("");
    EXPECT_EQ(label.text, "KEY <gift> NOT FOUND!");
    label.StringID = "trade";
    // A text set directly must outlast the next frame, although StringID has just been changed to
    // one that exists.
    label.SetText("of its own");
    PlayFrame();
    EXPECT_EQ(label.text, "of its own");
}

TEST_F(LanguageTexts, ThatDataNamesAreThere)
{
    ReadTable(R"({"All": [{ "StringID": "egg", "English": "Egg", "Indonesia": "Telur" }]})");
    std::vector<TextID> ids;
    // The empty id at index 1 is allowed and means no text; only "eg" at index 2 is a fault.
    EXPECT_EQ(FaultsOf([&] { FromJson(ids, R"(["egg", "", "eg"])"); }),
              std::vector<std::string>{"json: 2 finds no text \"eg\""});
}

TEST_F(LanguageTexts, ThatArePaintedChangeAsObjects)
{
    const SceneObject* const english = World::AddObject("OPEN");
    const SceneObject* const indonesian = World::AddObject("BUKA");
    SceneObject* const sign = World::AddObject("sign");
    const auto fill = [&](const std::string& sets)
    {
        // The sign is off while the component is added and filled, so that its list is complete
        // when it is switched on.
        sign->SetActive(false);
        FromJson(*sign->AddComponent<LanguageObjectActivator>(), R"({"languageObjectList": )" + sets + '}');
        sign->SetActive(true);
    };
    const auto expectShown = [&](bool isEnglishShown, bool isIndonesianShown)
    {
        PlayFrame();
        EXPECT_EQ(english->IsActive(), isEnglishShown);
        EXPECT_EQ(indonesian->IsActive(), isIndonesianShown);
    };
    fill(R"([{"language": "Indonesia", "objectsToActivate": ["BUKA", ""]},
             {"language": "English", "objectsToActivate": ["OPEN"]}])");
    expectShown(true, false);
    Speak(Language::Indonesia);
    expectShown(false, true);
    sign->SetActive(false);
    Speak(Language::English);
    // A sign that is off does not follow the language; it catches up once it is on again.
    expectShown(false, true);
    sign->SetActive(true);
    expectShown(true, false);
}
}  // namespace
