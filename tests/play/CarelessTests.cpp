/*
 * Plays the game at random, then checks that it can still be played and that nothing is lost by
 * quitting. Each round puts the player at some quest, does up to forty random deeds, answers
 * whatever is still open, checks view, sound and controls, and starts the game again from its
 * save. All choices come from Chance, so a seed repeats a run, and Note keeps the latest deeds to
 * explain a failure. The order matters: the checks need the player and the screens to be there,
 * which ComeToRest waits for.
 */
#include "engine/audio/Audio.h"
#include "engine/audio/AudioSource.h"
#include "engine/base/Log.h"
#include "engine/data/Describe.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Control.h"
#include "engine/ui/Screens.h"
#include "game/activities/board/MadingManager.h"
#include "game/core/GameInputManager.h"
#include "game/core/GameManager.h"
#include "game/core/clock/DayNightManager.h"
#include "game/core/items/DataManager.h"
#include "game/core/travel/SceneLoadManager.h"
#include "game/events/NPCEventBaseClass.h"
#include "game/interaction/OnTriggerGiveItem.h"
#include "game/interaction/PlayerScript.h"
#include "game/interaction/Punchable.h"
#include "game/inventory/InventoryManager.h"
#include "game/npcs/NPCControllerScript.h"
#include "game/npcs/NPCDeliveryReceiver.h"
#include "game/npcs/NPCMiniQuest.h"
#include "game/npcs/NPCQuestScript.h"
#include "game/npcs/OnTriggerEnterNPCQuest.h"
#include "game/pets/PetData.h"
#include "game/pets/PetDataManager.h"
#include "game/quests/BaseStorySceneInstance.h"
#include "game/quests/QuestManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/story/fights/StoryBoss.h"
#include "game/ui/popups/PopUpWindow.h"
#include "game/ui/popups/ScreenFade.h"
#include "game/ui/screens/GameUIScreensManager.h"
#include "tests/play/VisitedGame.h"

#include <algorithm>
#include <cstdlib>
#include <deque>
#include <fmt/ranges.h>
#include <fstream>
#include <nlohmann/json.hpp>

using glm::vec2;
using glm::vec3;

namespace
{
/// All keys and buttons that do something.
std::vector<std::string> ReadControls()
{
    // A set drops controls that serve several actions and sorts the rest, so equal seeds pick
    // equal keys. An entry is either the name itself or an object that holds it under "control".
    std::set<std::string> controls;
    std::ifstream file("data/input.json");
    const auto actions = nlohmann::json::parse(file, nullptr, /*allow_exceptions*/ true, /*ignore_comments*/ true);
    for (const auto& action : actions)
        for (const auto& entry : action)
            controls.insert(entry.is_string() ? entry.get<std::string>() : entry["control"].get<std::string>());
    // Sticks, triggers, touches and mouse movements are not simply pressed and let go, so
    // PressAnything could do nothing with them.
    const auto cannotBePressed = [](const std::string& control)
    {
        const bool isMoved = control.ends_with("Stick") || control == "Gamepad/LT" || control == "Gamepad/RT";
        return isMoved || control.starts_with("Touch/") || control == "Mouse/Motion" || control == "Mouse/Wheel"
               || control == "Mouse/Drag";
    };
    std::erase_if(controls, cannotBePressed);
    return {controls.begin(), controls.end()};
}

/// Somebody who presses everything at the wrong moment, leaves in the middle and pulls the plug.
class Careless : public VisitedGame
{
protected:
    /// All that had to be over.
    static void HavePlayedBefore(const QuestNPC& next)
    {
        std::vector<Quest_Data>& played = OfflineDataManager::Instance()->questDataList;
        for (const QuestData& quest : QuestManager::Instance()->GetAllQuestDatas())
        {
            const std::string& questID = quest.quest->QuestID;
            // A quest comes earlier if it names this one as its successor, or if this one waits
            // for it to be done before it shows.
            const bool isBefore = quest.quest->NextQuestID == next.QuestID
                                  || std::ranges::count(next.showOnQuestLogWhenTheseQuestsDone, questID) > 0;
            // Each quest is noted before its own forerunners are looked for, and a noted one is
            // skipped, so the search ends even if quests refer to each other in a circle. If A
            // leads to B and B to C, asking for C notes B and then A.
            if (!isBefore || std::ranges::count(played, questID, &Quest_Data::questID) > 0)
                continue;
            played.push_back({questID, 1, true});
            HavePlayedBefore(*quest.quest);
        }
    }

    /// With some others behind her, she is where it begins.
    void ComeToAnyQuest()
    {
        QuestManager& quests = *QuestManager::Instance();
        const QuestNPC* next = Chance::OneOf(quests.GetAllQuestDatas()).quest;
        Note("come to " + next->QuestID);
        OfflineDataManager& save = *OfflineDataManager::Instance();
        // The list is replaced, not extended, so one round does not build on the quests of the
        // last.
        save.questDataList = {{"Story0-13", 1, true}, {"Story0-14", 1, true}};
        save.uniqueQuestInteractableList.clear();
        // Up to four other quests are done completely, each with its forerunners. The chosen one
        // gets only its forerunners, so it is still to come, unless one of the others has already
        // covered it.
        for (int others = Chance::Whole(0, 5); others > 0; --others)
        {
            const QuestNPC& last = *Chance::OneOf(quests.GetAllQuestDatas()).quest;
            HavePlayedBefore(last);
            HavePlayed(last.QuestID);
        }
        HavePlayedBefore(*next);
        quests.LoadQuestData(save);
        const std::string scene = next->sceneLocation.name;
        // Has to come before StartAgain, which would otherwise begin without the new quests.
        save.SaveAllData();
        StartAgain();  // so that all know it
        PlayFrame();
        LoadScene(scene.empty() ? "Canteen" : scene);
        Play(1);
        // Only the first person who offers the chosen quest is spoken to. If nobody does, the
        // round simply goes on in that scene.
        for (const auto* talk : World::FindAll<OnTriggerEnterNPCQuest>())
            if (talk->object->GetComponentInParents<NPCQuestScript>()->GetCurrQuestID() == next->QuestID)
                return Try(*talk);
    }

    void OpenEverything()
    {
        OfflineDataManager& save = *OfflineDataManager::Instance();
        PlayFrame();  // in which it reads her record
        save.brellineTotalRating = 1e6f;
        LoadScene("Canteen");
        Play(1);
        for (const CurrencyType currency : {CurrencyType::Lp, CurrencyType::Crystal, CurrencyType::Ticket})
            GameManager::Instance()->SetCurrency(currency, 1e6f);
        for (const PetData* pet : PetDataManager::Instance()->SortPet())
            PetDataManager::Instance()->UnlockPet(pet->itemID);
        for (const MadingData& poster : MadingManager::Instance()->GetAll())
            MadingManager::Instance()->UnlockMading(poster.id);
    }

    void Note(const std::string& deed)
    {
        deeds.push_back(deed);
        // The 41st deed pushes out the first, which keeps the report of a failure readable.
        if (deeds.size() > 40)
            deeds.pop_front();
    }

    // Most pauses are shorter than 0.3 seconds, so deeds fall into the middle of fades and
    // movements; the long ones let things finish.
    void Linger() { Play(Chance::Happens(0.7f) ? Chance::Number(0, 0.3f) : Chance::Number(0, 4)); }

    void PressAnything()
    {
        const std::string control = Chance::OneOf(controls);
        Note("press " + control);
        // In seven of ten cases no time passes between pressing and letting go, which is the
        // quickest tap there can be.
        player.Hold(control);
        if (Chance::Happens(0.3f))
            Linger();
        player.LetGo(control);
    }

    void GoAnywhere()
    {
        const std::string key = Chance::OneOf(ways);
        Note("go " + key);
        player.Hold(key);
        player.Look({Chance::Number(-500, 500), Chance::Number(-100, 100)});
        Play(Chance::Number(0, 2));
        player.LetGo(key);
    }

    void ClickOnAnything()
    {
        std::vector<std::pair<std::string, vec2>> found;
        // Gathers the controls shown on all canvases, also those that lie behind others, so a
        // click may well hit something else.
        for (const Canvas* canvas : Screens::GetCanvases())
            for (const ShownElement& shown : canvas->GetShown())
                if (dynamic_cast<const Control*>(shown.element.Get()) && shown.element->IsRunning())
                {
                    // Canvas units become pixels, and y is turned round because the mouse counts
                    // from the opposite edge: on a screen 1080 high, a middle at 300 is clicked at
                    // 780.
                    const vec2 middle = canvas->GetPlace(shown).Middle() * Screens::GetPixelsPerUnit();
                    found.emplace_back(shown.element->object->name, vec2(middle.x, Screens::GetPixels().y - middle.y));
                }
        if (found.empty())
            return;
        const auto [name, place] = Chance::OneOf(found);
        Note("click on " + name);
        if (!Platform::isPhone)
            return player.Click(place);
        player.Touch(0, place);
        player.Lift(0, place);
    }

    static bool IsInStory(const TriggerEventBaseClass* thing)
    {
        return thing->object->GetComponentInParents<BaseStorySceneInstance>();
    }
    static bool IsGame(const TriggerEventBaseClass* thing) { return !thing->GetRewardList().empty(); }
    static bool TakesItem(const TriggerEventBaseClass* thing) { return dynamic_cast<const OnTriggerGiveItem*>(thing); }
    static bool HasErrand(const TriggerEventBaseClass* thing)
    {
        return thing->object->GetComponentInParents<NPCMiniQuest>()
               || thing->object->GetComponentInParents<NPCDeliveryReceiver>();
    }

    static bool IsVisitor(const TriggerEventBaseClass* thing)
    {
        return thing->object->GetComponentInParents<NPCEventBaseClass>();
    }

    void HoldWhatItTakes(const TriggerEventBaseClass& thing)
    {
        const auto* const taker = dynamic_cast<const OnTriggerGiveItem*>(&thing);
        // One time in five she comes without the thing, so that being refused is tried as well.
        if (!taker || taker->requiredItems.empty() || IsInStory(taker) || Chance::Happens(0.2f))
            return;  // a story has what it wants
        const std::string& item = Chance::OneOf(taker->requiredItems)->itemID;
        Note("hold " + item);
        Hold(item);
        player.Press("1");
    }

    void UseAnything()
    {
        std::vector<TriggerEventBaseClass*> all = World::FindAll<TriggerEventBaseClass>();
        // Those who take items stay in the list even when they offer nothing, because they may
        // only be missing what Try puts into her hand later.
        std::erase_if(all, [](const auto* thing) { return !thing->IsOffered() && !TakesItem(thing); });
        constexpr std::array kinds{IsVisitor, IsInStory, IsGame, TakesItem, HasErrand};
        // The first kind that hits wins, and the rest are not asked. That gives visitors 20 %,
        // stories 0.8 * 0.5 = 40 % and games 0.4 * 0.2 = 8 %; in about 20 % of cases no kind is
        // chosen and the whole list stays. A kind nobody belongs to empties the list, and then
        // nothing is used.
        for (const auto isKind : kinds)  // else she would seldom meet one
            if (Chance::Happens(isKind == IsInStory ? 0.5f : 0.2f))
            {
                std::erase_if(all, std::not_fn(isKind));
                break;
            }
        if (all.empty() || !PlayerScript::HasInstance() || !GameInputManager::IsPlaying())
            return;
        Try(*Chance::OneOf(all));
    }

    void Try(const TriggerEventBaseClass& trigger)
    {
        const SceneObject& thing = *trigger.object;
        HoldWhatItTakes(trigger);
        Note("use " + (thing.GetParent() ? thing.GetParent()->name + '/' : "") + thing.name);
        // She comes from any side and faces the thing: at 90 degrees the way is (1, 0, 0), so she
        // stands 1.3 before it in x and looks along x, slightly down.
        const float angle = Chance::Number(0, 360);
        const vec3 way(std::sin(glm::radians(angle)), 0, std::cos(glm::radians(angle)));
        PlayerScript::Instance()->TeleportPlayer(thing.GetPosition() - 1.3f * way + vec3(0, 0.5f, 0), {20, angle, 0},
                                                 /*applyRotation*/ true, /*snapToGround*/ true);
        // The thing must notice her first; pressing E at once would be too early.
        Play(0.2f);
        for (int presses = Chance::Whole(1, 4); presses > 0; --presses)
            player.Press("E");
    }

    void LookIntoAnotherWindow()
    {
        Note("look into another window");
        player.LookAway();
        Linger();
        player.ComeBack();
    }

    /// With what chance would not find.
    void GetOnWithStories()
    {
        for (StoryBoss* boss : World::FindAll<StoryBoss>())
        {
            Note("punch " + boss->object->name);
            for (int punches = Chance::Whole(1, 60); punches > 0; --punches)
                boss->Punched(/*isOneHit*/ false);
        }
        for (const auto* story : World::FindAll<BaseStorySceneInstance>())
        {
            // Quests that have not started, are complete or would begin anew are left alone, and
            // so is nearly every third of the others. What remains gets one step of progress.
            const QuestData* const quest = story->GetOngoingQuest();
            if (!quest || !quest->IsStarted() || quest->IsComplete() || story->BeginsAnew(quest->quest->QuestID)
                || Chance::Happens(0.3f))
                continue;
            Note("get on with " + quest->quest->QuestID);
            QuestManager::Instance()->AddQuestProgress(quest->quest->QuestID, 1);
        }
    }

    /// Those who come by are mostly there at once, and she turns to them.
    void MeetVisitor()
    {
        const bool isFight = !World::FindAll<StoryBoss>().empty();  // in which nobody comes
        if (!EventManager::HasInstance() || !GameInputManager::IsPlaying() || isFight)
            return;
        Note("see who comes by");
        LetOneOfThemCome(Chance::OneOf(EventManager::Instance()->GetGroups()));
        const auto visitors = World::FindAll<NPCEventBaseClass>();
        if (visitors.empty() || Chance::Happens(0.2f))
            return;
        visitors.front()->object->GetComponent<NPCControllerScript>()->ArriveNow();
        // Returns from within the loop, so only the first trigger of the visitor is used, and a
        // visitor without one is left alone.
        for (const auto* trigger : visitors.front()->object->GetComponentsInChildren<TriggerEventBaseClass>())
            return Try(*trigger);
    }

    /// People who talk to her, too.
    void PunchSomebody()
    {
        const std::vector<Punchable*> all = World::FindAll<Punchable>();
        if (all.empty())
            return;
        // Punchable and Component are separate bases of the same object, hence the cast across. As
        // a cast to a reference it throws if a Punchable were no Component.
        Component& somebody = dynamic_cast<Component&>(*Chance::OneOf(all));
        Note("punch " + somebody.object->name);
        // A punch may destroy its target. The Ref then turns false and the loop ends before
        // touching it again.
        const Ref<Component> there(&somebody);
        for (int punches = Chance::Whole(1, 5); punches > 0 && there; --punches)
            dynamic_cast<Punchable&>(*there).Punched(/*isOneHit*/ false);
    }

    void HearSomeLines()
    {
        Note("hear some lines");
        for (int lines = Chance::Whole(1, 15); lines > 0; --lines)
            player.Press(Chance::Happens(0.8f) ? "E" : "2");
    }

    void BeSurprised()
    {
        if (!PlayerScript::HasInstance())
            return;
        switch (Chance::Whole(0, 5))
        {
        case 3:
            Note("speak another language");
            return OfflineDataManager::Instance()->SetLanguageUsed(Chance::Happens(0.5f) ? Language::English
                                                                                         : Language::Indonesia);
        case 4:
            Note("fill the bag");
            InventoryManager::Instance()->globalBag.AddItem(*DataManager::GetBuildItemData("item-chair"),
                                                            {.count = 200});
            return;
        case 0:
            Note("win or lose all money");
            return GameManager::Instance()->SetCurrency(CurrencyType::Lp, Chance::Happens(0.5f) ? 0 : 1e6f);
        case 1:
            Note("see the night or the morning begin");
            DayNightManager::Instance()->timeOfDay = Chance::Happens(0.5f) ? 17.99f : 5.99f;
            return;
        case 2:
            // These variables are why this case stands last: C++ does not let a switch jump past
            // an initialised variable into a later label of the same block.
            const bool comesBack = Chance::Happens(0.3f);
            const std::string place = comesBack ? World::GetSceneName() : Chance::OneOf(places);
            Note("leave for " + place);
            return SceneLoadManager::Instance()->LoadScene(place, /*teleportOnArrival*/ true);
        }
    }

    void DoAnything()
    {
        // When she cannot play, most deeds are still random. Only three in ten try to get on, by
        // hearing lines in a talk or with Escape elsewhere.
        if (!GameInputManager::IsPlaying() && Chance::Happens(0.3f))
            return GameInputManager::HasInstance() && GameInputManager::Instance()->IsInDialogueCutscene()
                       ? HearSomeLines()
                       : player.Press("Escape");
        if (Chance::Happens(0.08f))
            return GetOnWithStories();
        if (Chance::Happens(0.08f))
            return MeetVisitor();
        if (Chance::Happens(0.03f))
            return PunchSomebody();
        // The rarer deeds above have had their chance. Of the rest, a quarter each goes to using,
        // clicking and pressing, a tenth to walking, and the last 15 in a hundred to surprises,
        // other windows and pauses.
        const int deed = Chance::Whole(0, 100);
        if (deed < 25)
            UseAnything();
        else if (deed < 50)
            ClickOnAnything();
        else if (deed < 75)
            PressAnything();
        else if (deed < 85)
            GoAnywhere();
        else if (deed < 90)
            BeSurprised();
        else if (deed < 93)
            LookIntoAnotherWindow();
        else
            Linger();
    }

    /// Answers whatever still asks her something, until she can play on.
    void ComeToRest()
    {
        const auto canPlay = []
        { return PlayerScript::HasInstance() && GameInputManager::IsPlaying() && !PopUpWindow::IsAnyLocking(); };
        // Being able to play once is not enough, as the next popup may be on its way. Four looks
        // in a row, half a second apart, must succeed: yes, yes, no, yes leaves the count at 1.
        // After 300 tries, which is 150 seconds, she counts as stuck.
        for (int restful = 0, tries = 0;; ++tries)
        {
            ASSERT_LT(tries, 300) << "she cannot play on";
            restful = canPlay() ? restful + 1 : 0;
            if (restful == 4)
                return;
            // Deeds may have led her back to the main menu, where only the play button helps.
            // Elsewhere Escape is half of the choices, and the other keys answer what cannot be
            // closed with it.
            if (World::GetSceneName() == "MainMenu" && !SceneLoadManager::IsInLoading())
                SceneLoadManager::Instance()->MainMenuPlayBtn();
            else if (!canPlay())
                player.Press(std::array{"Escape", "Escape", "Escape", "E", "1", "Return"}[Chance::Whole(0, 6)]);
            Play(0.5f);
        }
    }

    void ExpectThatSheCanPlayOn()
    {
        EXPECT_EQ(Time::scale, 1);
        EXPECT_EQ(Camera::GetActive(), PlayerScript::Instance()->playerCamera.Get());
        EXPECT_TRUE(GameUIScreensManager::Instance()->hudPanel->IsActive());
        // Inactive ones are searched too, so a fade that is there but switched off passes, just
        // like none at all.
        const auto* const fade = World::Find<ScreenFade>(/*alsoInactive*/ true);
        EXPECT_FALSE(fade && fade->object->IsActive()) << "she sees nothing";

        player.Press("Mouse/Left");  // in another window she has let go of the mouse
        const auto turnView = [this](float pixels)
        {
            player.Look({pixels, 0});
            Play(0.3f);
            return Camera::GetActive()->object->GetRotation();
        };
        // Turned right and then back left, the two views must differ. The product of two unit
        // quaternions is near 1 or -1 when they mean the same rotation, hence the absolute value.
        const glm::quat right = turnView(400), left = turnView(-400);
        if (!GameInputManager::IsPlaying())
            return;  // somebody has spoken to her meanwhile
        EXPECT_LT(std::abs(glm::dot(right, left)), 0.999f) << "she cannot look round";

        // Any audible clip longer than 15 seconds is taken for music, so short sounds do not
        // count.
        const auto isMusic = [](const AudioSource* source)
        { return source->IsPlaying() && source->volume > 0.01f && Audio::GetLength(source->clip) > 15; };
        const auto hearsMusic = [&] { return std::ranges::any_of(World::FindAll<AudioSource>(), isMusic); };
        for (int second = 0; second < 10 && !hearsMusic(); ++second)
            Play(1);  // until the next tune begins
        EXPECT_TRUE(hearsMusic());
    }

    /// Without what goes on by itself, and the mark on her map, which goes when she arrives there.
    static nlohmann::json GetBelongings()
    {
        // Saving first brings the record up to date. It also writes the very state that
        // PullThePlug expects to find again.
        OfflineDataManager::Instance()->SaveAllData();
        auto record = nlohmann::json::parse(ToJson<PlayerData_Storage>(*OfflineDataManager::Instance()));
        for (const char* const moving :
             {"timeStamp", "currTime", "groundItemsList", "standsDataList", "foodVendorList", "trashRobotBatteryDur",
              "stockRobotBatteryDur", "cooldownsList", "landPlantList", "eventTimerList", "playerMarkerPos",
              "playerMarkerSceneNameLocation", "activeDailyQuestIdx", "dailyQuestProgress"})
            record.erase(moving);
        for (auto& quest : record["questDataList"])
            if (quest["questID"] == "Story1-20")
                quest.erase("currProgress");  // the school counts its boxes anew
        const auto isCat = [](const auto& item) { return item["ItemID"] == "item-cat"; };
        // Needs the reference: erasing from a copy would leave the cat in the record.
        auto& questBag = record["questBagItemsList"].get_ref<nlohmann::json::array_t&>();
        std::erase_if(questBag, isCat);  // he goes home with his human
        return record;
    }

    /// About their stories. Nobody should wait only until she comes back.
    static std::set<std::string> FindWhoWaitsForHer()
    {
        std::set<std::string> people;
        for (const auto* talk : World::FindAll<OnTriggerEnterNPCQuest>())
            if (talk->IsOffered())
                people.insert(talk->object->GetParent()->name);
        return people;
    }

    /// She plays or fights, so nobody speaks to her, or somebody is still on the way.
    static bool IsStoryGoingOn()
    {
        // Somebody who is walking may arrive and begin to speak after the restart, which would
        // look like a person who had kept silent before.
        const auto isWalking = [](const auto* person) { return person->GetState() == NPCMoveState::Walk; };
        return GameInputManager::IsContending() || !World::FindAll<StoryBoss>().empty()
               || std::ranges::any_of(World::FindAll<NPCControllerScript>(), isWalking);
    }

    void PullThePlug()
    {
        // Scene, people and belongings are all read before the restart, because nothing of the
        // running world is left after it.
        const std::string scene = World::GetSceneName();
        const auto waiting = FindWhoWaitsForHer();
        const bool isStoryGoingOn = IsStoryGoingOn();
        const nlohmann::json before = GetBelongings();
        Note("pull the plug");
        StartAgain();
        PlayFrame();
        LoadScene(scene);
        Play(0.1f);
        // A diff lists the changes that lead from one record to the other, so an empty array means
        // that nothing was lost or added, and a failure prints exactly what differs.
        EXPECT_EQ(nlohmann::json::diff(before, GetBelongings()), nlohmann::json::array());
        if (isStoryGoingOn)
            return;
        // Only people who begin to wait through the restart are wrong. Somebody who waited before
        // and no longer does is accepted.
        for (const std::string& person : FindWhoWaitsForHer())
            EXPECT_TRUE(waiting.contains(person)) << person << " had nothing to say before";
    }

    void PlayCarelessly(int rounds)
    {
        const LogCatcher log;
        for (int round = 0; round < rounds && !HasFailure(); ++round)
        {
            ComeToAnyQuest();
            // Stops at the first line in the log, so the deed that caused it is among the last
            // ones noted.
            for (int count = 0; count < 40 && log.lines.empty(); ++count)
                DoAnything();
            // A fatal failure ends only ComeToRest itself, so it is asked for here before anything
            // relies on a player who is free to act. The second rest follows because the checks
            // let time pass.
            ComeToRest();
            if (!HasFatalFailure())
                ExpectThatSheCanPlayOn();
            if (!HasFailure())
                ComeToRest();  // somebody may have spoken to her meanwhile
            if (!HasFailure())
                PullThePlug();
            EXPECT_EQ(log.lines, std::vector<std::string>());
        }
        // Rounds end at the first failure, so the scene, the texts on screen and the deeds listed
        // here still belong to it.
        if (HasFailure())
            ADD_FAILURE() << fmt::format("In {} she reads {} after this:\n{}", World::GetSceneName(), player.ReadAll(),
                                         fmt::join(deeds, "\n"));
    }

    const std::vector<std::string> controls = ReadControls();
    const std::vector<std::string> ways{"W", "A", "S", "D"};
    const std::vector<std::string> places{"Canteen", "School", "Street", "Village", "City", "Warnet"};
    std::deque<std::string> deeds;  // the last ones
};

/// With CARELESS_ROUNDS=200 she goes on for an hour, and with another CARELESS_SEED she does something else.
TEST_F(Careless, CanAlwaysPlayOn)
{
    const char* const rounds = std::getenv("CARELESS_ROUNDS");
    const char* const seed = std::getenv("CARELESS_SEED");
    for (const bool isPhone : {false, true})
    {
        SCOPED_TRACE(isPhone ? "on a phone" : "on a desktop");
        // Seeded anew for each platform, so the phone run does not depend on how many choices the
        // desktop run made.
        Chance::Seed(seed ? std::atoi(seed) : 1);
        Platform::isPhone = isPhone;
        // The platform is set before the restart, so the game starts up for it; OpenEverything
        // then works on the fresh game.
        StartAgain();
        OpenEverything();
        PlayCarelessly(rounds ? std::atoi(rounds) : 2);
    }
}
}  // namespace
