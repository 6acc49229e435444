/*
 * Brings a girl along with the boy whom the visit is about, and lets the event end when both have
 * gone. If he leaves without the present that was promised, Miss keeps the line of his visit and
 * puts out a note. From then on he is expected, so his group draws him before others, and
 * Initialize goes on from that line.
 */
#include "game/events/EventNembak.h"

#include "engine/base/Chance.h"
#include "engine/scene/Describe.h"
#include "game/events/NPCEventBaseClass.h"
#include "game/events/NembakCeweNPCScript.h"
#include "game/events/NembakCowoNPCScript.h"

DESCRIBE(NembakCowoCewePos) { FIELDS(cewePos, cowoPos, note); }
DESCRIBE(EventNembak)
{
    VisitEvent::Describe(description);
    FIELDS(nembakCeweTemplate, nembakCowoCeweRandomPos, nembakDiterimaChance);
}

bool EventNembak::IsComplete() const
{
    // The same visit.idlePos is the index into both lists, so they need the same length.
    return VisitEvent::IsComplete() && nembakCeweTemplate && nembakCowoCeweRandomPos.size() == idlePos.size();
}

void EventNembak::Initialize()
{
    // The promise is emptied as it is handed over; from here on he is no longer expected, and
    // saving describes the visit that is going on.
    if (IsExpected())
        loadedEventData = std::exchange(promise, "");
    VisitEvent::Initialize();
    const auto& [cewePos, cowoPos, note] = nembakCowoCeweRandomPos[visit.idlePos];
    note->SetActive(false);
    // The next entrance after his, and after the last the first: of three, 2 leads to 0. If there
    // is only one, they share it.
    const SceneObject& entrance = *spawnPos[(visit.spawnPos + 1) % spawnPos.size()];  // or she would walk inside him
    const SceneObject& from = isThereAlready ? *cewePos : entrance;
    spawnedCewe = Bring(*nembakCeweTemplate, from).GetComponent<NembakCeweNPCScript>();
    auto& cowo = *spawnedNPC->object->GetComponent<NembakCowoNPCScript>();
    spawnedCewe->Spawned(cowo, entrance, *cewePos);
    cowo.Adore(*spawnedCewe, *cowoPos);
}

/// Whoever has knelt down already needs nothing more.
void EventNembak::EndEvent()
{
    const bool stillNeedsIt = HasPromise() && !IsContent() && !spawnedNPC->isBusy;
    // The line is taken while the visit is still open, since Miss sets its stage to Over.
    if (stillNeedsIt)
        Miss(VisitEvent::SaveEventPropertyData());
    VisitEvent::EndEvent();
}

void EventNembak::Miss(const std::string& line)
{
    if (!ReadVisit(line, visit) || !HasPromise())
        return;
    promise = line;
    nembakCowoCeweRandomPos[visit.idlePos].note->SetActive(true);
    visit.stage = VisitStage::Over;
}

std::string EventNembak::SaveEventPropertyData() const
{
    return IsExpected() ? promise : VisitEvent::SaveEventPropertyData();
}

void EventNembak::EventCleared()
{
    // Whoever leaves is destroyed just before this is called, so one who awaits destruction has to
    // count as gone, or the event would never end.
    const auto isThere = [](const auto& visitor) { return visitor && !visitor->AwaitsDestruction(); };
    if (!isThere(spawnedNPC) && !isThere(spawnedCewe))
        VisitEvent::EventCleared();
}

bool EventNembak::IsAccepted() const { return static_cast<float>(Chance::Whole(0, 100)) <= nembakDiterimaChance; }
