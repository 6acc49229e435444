/*
 * Settles which of two saves counts, the one on this device or the one in the cloud, and what
 * happens to the other. Both lie in the temporary user folder: the local one as a file, the cloud
 * as a map of names to texts in cloud/texts.json. Prepare ends the run and lays out both, Start
 * begins a new run in a scene, and Play lets time pass until the cloud answers after
 * CloudStore::answerTime. Most tests tell the saves apart by their money, while
 * brellineTotalRating decides between them. Whoever wants to read the cloud file after a save ends
 * the run first or gives it time.
 */
#include "engine/base/Log.h"
#include "engine/data/Describe.h"
#include "engine/platform/CloudStore.h"
#include "engine/platform/Preferences.h"
#include "game/core/GameManager.h"
#include "game/core/travel/SceneLoadManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/ui/popups/UIUtilityManager.h"
#include "tests/PlayerHands.h"

#include <fstream>
#include <regex>
#include <sstream>

namespace
{
class CloudSaves : public PlayedGame
{
protected:
    ~CloudSaves() override
    {
        // These are static and outlast the test, so they are set back for the tests that follow.
        CloudStore::answerTime = 0.3f;
        CloudStore::isReachable = true;
    }

    static OfflineDataManager& GetSave() { return *OfflineDataManager::Instance(); }

    /// What lies on this device, and what another one has put into the cloud.
    void Prepare(const std::string& here, const std::string& there) const
    {
        // The run has to end before the folder is emptied, so that the old game does not go on
        // working with files that are replaced here.
        Loop::EndRun();
        std::filesystem::remove_all(userFolder.path);
        std::filesystem::create_directories(userFolder.path + "/cloud");
        // An empty text means that there is no save at all, not that there is an empty file.
        if (!here.empty())
            std::ofstream(userFolder.path + "/BrellineMobile3.json") << here;
        // The save is a text within the map, so its JSON is escaped once more inside the JSON of
        // the cloud.
        if (!there.empty())
            std::ofstream(userFolder.path + "/cloud/texts.json")
                << ToJson(std::map<std::string, std::string>{{"VantrellBrellineSimulator", there}});
    }
    std::string ReadCloud() const
    {
        std::ostringstream json;
        json << std::ifstream(userFolder.path + "/cloud/texts.json").rdbuf();
        std::map<std::string, std::string> texts;
        FromStoredJson(texts, json.str());
        // Gives an empty text if the cloud has no such entry.
        return texts["VantrellBrellineSimulator"];
    }

    void Start(const std::string& scene)
    {
        StartAgain();
        Preferences::SetNumber("SettingData", 1);  // else the settings would be as new
        LoadScene(scene);
        GetSave();
    }
};

TEST_F(CloudSaves, AreSpelledInTheirOwnWay)
{
    // 29105 seconds are 8 hours, 5 minutes and 5 seconds, which gives the 08:05:05 expected below.
    Platform::getLocalTime = []
    { return std::chrono::local_days(std::chrono::year(2027) / 3 / 9) + std::chrono::seconds(29105); };
    std::ostringstream file;
    file << std::ifstream("tests/game/save/full-save.json").rdbuf();
    Prepare(file.str(), "");
    Start("MainMenu");
    Play(0.5f);
    GetSave().SaveAllData({.toCloud = true});
    Loop::EndRun();

    std::string all = file.str();
    // Turns the full local save into what the cloud should hold. The order matters: members that
    // stay on the device are removed line by line, which needs the line breaks that the next step
    // takes out. The last pattern covers both spellings, "ItemProperties" and "ItemPropeties",
    // which become one in the cloud.
    for (const auto& [here, there] : std::vector<std::pair<const char*, const char*>>{
             {"\"(isGuestSignIn|npcComplexity|randomizedRedeemCodesList)\":.*\n", ""},
             {"\n", ""},
             {"\"t31\"", "\"09-03-2027 08:05:05\""},
             {"\"ItemID\"", "\"itemID\""},
             {"\"ItemSlot\"", "\"itemSlot\""},
             {"\"ItemPrope(r?)ties\"", "\"itemProperties\""}})
        all = std::regex_replace(all, std::regex(here), there);
    EXPECT_EQ(ReadCloud(), all);
}

TEST_F(CloudSaves, TakeThePlaceOfTheRecordOnlyIfMoreHasBeenEarned)
{
    struct Case
    {
        const char* story;
        std::string here, there, scene;
        float money;
    };
    const std::string here = R"({"money": 1, "brellineTotalRating": 10, "timeStamp": "09-03-2027"})";
    // Money tells whose save was taken, 1 for this device and 2 for the cloud. The rating decides:
    // 10.5 beats 10, but an equal 10 leaves the local save in place. A device without a save takes
    // even a rating of 0. Outside the main menu, or if the cloud text cannot be read completely,
    // 99 does not help either.
    const Case cases[] = {
        {"more was earned there", here, R"({"money": 2, "brellineTotalRating": 10.5})", "MainMenu", 2},
        {"this device is new", "", R"({"money": 2, "brellineTotalRating": 0})", "MainMenu", 2},
        {"the same was earned", here, R"({"money": 2, "brellineTotalRating": 10})", "MainMenu", 1},
        {"she plays already", here, R"({"money": 2, "brellineTotalRating": 99})", "Canteen", 1},
        {"there is none", here, "", "MainMenu", 1},
        {"it was cut off", here, R"({"money": 2, "brellineTotalRating": 99)", "MainMenu", 1},
        {"it does not fit", here, R"({"money": "2", "brellineTotalRating": 99})", "MainMenu", 1},
    };
    for (const auto& [story, here, there, scene, money] : cases)
    {
        SCOPED_TRACE(story);
        const LogCatcher log;
        Prepare(here, there);
        Start(scene);
        // Longer than the 0.3 seconds that the cloud takes to answer.
        Play(0.6f);
        EXPECT_EQ(GetSave().money, money);
        EXPECT_FALSE(UIUtilityManager::IsLoaderShown());
        // Without the cloud, the second start can only know what the first one has written to the
        // device.
        CloudStore::isReachable = false;
        Start("MainMenu");
        PlayFrame();
        EXPECT_EQ(GetSave().money, money);  // it is the local one now
        CloudStore::isReachable = true;
    }
}

TEST_F(CloudSaves, ThatAreDamagedAreKeptAsideAndToldOfOnce)
{
    const std::string all = userFolder.path + "/cloud/texts.json";
    const struct
    {
        const char* what;
        float answerTime;  // before or after the menu shows
        bool isAllCutOff;
        std::string keptAs;
    } cases[] = {
        {"the copy", 0.3f, false, "VantrellBrellineSimulator-unreadable"},
        {"the copy, later", 1, false, "VantrellBrellineSimulator-unreadable"},
        {"all that is there", 0.3f, true, all + ".damaged-1"},
    };
    for (const auto& [what, answerTime, isAllCutOff, keptAs] : cases)
    {
        SCOPED_TRACE(what);
        const std::string notice = "Your saved game in the cloud is damaged and cannot be read. What is on this device "
                                   "is safe, and you play on from that. The damaged one stays in the cloud as "
                                   + keptAs + ".";
        const LogCatcher log;
        // The cloud save is well-formed, but its money is a text where a number belongs.
        Prepare(R"({"money": 1, "timeStamp": "09-03-2027"})", R"({"money": "2", "brellineTotalRating": 99})");
        // 20 bytes end in the middle of the map, so that no entry can be read from it any more.
        if (isAllCutOff)
            std::filesystem::resize_file(all, 20);
        CloudStore::answerTime = answerTime;
        Start("MainMenu");
        Play(1.5f);
        EXPECT_TRUE(player.Sees(notice));
        player.ClickOn("OK");
        Play(0.5f);
        // This puts a good save into the cloud. The damaged one must survive that, and the next
        // start has nothing left to complain about.
        GetSave().SaveAllData({.toCloud = true});
        EXPECT_TRUE(isAllCutOff ? std::filesystem::exists(keptAs) : !CloudStore::Read(keptAs).empty());
        Start("MainMenu");
        Play(1.5f);
        EXPECT_FALSE(player.Sees(notice));
        // One line for both starts together.
        EXPECT_EQ(log.lines.size(), 1);
    }
}

TEST_F(CloudSaves, LeaveHerProgressWhenLevelsHaveBecomeCheaper)
{
    // Both sides begin with the same very high rating, so neither is ahead of the other.
    const std::string both = R"({"money": 1, "brellineTotalRating": 1e7, "timeStamp": "09-03-2027"})";
    Prepare(both, both);
    Start("Canteen");
    Play(0.1f);
    GameManager::Instance()->SetCurrency(CurrencyType::Lp, 5);
    GetSave().SaveAllData({.toCloud = true});
    Start("MainMenu");
    Play(0.6f);
    // Money was 1 in both old saves. A 1 here would mean that the old state had come back after
    // playing and saving.
    EXPECT_EQ(GetSave().money, 5);
}

TEST_F(CloudSaves, BringTheirSettingsButLeaveWhatBelongsToTheDevice)
{
    // Its values differ at first from those in the cloud, so a match later proves that the events
    // were raised.
    struct Listener : Entity
    {
        float music = 0;
        Language language = Language::English;
    } listener;
    // npcComplexity and the redeem codes stand only in the local save and must still be there
    // after the cloud save has been taken. "ofTomorrow" is a member that this game does not know.
    Prepare(R"({"npcComplexity": 0, "randomizedRedeemCodesList": [{"rewardID": "a", "randomizedRedeemCode": "b"}]})",
            R"({"ofTomorrow": 1, "brellineTotalRating": 1, "bgmVol": 0.25, "languageUsed": 1, "currTime": 30,
                    "handItemsList": [{"itemID": "item-ball", "itemSlot": 3, "itemProperties": "red"}]})");
    Start("MainMenu");
    PlayFrame();
    // Added after the start but before the answer at 0.3 seconds, so that the listener hears just
    // what the cloud changes.
    GetSave().onBGMValueChanged.Add(&listener, [&](float volume) { listener.music = volume; });
    GetSave().onLanguagedChanged.Add(&listener, [&](Language language) { listener.language = language; });
    Play(0.5f);
    EXPECT_EQ(listener.music, 0.25f);
    EXPECT_EQ(listener.language, Language::Indonesia);
    // The hours go round after 24, so 30 becomes 6.
    EXPECT_EQ(GetSave().currTime, 6);
    // The cloud spells "itemID", the local save "ItemID"; reading accepts the one and writing here
    // gives the other.
    EXPECT_EQ(ToJson(GetSave().handItemsList), R"([{"ItemID":"item-ball","ItemSlot":3,"ItemProperties":"red"}])");
    EXPECT_EQ(GetSave().npcComplexity, 0);
    EXPECT_EQ(GetSave().randomizedRedeemCodesList.size(), 1);
    GetSave().SaveAllData({.toCloud = true});
    Loop::EndRun();
    EXPECT_NE(ReadCloud().find(R"("ofTomorrow":1)"), std::string::npos);  // from a newer version
}

TEST_F(CloudSaves, KeepOnlyThoseWaitingWhoMayGainByIt)
{
    struct Case
    {
        const char* story;
        bool isPhone, hasSave;
        float answerTime;
        bool isWaiting;
    };
    // The loader is looked at after 0.6 seconds. An answer at 0.3 is in by then, one at 2 is not.
    // With a save of her own she waits only on a phone, without one she waits on other devices
    // too. The 1000 seconds stand for no answer at all.
    const Case cases[] = {
        {"the answer comes before the menu", true, false, 0.3f, false},
        {"a new player might have played elsewhere", false, false, 2, true},
        {"she goes on with her own save", false, true, 2, false},
        {"on phones devices change more often", true, true, 2, true},
        {"there is no answer", true, false, 1000, true},
    };
    for (const auto& [story, isPhone, hasSave, answerTime, isWaiting] : cases)
    {
        SCOPED_TRACE(story);
        Platform::isPhone = isPhone;
        CloudStore::answerTime = answerTime;
        Prepare(hasSave ? R"({"timeStamp": "09-03-2027"})" : "", "");
        Start("MainMenu");
        Play(0.6f);
        EXPECT_EQ(UIUtilityManager::IsLoaderShown(), isWaiting);
        // The wait has a limit: even if nothing ever comes, the loader is gone after 10.7 seconds
        // in all.
        Play(10.1f);
        EXPECT_FALSE(UIUtilityManager::IsLoaderShown());
    }
}

TEST_F(CloudSaves, ThatComeTooLateAreNeitherTakenNorLost)
{
    const std::string better = R"({"money": 2, "brellineTotalRating": 99})";
    Prepare("", better);
    CloudStore::answerTime = 0.4f;
    Start("MainMenu");
    // She presses play after 0.2 seconds, while the answer takes 0.4 and so arrives when she has
    // already left the menu.
    Play(0.2f);
    SceneLoadManager::Instance()->MainMenuPlayBtn();
    Play(7);
    EXPECT_FALSE(SceneLoadManager::IsInLoading() || UIUtilityManager::IsLoaderShown());
    GameManager::Instance()->SetCurrency(CurrencyType::Lp, 5);
    // The save she has just made must not overwrite the better one in the cloud, which she has
    // never been offered.
    GetSave().ManualSave();
    Play(3);
    EXPECT_EQ(GetSave().money, 5);
    EXPECT_EQ(ReadCloud(), better);

    // In the menu again the cloud save is compared anew, and its rating of 99 wins.
    Start("MainMenu");
    Play(0.5f);
    EXPECT_EQ(GetSave().money, 2);
}

TEST_F(CloudSaves, EndWithAResetButNotWhenSheLogsOut)
{
    Prepare("", R"({"money": 2, "brellineTotalRating": 99})");
    Start("MainMenu");
    Play(0.5f);
    // Logging out clears the device only, so the next start fetches the cloud save again. After
    // the reset further down, nothing may come back from there.
    GetSave().LogOut();
    EXPECT_EQ(GetSave().money, 0);
    Start("MainMenu");
    Play(0.5f);
    EXPECT_EQ(GetSave().money, 2);

    GetSave().ResetAllData(/*save*/ true);
    Start("MainMenu");
    Play(0.5f);
    EXPECT_EQ(GetSave().money, 0);
}

TEST_F(CloudSaves, AreLeftAloneWhereTheDeviceKeepsToItself)
{
    const std::string better = R"({"money": 2, "brellineTotalRating": 99})";
    Prepare("", better);
    Start("MainMenu");
    // Set before the cloud can answer. From then on even a reset, which reaches the cloud in the
    // test above, must leave the text there untouched.
    GetSave().localSaveOnly = true;
    Play(1);
    GetSave().ResetAllData(/*save*/ true);
    Loop::EndRun();
    EXPECT_EQ(ReadCloud(), better);
}
}  // namespace
