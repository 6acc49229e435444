/*
 * Runs the host's talks and tells the game when an offer is accepted. StartGame only notes the
 * acceptance during a talk; OnGameAccepted follows when that talk ends. The fee is merely compared
 * here, so the game has to call TakeFee itself.
 */
#include "game/minigames/GameHost.h"

#include "engine/scene/Describe.h"
#include "game/core/GameManager.h"
#include "game/quests/dialogue/QuestDialogScript.h"

#include <fmt/format.h>
#include <utility>

DESCRIBE(GameHost)
{
    FIELDS(playCost, currencyType, playTalk, noMoneyTalk, successTalk, failTalk, dialogScript, OnGameAccepted);
    OPERATION(InteractDialogue);
    OPERATION(StartGame);
}

bool GameHost::HasEnoughMoney() const { return GameManager::Instance()->GetCurrency(currencyType) >= playCost; }

void GameHost::TakeFee() const
{
    if (playCost > 0)
        GameManager::Instance()->AddCurrency(currencyType, -playCost);
}

void GameHost::InteractDialogue() { Say(HasEnoughMoney() ? playTalk : noMoneyTalk); }
void GameHost::GameFinished(bool isWon) { Say(isWon ? successTalk : failTalk); }
void GameHost::StartGame() { isAccepted = true; }

void GameHost::Say(const std::string& talk)
{
    // Forgets an acceptance from before, so that it cannot start a game after this talk.
    isAccepted = false;
    dialogScript->PlayTalk(talk, {.onEnd = {this, &GameHost::TalkEnds},
                                  .substitutions = {{"{ticket}", fmt::format("{:.0f}", playCost)}},
                                  .isOffer = true});
}

/// A fade of the game would take the place of one that ends the talk.
void GameHost::TalkEnds()
{
    // Cleared before the event is raised, so one acceptance starts one game.
    if (std::exchange(isAccepted, false))
        OnGameAccepted.Raise();
}
