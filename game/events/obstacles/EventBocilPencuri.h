/*
 * Ties one thief to an event, which may run only when there is a stand for him to rob.
 */
#pragma once
#include "game/events/obstacles/ObstacleEvent.h"

class BocilPencuri;

/// A thief comes for food.
class EventBocilPencuri : public ObstacleEvent
{
public:
    void Describe(Description& description) override;
    bool CanExecuteEvent() const override;
    void Initialize() override;
    void FinishEvent() override;

private:
    Ref<BocilPencuri> spawnedNPC;
};
