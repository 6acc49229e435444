/*
 * Lists the fields by which visits, their talks and their rewards are described as data, and pays
 * out a reputation reward by adding its two shares, negative ones too, to the respect kept by
 * RespectManager.
 */
#include "game/events/Visit.h"

#include "engine/data/Describe.h"
#include "game/canteen/RespectManager.h"
#include "game/core/items/BuildItem.h"

DESCRIBE(ReputationReward) { FIELDS(student, teacher); }
DESCRIBE(VisitTalk) { FIELDS(startDialougeID, endingDialougeID, given, refused, item, wishText); }
DESCRIBE(Visit) { FIELDS(stage, spawnPos, idlePos, talk, hair, hairColor, skinColor, wish, amount, given, reward); }

void ReputationReward::Give() const
{
    RespectManager::Instance()->AddRespect(RespectType::Student, student);
    RespectManager::Instance()->AddRespect(RespectType::Teacher, teacher);
}
