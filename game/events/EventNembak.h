#pragma once
#include "game/events/VisitEvent.h"

class NembakCeweNPCScript;

/// Where the girl waits, and where he asks her.
struct NembakCowoCewePos
{
    Ref<SceneObject> cewePos, cowoPos;

    void Describe(Description& description);
};

/// A shy boy wants to ask a girl something, and needs a present for her.
class EventNembak : public VisitEvent
{
public:
    void Describe(Description& description) override;
    bool IsComplete() const override;
    void Initialize() override;
    void EventCleared() override;  // once both are gone

    bool IsAccepted() const;  // as chance has it

private:
    const SceneObject* nembakCeweTemplate = nullptr;
    std::vector<NembakCowoCewePos> nembakCowoCeweRandomPos;  // one for each place where he waits
    float nembakDiterimaChance = 50;

    Ref<NembakCeweNPCScript> spawnedCewe;
};
