/*
 * Follows a person with a chain of four quests and checks the marks above them and on the map, and
 * which interactions are open. The first test runs through one long story, in which each step
 * starts from the state the last one left. The second sends the person to places that are hard or
 * impossible to walk to and expects them to arrive all the same. Both use the person that the
 * fixture builds from a small scene description on a floor.
 */
#include "engine/physics/BoxCollider.h"
#include "engine/scene/Describe.h"
#include "game/core/PopularityRankManager.h"
#include "game/interaction/OnTriggerGiveItem.h"
#include "game/interaction/OnTriggerPayMoney.h"
#include "game/npcs/NPCControllerScript.h"
#include "game/npcs/NPCQuestMarks.h"
#include "game/npcs/NPCQuestScript.h"
#include "game/npcs/NPCQuestUtility.h"
#include "game/quests/QuestManager.h"
#include "tests/PlayerHands.h"

#include <functional>

namespace
{
/// Somebody with a chain of quests.
class QuestGiver : public PlayedGame
{
protected:
    QuestGiver()
    {
        World::Instantiate(*World::GetTemplate("PlayableScene"));
        // The box is one metre thick and its middle lies half a metre down, so its top is at
        // height 0. It reaches 10 metres from the origin to each side.
        World::AddObject("Floor")->AddComponent<BoxCollider>()->SetSize({20, 1, 20}, {0, -0.5f, 0});
        SceneObject story;
        FromJson(story, R"({
            "name": "telor",
            "components": [{ "class": "BaseStorySceneInstance", "storyID": "telor" }, { "class": "QuestDialogScript" }],
            "children": [{ "name": "Seller", "template": "StoryPerson" }]
        })");
        person = World::Instantiate(story)->GetComponentInChildren<NPCControllerScript>();
        parts = person->questUtility;
        Play(0.1f);
    }

    static std::string MarkOf(const Component& marks)
    {
        // The names of all active marks are joined, so two marks shown at once fail the comparison
        // as well.
        std::string shown;
        for (const auto& mark : marks.object->GetChildren())
            if (mark->IsActive())
                shown += mark->name;
        return shown;
    }
    static bool IsOn(const Ref<SceneObject>& part) { return part->IsActive(); }

    // This is set before the body of the constructor runs, so the manager must exist before the
    // scene is instantiated there.
    QuestManager& quests = *QuestManager::Instance();
    NPCControllerScript* person = nullptr;
    NPCQuestUtility* parts = nullptr;
};

TEST_F(QuestGiver, ShowsWhatTheyHaveAndWhatSheCanDo)
{
    const auto claim = [this](const char* quest) { quests.ClaimCompletedQuest(quest); };
    const auto reachLevel = [this](int level)
    {
        // The level is written straight into the field, so the event is raised by hand to make the
        // person look at it again.
        PopularityRankManager::Instance()->currPopularityLevel = level;
        quests.OnNewQuestLevelReached.Raise("telor-1");
    };
    const auto begin = [this](const char* quest) { quests.StartQuest(quest); };
    struct Case
    {
        const char* moment;
        std::function<void()> happens;
        const char* mark;
        bool canTalk, canGive, canPay;
    };
    // The order matters, as nothing is reset in between. The wish for three things takes three
    // steps: after two the mark still says "In progress", and the third makes it "Finished" and
    // changes giving back to talking. Walking hides the mark and all interactions, and arriving
    // brings back the state from before, so "Finished" must return.
    const Case cases[] = {
        {"it is too early for their quest", [&] { reachLevel(0); }, "", true, false, false},
        {"now it is to be had", [&] { reachLevel(1); }, "Available", true, false, false},
        {"it goes on", [&] { begin("telor-1"); }, "In progress", true, false, false},
        {"they want money", [&] { person->questScript->RefreshCurrOngoingQuestPayMoney(); }, "In progress", false,
         false, true},
        {"she has paid", [&] { person->questScript->ProgressQuestPayMoney(); }, "Finished", true, false, false},
        {"the next one is to be had", [&] { claim("telor-1"); }, "Available", true, false, false},
        {"others have claimed it, and she has begun the third",
         [&]
         {
             claim("telor-2");
             begin("telor-3");
         },
         "In progress", true, false, false},
        {"they want three things", [&] { person->questScript->RefreshCurrOngoingQuestGiveItem(); }, "In progress",
         false, true, false},
        {"they have two",
         [&]
         {
             person->questScript->ProgressQuestGiveItem();
             person->questScript->ProgressQuestGiveItem();
         },
         "In progress", false, true, false},
        {"they have all", [&] { person->questScript->ProgressQuestGiveItem(); }, "Finished", true, false, false},
        {"they walk", [&] { person->WalkTo(World::AddObject("There")); }, "", false, false, false},
        {"they are there", [&] { person->TeleportNPC(*person->object, true, false, false); }, "Finished", true, false,
         false},
        {"all is over",
         [&]
         {
             claim("telor-3");
             claim("telor-4");
         },
         "", false, false, false},
    };
    for (const auto& [moment, happens, mark, canTalk, canGive, canPay] : cases)
    {
        SCOPED_TRACE(moment);
        // The step must run here and not while the table is built, or all the checks would see the
        // end of the story.
        happens();
        EXPECT_EQ(MarkOf(*parts->canvas), mark);
        EXPECT_EQ(MarkOf(*parts->mapIcon), mark);
        EXPECT_EQ(IsOn(parts->interactionTrigger), canTalk);
        EXPECT_EQ(IsOn(parts->giveItemInteraction->object), canGive);
        EXPECT_EQ(IsOn(parts->payMoneyInteraction->object), canPay);
    }
}

TEST_F(QuestGiver, ArriveEvenWhereThereIsNoWay)
{
    // The table's box encloses the second place, and the third lies 20 metres past the edge of the
    // floor. The open place comes again at the end, to show that the person also finds back from
    // out there.
    const glm::vec3 open(4, 0, 0), underATable(-4, 0, 0), beyondTheFloor(0, 0, 30);
    World::AddObject("Table")->AddComponent<BoxCollider>()->SetSize({1, 1, 1}, underATable);
    Play(0.5f);
    for (const glm::vec3 place : {open, underATable, beyondTheFloor, open})
    {
        SCOPED_TRACE(place.x + place.z);
        SceneObject* const there = World::AddObject("There");
        there->SetPosition(place);
        person->MoveToTarget(*there, {.showInteraction = true});
        // After one second they must still be on their way, with the interaction hidden. Twelve
        // seconds later they have to stand at the place itself, however they got there, and be
        // ready to talk.
        Play(1);
        EXPECT_FALSE(person->IsInteractionShown());
        Play(12);
        EXPECT_LT(glm::distance(person->object->GetPosition(), place), 0.01f);
        EXPECT_TRUE(person->IsInteractionShown());
    }
}
}  // namespace
