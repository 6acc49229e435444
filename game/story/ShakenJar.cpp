/*
 * Counts the player's jumps while the jar is running, and gives the held model the next colour
 * with each. A voice gets higher and somebody shouts the number. The last colour takes the lid off
 * the model, puts a separate lid into the world and adds progress to the quest that is found above
 * the jar.
 */
#include "game/story/ShakenJar.h"

#include "engine/audio/AudioSource.h"
#include "engine/models/ModelView.h"
#include "engine/scene/Describe.h"
#include "game/core/GameManager.h"
#include "game/interaction/InPlayersHands.h"
#include "game/npcs/Saying.h"
#include "game/player/body/Player.h"
#include "game/player/body/PlayerMovement.h"
#include "game/quests/QuestManager.h"
#include "game/quests/QuestThings.h"

#include <fmt/format.h>

DESCRIBE(ShakenJar) { FIELDS(colors, whoCounts, lid); }

static const QuestID& FindQuest(const SceneObject& jar) { return jar.GetComponentInParents<QuestThings>()->questID; }

void ShakenJar::OnStarted()
{
    hand = object->GetComponent<InPlayersHands>();
    // Begin asks for the quest's state and the player, so it waits until the game is initialised.
    GameManager::WaitUntilInitialize(this, &ShakenJar::Begin);
}

void ShakenJar::Begin()
{
    if (IsRunning() && QuestManager::Instance()->IsQuestComplete(FindQuest(*object)))
    {
        // A quest that is already complete gets its last look back at once, without the lid and
        // the progress of LoseLid.
        jumps = colors.size();  // and she is on her way with it
        ShowJuice();
    }
    Player::instance->controller->OnJump.Add(this, &ShakenJar::Shake);
}

void ShakenJar::ShowJuice()
{
    auto& look = *hand->GetHeld()->GetComponent<ModelView>();
    // Counts from one: jumps must have been raised before, or the index would wrap below zero.
    look.SetSlot("main", colors[jumps - 1]);
    if (jumps == colors.size())
        for (const char* part : {"cover", "knob"})
            look.SetSlot(part, "none");
}

void ShakenJar::Shake()
{
    // The listener stays on after the last jump, so this is what keeps LoseLid from running twice.
    if (!IsRunning() || jumps == colors.size())
        return;
    ++jumps;
    ShowJuice();
    constexpr float higherWithEach = 0.07f, seconds = 1.5f;
    auto* const voice = object->GetComponent<AudioSource>();
    // The first jump sounds at 0.87, the fifth at 1.15.
    voice->pitch = 0.8f + higherWithEach * static_cast<float>(jumps);
    voice->Play();
    Saying::Shout(*whoCounts, fmt::format("{}!", jumps), seconds);
    if (jumps == colors.size())
        LoseLid();
}

/// It lands somewhere before her.
void ShakenJar::LoseLid()
{
    constexpr float farAway = 9;
    const Player& player = *Player::instance;
    object->SetPosition(hand->GetHeld()->GetPosition());
    lid->SetPosition(player.controller->GetFeet() + player.object->GetForward() * farAway);
    lid->SetActive(true);
    QuestManager::Instance()->AddQuestProgress(FindQuest(*object), 1);
}
