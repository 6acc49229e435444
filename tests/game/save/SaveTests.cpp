/*
 * Covers the save file on this device: what a new, old, newer or damaged one gives, what is
 * written back, and when that happens. Tests write the file before the game starts, because it is
 * read during the start, and read it after Loop::EndRun. StartAgain ends the run and begins
 * another, so what a test finds afterwards has been through the file. The manager of the save and
 * the GameManager both hold the money, and several tests are about keeping the two in step.
 */
#include "engine/base/Log.h"
#include "engine/data/Describe.h"
#include "engine/platform/GameWindow.h"
#include "game/core/GameManager.h"
#include "game/inventory/InventoryManager.h"
#include "game/save/OfflineDataManager.h"
#include "tests/GameTest.h"

#include <fmt/format.h>
#include <fstream>
#include <sstream>

namespace
{
class Saves : public GameTest
{
protected:
    static OfflineDataManager& GetSave() { return *OfflineDataManager::Instance(); }
    static GameManager& GetGame() { return *GameManager::Instance(); }

    void Start()
    {
        // A GameManager in an otherwise bare world is enough to have the save loaded; tests that
        // need more managers load the Canteen instead.
        World::AddObject("GameManager")->AddComponent<GameManager>();
        Play(0.1f);
    }
    void StartAgain()
    {
        Loop::EndRun();
        Start();
    }

    std::string ReadFile() const { return TextOf(GetPath()); }
    void WriteFile(const std::string& json) const { std::ofstream(GetPath()) << json; }

    // A file that does not exist gives an empty text, which some tests use to show that nothing
    // was written.
    static std::string TextOf(const std::string& path)
    {
        std::ostringstream text;
        text << std::ifstream(path).rdbuf();
        return text.str();
    }

private:
    std::string GetPath() const { return userFolder.path + "/BrellineMobile3.json"; }
};

TEST_F(Saves, KeepEveryMemberUnderItsNameAndInItsOrder)
{
    // Fixes the day, as the time of saving is part of the file.
    Platform::getLocalTime = [] { return std::chrono::local_days(std::chrono::year(2027) / 3 / 9); };
    std::string all = TextOf("tests/game/save/full-save.json");
    WriteFile(all);
    Start();
    GetSave().SaveAllData();
    Loop::EndRun();

    // The sample has line breaks for its readers, but the game writes a single line. The 5
    // characters replaced are t31 with its two quotes.
    std::erase(all, '\n');
    all.replace(all.find("\"t31\""), 5, "\"09-03-2027\"");
    EXPECT_EQ(ReadFile(), all);
}

TEST_F(Saves, BeginWithANewPlayer)
{
    Start();
    // Merely starting does not write a file yet.
    EXPECT_EQ(ReadFile(), "");
    const OfflineDataManager& save = GetSave();
    EXPECT_EQ(save.name, "default-name");
    EXPECT_EQ(save.currTime, 8);
    EXPECT_EQ(save.bgmVol, 0.75f);
    EXPECT_EQ(save.unlockedBrellineBaseList, std::vector<std::string>{"base-default"});
    EXPECT_EQ(GetGame().GetCurrency(CurrencyType::Lp), 0);
}

TEST_F(Saves, BeginInALanguageThatThePlayerKnows)
{
    struct Case
    {
        std::vector<std::string> known;
        Language spoken;
    };
    // The first language in the player's list that the game speaks wins: "jv" is passed over and
    // "id" comes before "en". If there is none, it is English.
    const Case cases[] = {
        {{}, Language::English}, {{"jv", "id", "en"}, Language::Indonesia}, {{"de", "en", "id"}, Language::English}};
    for (const auto& [known, spoken] : cases)
    {
        // The list is copied into the function, because Platform keeps that beyond this round of
        // the loop.
        Platform::getLanguages = [known = known] { return known; };
        StartAgain();
        EXPECT_EQ(GetSave().languageUsed, spoken);
    }
}

TEST_F(Saves, OfOlderVersionsLackMembers)
{
    // What the file lacks takes the value named below, while what it has, such as sfxVol, is kept.
    WriteFile(R"({"money": 12, "sfxVol": 0.5, "redeemedCodesList": ["resolution"]})");
    Start();
    EXPECT_EQ(GetSave().bgmVol, 0.75f);
    EXPECT_EQ(GetSave().sfxVol, 0.5f);
    EXPECT_EQ(GetSave().witchCurrRequestedIdx, -1);
    EXPECT_EQ(GetSave().maxBagSlot, 0);
    EXPECT_EQ(GetSave().resolution, 0);  // wherever it stands, the word counts as the member
}

TEST_F(Saves, ThatSomebodyHasSpoiltGiveWhatFitsAndAreKept)
{
    struct Case
    {
        const char* story;
        std::string json;
        float money;
        int adLevel;
        bool isSpoilt;
    };
    // A single member that does not fit loses only itself: money and adLevel are still read, and
    // bgmVol goes back to 0.75. If the text as a whole is no JSON, nothing is taken from it, not
    // even the 70 that stands before the cut.
    const Case cases[] = {
        {"all is well", R"({"money": 70, "adLevel": 3})", 70, 3, false},
        {"one number is infinite, others are texts",
         R"({"money": 70, "moneyMp": 1e999, "bgmVol": "a", "adLevel": 3, "adProgress": ""})", 70, 3, true},
        {"it is a picture", "\x89PNG\r\n", 0, 1, true},
        {"it was cut off", R"({"money": 70, "adLevel)", 0, 1, true},
    };
    for (const auto& [story, json, money, adLevel, isSpoilt] : cases)
    {
        SCOPED_TRACE(story);
        // Each case has a folder to itself, so the file set aside is called damaged-1 every time.
        const TemporaryFolder folder;
        Platform::SetUserFolder(folder.path);
        std::ofstream(folder.path + "/BrellineMobile3.json") << json;
        const LogCatcher log;
        Start();
        EXPECT_EQ(GetSave().money, money);
        EXPECT_EQ(GetSave().adLevel, adLevel);
        EXPECT_EQ(GetSave().bgmVol, 0.75f);
        // One message for each file, even where three members do not fit.
        EXPECT_EQ(log.lines.size(), isSpoilt ? 1 : 0);
        GetSave().SaveAllData();
        Loop::EndRun();
        // The copy must be exactly what was there, since the save made above has replaced the
        // original.
        EXPECT_EQ(TextOf(folder.path + "/BrellineMobile3.json.damaged-1"), isSpoilt ? json : "");
    }
}

/// The player has been on another device, where the game is newer already.
TEST_F(Saves, KeepWhatOnlyANewerVersionKnows)
{
    // None of these IDs exists in this version. They stand in the lists of several managers, each
    // of which has to hand back what it cannot use. The umlaut and the 0.1 must come back as they
    // were written.
    const std::string quest = R"({"questID":"tomorrow-1","currProgress":2,"isClaimed":false})",
                      item = R"({"ItemID":"item-of-tomorrow","ItemSlot":2,"ItemProperties":"blue"})",
                      ground = R"({"ItemID":"item-of-tomorrow","LocalPosition":{"x":1,"y":0,"z":2},)"
                               R"("LocalEulerAngle":{"x":0,"y":0,"z":0},"ItemPropeties":"red"})",
                      cooldown = R"({"cooldownID":"rest-of-tomorrow","timer":3})",
                      member = R"("gamesOfTomorrow":[{"name":"Übermorgen","best":0.1}])";
    WriteFile(R"({"questDataList":[)" + quest + R"(],"globalBagItemsList":[)" + item
              + R"(],"chestDataList":[{"ChestID":"chest-canteen-1","ListChestItem":[)" + item
              + R"(]}],"groundItemsList":[{"sceneName":"Canteen","groundItemList":[)" + ground
              + R"(]}],"cooldownsList":[)" + cooldown + "]," + member + '}');
    // The second round reads what the first has written, so a loss that only shows on the way back
    // in is found as well.
    for (int starts = 0; starts < 2; ++starts)
    {
        LoadScene("Canteen");
        Play(0.5f);
        GetSave().SaveAllData();
        Loop::EndRun();
    }
    const std::string saved = ReadFile();
    // The same item is in the bag and in a chest, so it is searched for together with the name of
    // its list. Alone, one of the two would hide the loss of the other.
    for (const std::string& kept :
         {quest, R"("globalBagItemsList":[)" + item, R"("ListChestItem":[)" + item, ground, cooldown, member})
        EXPECT_NE(saved.find(kept), std::string::npos) << kept;
}

TEST_F(Saves, PutWhatHandsCannotHoldIntoTheBag)
{
    std::string items;
    // slot / 2 gives ten balls for the slots 0 to 4, two for each. The hands keep 8 of them, and
    // the other 2 must turn up in the bag rather than vanish.
    for (int slot = 0; slot < 10; ++slot)
        items += (slot > 0 ? "," : "") + fmt::format(R"({{"ItemID":"item-ball","ItemSlot":{}}})", slot / 2);
    WriteFile(R"({"handItemsList":[)" + items + "]}");
    LoadScene("Canteen");
    Play(0.5f);
    InventoryManager& inventory = *InventoryManager::Instance();
    EXPECT_EQ(inventory.hand.GetItemStock("item-ball"), 8);
    EXPECT_EQ(inventory.globalBag.GetItemStock("item-ball"), 2);
    inventory.DestroyItemTypeAll("item-ball");
    Play(0.1f);
}

TEST_F(Saves, KeepTheMoneyWheneverItChanges)
{
    // Amounts below zero count as 0 when they are read, so 1500 are added to 0 and not to -20. The
    // tickets go from 3 to 2.
    WriteFile(R"({"money": -20, "moneyMp": -1, "moneyTicket": 3})");
    Start();
    EXPECT_EQ(GetGame().GetCurrency(CurrencyType::Lp), 0);
    EXPECT_EQ(GetGame().GetCurrency(CurrencyType::Crystal), 0);
    // Nobody asks for a save after this; the change alone has to reach the file.
    GetGame().AddCurrency(CurrencyType::Lp, 1500);
    GetGame().AddCurrency(CurrencyType::Ticket, -1);
    StartAgain();
    EXPECT_EQ(GetGame().GetCurrency(CurrencyType::Lp), 1500);
    EXPECT_EQ(GetGame().GetCurrency(CurrencyType::Ticket), 2);
}

TEST_F(Saves, LoseNothingWhereASceneLacksItsGameManager)
{
    WriteFile(R"({"money": 70})");
    const LogCatcher log;
    // No GameManager has been added, so asking for it makes an empty one, which has never seen the
    // 70 in the file. Its 5 must not be saved over them.
    GetGame().SetCurrency(CurrencyType::Lp, 5);
    Play(0.1f);
    GetSave().SaveAllData();
    EXPECT_EQ(log.lines, std::vector<std::string>{"GameManager is missing here, so an empty one is made"});
    StartAgain();
    EXPECT_EQ(GetGame().GetCurrency(CurrencyType::Lp), 70);
}

TEST_F(Saves, AreMadeWhenThePlayerLeavesButNotBeforeTheLastOneIsRead)
{
    WriteFile(R"({"money": 70})");
    World::AddObject("GameManager")->AddComponent<GameManager>();
    // The save manager exists now, but no frame has run and the file has not been read. Saving at
    // this moment would replace the 70 with the values of a new player.
    GetSave();
    GameWindow::closeRequested.Raise();
    StartAgain();
    EXPECT_EQ(GetSave().money, 70);

    // Once the file is read, both closing the window and putting the game away have to save
    // without being asked.
    for (const auto& [end, pet] :
         {std::pair(&GameWindow::closeRequested, "pet-dog"), {&GameWindow::putAway, "pet-cat"}})
    {
        GetSave().equippedPet = pet;
        end->Raise();
        StartAgain();
        EXPECT_EQ(GetSave().equippedPet, pet);
    }
}

TEST_F(Saves, ComeByThemselvesEveryFewSecondsOfPlay)
{
    Start();
    Play(4);
    // After about 4 seconds there is no file yet, and after 6 there must be one.
    EXPECT_FALSE(std::filesystem::exists(userFolder.path + "/BrellineMobile3.json"));
    Play(2);
    GetSave().LoadDataOffline();  // which waits for what is being written
    EXPECT_TRUE(std::filesystem::exists(userFolder.path + "/BrellineMobile3.json"));
}

TEST_F(Saves, HoldWhatEachSceneHasLeft)
{
    Start();
    OfflineDataManager& save = GetSave();
    // Chests are matched by their ID, so each scene can hand in its own without losing those of
    // the others. The second list from the village replaces the chair with an empty chest, and no
    // ID appears twice.
    save.MergeChests({{"chest-village-1", {{{{"item-chair"}, 1}, ""}}}, {"chest-village-2"}});
    save.MergeChests({{"chest-canteen-1"}});
    save.MergeChests({{"chest-village-1"}, {"chest-village-2"}});
    EXPECT_EQ(ToJson(save.chestDataList), R"([{"ChestID":"chest-canteen-1","ListChestItem":[]},)"
                                          R"({"ChestID":"chest-village-1","ListChestItem":[]},)"
                                          R"({"ChestID":"chest-village-2","ListChestItem":[]}])");

    save.SaveEventTimer({{"events-school", 1}, {"events-city", 2}});
    // A known group keeps its place and takes the new time, here 1 becomes 4. A new one is added
    // at the end, and the city is left as it was.
    save.SaveEventTimer({{"events-village", 3}, {"events-school", 4}});
    EXPECT_EQ(ToJson(save.eventTimerList), R"([{"eventGroupID":"events-school","timer":4},)"
                                           R"({"eventGroupID":"events-city","timer":2},)"
                                           R"({"eventGroupID":"events-village","timer":3}])");

    save.SaveListItemGround("Village", {{{{"item-ball"}}}});
    save.SaveListItemGround("Canteen", {});
    // An empty list and no list differ: the Canteen was saved with nothing on its ground, whereas
    // nothing was ever saved for the City, which gives nullptr.
    EXPECT_EQ(save.GetListItemGroundThisScene("Village")->size(), 1);
    EXPECT_TRUE(save.GetListItemGroundThisScene("Canteen")->empty());  // she has taken everything away
    EXPECT_EQ(save.GetListItemGroundThisScene("City"), nullptr);
}

TEST_F(Saves, StartANewPlayerAfterAReset)
{
    Start();
    GetGame().SetCurrency(CurrencyType::Lp, 500);
    // From here until the next start the old 500 must not get back into the file, although the
    // GameManager still has them.
    GetSave().ResetAllData(/*save*/ true);
    GetSave().SaveAllData();  // the scene still knows the old player
    StartAgain();
    EXPECT_EQ(GetGame().GetCurrency(CurrencyType::Lp), 0);

    GetGame().SetCurrency(CurrencyType::Lp, 500);
    GetSave().LogOut();
    // Closing the window saves, as tested above, but after logging out that must not bring the old
    // player back.
    GameWindow::closeRequested.Raise();
    StartAgain();
    EXPECT_EQ(GetGame().GetCurrency(CurrencyType::Lp), 0);
}
}  // namespace
