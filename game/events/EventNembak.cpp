#include "game/events/EventNembak.h"

#include "engine/base/Chance.h"
#include "engine/scene/Describe.h"
#include "game/events/NPCEventBaseClass.h"
#include "game/events/NembakCeweNPCScript.h"
#include "game/events/NembakCowoNPCScript.h"

DESCRIBE(NembakCowoCewePos) { FIELDS(cewePos, cowoPos); }
DESCRIBE(EventNembak)
{
    VisitEvent::Describe(description);
    FIELDS(nembakCeweTemplate, nembakCowoCeweRandomPos, nembakDiterimaChance);
}

bool EventNembak::IsComplete() const
{
    return VisitEvent::IsComplete() && nembakCeweTemplate && nembakCowoCeweRandomPos.size() == idlePos.size();
}

void EventNembak::Initialize()
{
    VisitEvent::Initialize();
    const auto& [cewePos, cowoPos] = nembakCowoCeweRandomPos[visit.idlePos];
    const SceneObject& entrance = *Chance::OneOf(spawnPos);
    const SceneObject& from = isThereAlready ? *cewePos : entrance;
    spawnedCewe = Bring(*nembakCeweTemplate, from).GetComponent<NembakCeweNPCScript>();
    auto& cowo = *spawnedNPC->object->GetComponent<NembakCowoNPCScript>();
    spawnedCewe->Spawned(cowo, entrance, *cewePos);
    cowo.Adore(*spawnedCewe, *cowoPos);
}

void EventNembak::EventCleared()
{
    const auto isThere = [](const auto& visitor) { return visitor && !visitor->AwaitsDestruction(); };
    if (!isThere(spawnedNPC) && !isThere(spawnedCewe))
        VisitEvent::EventCleared();
}

bool EventNembak::IsAccepted() const { return static_cast<float>(Chance::Whole(0, 100)) <= nembakDiterimaChance; }
