#pragma once
#include "game/events/obstacles/ObstacleEvent.h"

class BocilBerantem;
class FightPos;
class Routine;
class RunningRoutine;

/// Two children come for a fight. Until it is over, no guest stays and nobody comes in.
class EventBocilBerantem : public ObstacleEvent
{
public:
    void Describe(Description& description) override;
    bool IsComplete() const override { return ObstacleEvent::IsComplete() && !fightPos.empty(); }
    void Initialize() override;
    void FinishEvent() override { SendHome(/*run*/ false); }

    void StopAction(BocilBerantem& caught);
    bool isNPCFighting = false;

private:
    Routine Meet();
    void BeginFight();
    void SendHome(bool run);

    std::vector<Ref<FightPos>> fightPos;
    float spawnDelay = 4;        // between the two; all in seconds
    float waitingDuration = 10;  // for somebody who does not come any more
    float fightDuration = 60;    // until they are tired, if nobody stops them

    Ref<FightPos> assignedFightPos;
    std::vector<Ref<BocilBerantem>> fighters;  // who has not given up
    Ref<RunningRoutine> play;
};
