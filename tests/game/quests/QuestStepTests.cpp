/*
 * Runs quest steps written as JSON and looks at what they change: items in the bag, the state of a
 * quest, where somebody stands and whether they can be spoken to. Run parses the text and hands it
 * to QuestExecutionRunner on behalf of the quest "gorengan-1", so tests that depend on the state
 * of a quest start that one. Steps that choose between branches are given a different item for
 * each branch, and the item that turns up tells which one ran.
 */
#include "engine/scene/Describe.h"
#include "game/core/GameManager.h"
#include "game/core/clock/DayNightManager.h"
#include "game/interaction/OnTriggerPayMoney.h"
#include "game/inventory/InventoryManager.h"
#include "game/npcs/NPCControllerScript.h"
#include "game/npcs/NPCQuestUtility.h"
#include "game/quests/QuestManager.h"
#include "game/quests/steps/BaseQuestExecution.h"
#include "tests/PlayerHands.h"

#include <list>

namespace
{
/// Steps as data has them, in the school yard, where somebody gives quests.
class QuestStep : public PlayedGame
{
protected:
    QuestStep()
    {
        LoadScene("School");
        Play(0.5f);
    }

    void Run(const std::string& steps)
    {
        // The brackets make a list of the text, so a caller can pass one step or several with
        // commas between them.
        FromJson(read.emplace_back(), '[' + steps + ']');
        QuestExecutionRunner::RunQuestExecutions(read.back(), {"gorengan", "gorengan-1"});
    }

    // Gives one step as text, to be nested in others. It names no amount, and the tests count on
    // that meaning one item.
    static std::string Add(const std::string& item)
    {
        return R"({"class": "AddRemoveItemExecution", "itemsToAdd": [{"itemID": ")" + item + R"("}]})";
    }
    static int Count(const std::string& item) { return InventoryManager::Instance()->globalBag.GetItemStock(item); }

    // A list leaves its elements where they are when more are added, so steps of an earlier Run
    // that are still at work keep their place in memory.
    std::list<QuestSteps> read;  // somebody may still be on their way
};

TEST_F(QuestStep, GivesAndTakes)
{
    Run(R"({"class": "AddRemoveItemExecution", "itemsToAdd": [{"itemID": "item-chair", "amount": 3}],
            "itemsToRemove": [{"itemID": "item-chair", "amount": 2}]})");
    EXPECT_EQ(Count("item-chair"), 1);
}

TEST_F(QuestStep, GoesByTheTimeTheQuestAndWhoSpeaks)
{
    const std::string byTime = R"({"class": "DayNightExecution", "dayExecution": [)" + Add("item-chair")
                               + R"(], "allOtherTimeExecution": [)" + Add("item-table") + "]}";
    // Expects the scene to begin by day. The same text runs again after SetTimeDay, so that only
    // the time can make the difference.
    Run(byTime);
    EXPECT_EQ(Count("item-chair"), 1);
    DayNightManager::Instance()->SetTimeDay(DayPhase::Night);
    Run(byTime);
    EXPECT_EQ(Count("item-table"), 1);

    const std::string byQuest = R"({"class": "HaventStartedOrOnGoingExecution", "haventStartedExecution": [)"
                                + Add("item-globe") + R"(], "onGoingExecution": [)" + Add("item-radio") + "]}";
    Run(byQuest);
    EXPECT_EQ(Count("item-globe"), 1);
    QuestManager::Instance()->StartQuest("gorengan-1");
    Run(byQuest);
    EXPECT_EQ(Count("item-radio"), 1);

    Run(R"({"class": "IsNotInCutsceneExecution", "executions": [)" + Add("item-lamp") + "]}");
    EXPECT_EQ(Count("item-lamp"), 1);
}

TEST_F(QuestStep, SendsSomebodyWhoThenTakesMoney)
{
    auto& cook = *World::FindObject("cook-gorengan")->GetComponent<NPCControllerScript>();
    const SceneObject& place = *World::FindObject("Before the bench");
    QuestManager::Instance()->StartQuest("gorengan-1");
    // The quest is started beforehand, since the payment at the end has to complete it. The first
    // step sets the price to 50, the second sends the cook off and lets him take money again once
    // he is there.
    Run(R"({"class": "PayMoneyInteractionChangeExecution", "npcWithPayMoneyInteraction": "cook-gorengan",
            "changeMoneyValue": true, "valueNeeded": 50},
           {"class": "NPCMoveExecution", "npc": "cook-gorengan", "moveToTrans": "Before the bench",
            "reactivatePayMoneyInteraction": true, "onNPCArrivedExecution": [)"
        + Add("item-chair") + "]}");
    EXPECT_FALSE(cook.IsInteractionShown());
    // Long enough for the walk. The chair is given only by onNPCArrivedExecution, so its count
    // shows that the arrival was noticed, while the distance shows that he is in the right place.
    Play(20);
    EXPECT_EQ(Count("item-chair"), 1);
    EXPECT_LT(glm::distance(cook.object->GetPosition(), place.GetPosition()), 0.01f);

    // Exactly the valueNeeded from above, so the payment can just be made.
    GameManager::Instance()->AddCurrency(CurrencyType::Lp, 50);
    cook.questUtility->payMoneyInteraction->Execute();
    EXPECT_TRUE(QuestManager::Instance()->IsQuestComplete("gorengan-1"));
    EXPECT_TRUE(cook.IsInteractionShown());  // to end the quest
}
}  // namespace
