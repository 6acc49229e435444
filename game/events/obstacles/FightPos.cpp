/*
 * Shows a fight and hands punches on to the child whom StartFight named, who must be set before
 * any lands.
 */
#include "game/events/obstacles/FightPos.h"

#include "engine/scene/Describe.h"
#include "game/events/obstacles/ObstacleKid.h"

DESCRIBE(FightPos) { FIELDS(npcPos); }

void FightPos::StartFight(ObstacleKid& within)
{
    fighter = &within;
    object->SetActive(true);
}

void FightPos::StopFight() { object->SetActive(false); }

bool FightPos::Punched(bool isOneHit) { return fighter->Punched(isOneHit); }
