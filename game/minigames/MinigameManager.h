#pragma once
#include "engine/scene/Managers.h"
#include "game/quests/QuestID.h"

class Collider;

enum class MinigameID
{
    MinigameFishing,
    MinigameTreasureHunt,
    MinigameObstacleCourse,
    MinigameBasket
};

/// What cannot be used while that game runs, beside what no game allows.
struct MinigameObjectDisabler
{
    MinigameID minigameID{};
    std::vector<Ref<Collider>> objectToDisable;

    void Describe(Description& description);
};

/// The quests that have to be claimed before that game is there.
struct MinigameUnlockCondition
{
    MinigameID minigameID{};
    std::vector<QuestID> completeQuest;

    void Describe(Description& description);
};

/// Knows the games of its scene: which of them the player may play already, and what else has to rest meanwhile.
class MinigameManager : public SceneInstance<MinigameManager>
{
public:
    void Describe(Description& description) override;

    // After a game all that is listed can be used, whatever it was before: list nothing that others switch, too.
    void MinigamePlayed(MinigameID id);
    void MinigameStopPlayed(MinigameID id);

    bool isMinigameAvailable(MinigameID id) const;  // never one without a condition

private:
    void SwitchColliders(MinigameID id, bool isOn) const;

    std::vector<MinigameObjectDisabler> minigames;
    std::vector<Ref<Collider>> generalInteractions;  // off while any game runs
    std::vector<MinigameUnlockCondition> unlockCondition;
};
