/*
 * Switches colliders off while a minigame is played and on again afterwards, and tells whether a
 * minigame is unlocked. Both look up the first entry with the game's ID in lists set from outside.
 * Calls for start and stop must come in pairs, or the colliders stay off.
 */
#include "game/minigames/MinigameManager.h"

#include "engine/physics/Collider.h"
#include "engine/scene/Describe.h"
#include "game/quests/QuestManager.h"

#include <algorithm>

DESCRIBE(MinigameObjectDisabler) { FIELDS(minigameID, objectToDisable); }
DESCRIBE(MinigameUnlockCondition) { FIELDS(minigameID, completeQuest); }
DESCRIBE(MinigameManager) { FIELDS(minigames, generalInteractions, unlockCondition); }

void MinigameManager::MinigamePlayed(MinigameID id) { SwitchColliders(id, false); }
void MinigameManager::MinigameStopPlayed(MinigameID id) { SwitchColliders(id, true); }

static void Switch(const std::vector<Ref<Collider>>& colliders, bool isOn)
{
    for (const Ref<Collider>& collider : colliders)
        if (collider)
            collider->SetEnabled(isOn);
}

void MinigameManager::SwitchColliders(MinigameID id, bool isOn) const
{
    const auto game = std::ranges::find(minigames, id, &MinigameObjectDisabler::minigameID);
    if (game != minigames.end())
        Switch(game->objectToDisable, isOn);
    // Happens for a game without an entry of its own, too.
    Switch(generalInteractions, isOn);
}

bool MinigameManager::isMinigameAvailable(MinigameID id) const
{
    const auto condition = std::ranges::find(unlockCondition, id, &MinigameUnlockCondition::minigameID);
    const auto isClaimed = [](const QuestID& quest)
    { return QuestManager::Instance()->IsCompletedQuestClaimed(quest); };
    // A game without a condition entry is not available, but one whose entry names no quests is,
    // since all_of is true for an empty list.
    return condition != unlockCondition.end() && QuestManager::HasInstance()
           && std::ranges::all_of(condition->completeQuest, isClaimed);
}
