#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"
#include "game/ui/localisation/TextID.h"

enum class CurrencyType;
class QuestDialogScript;

/// Invites to a game, and has a word for everybody who has played it. In his talks {ticket} stands for the fee.
class GameHost : public Component
{
public:
    void Describe(Description& description) override;

    void InteractDialogue();        // she asks him; without the fee she hears noMoneyTalk
    void StartGame();               // for a line of his talk: the game begins when that is over
    void GameFinished(bool isWon);  // as soon as she has time to listen
    bool HasEnoughMoney() const;
    void TakeFee() const;  // for the game, once nothing can keep it from beginning

    float playCost = 0;
    CurrencyType currencyType{};
    Event<> OnGameAccepted;
    TalkID failTalk;  // a game may have another one each time

private:
    void Say(const std::string& talk);
    void TalkEnds();

    TalkID playTalk, noMoneyTalk, successTalk;
    Ref<QuestDialogScript> dialogScript;
    bool isAccepted = false;
};
