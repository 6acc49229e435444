/*
 * Sends one thief to a stand that StandManager picks, and calls him off when the event finishes.
 */
#include "game/events/obstacles/EventBocilPencuri.h"

#include "engine/base/Chance.h"
#include "engine/scene/Describe.h"
#include "game/canteen/StandManager.h"
#include "game/events/obstacles/BocilPencuri.h"

DESCRIBE(EventBocilPencuri) { ObstacleEvent::Describe(description); }

bool EventBocilPencuri::CanExecuteEvent() const
{
    return StandManager::Instance()->GetRandomStandNotUnlimitedStock() != nullptr;
}

void EventBocilPencuri::Initialize()
{
    ObstacleEvent::Initialize();
    spawnedNPC = static_cast<BocilPencuri*>(&Spawn(*Chance::OneOf(SpawnPos)));
    // CanExecuteEvent must have found a stand before, as the result is used here without a check.
    spawnedNPC->SneakTo(*StandManager::Instance()->GetRandomStandNotUnlimitedStock());
}

void EventBocilPencuri::FinishEvent()
{
    if (spawnedNPC)
        spawnedNPC->GiveUp();
}
