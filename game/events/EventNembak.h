#pragma once
#include "game/events/VisitEvent.h"

class NembakCeweNPCScript;

/// Where the girl waits, where he asks her, and what he leaves behind if night falls before he can.
struct NembakCowoCewePos
{
    Ref<SceneObject> cewePos, cowoPos, note;

    void Describe(Description& description);
};

/// A shy boy wants to ask a girl something, and needs a present for her. If he does not get it today, he is there again
/// tomorrow.
class EventNembak : public VisitEvent
{
public:
    void Describe(Description& description) override;
    bool IsComplete() const override;
    void Initialize() override;
    void EndEvent() override;
    void Miss(const std::string& line) override;
    bool IsExpected() const override { return !promise.empty(); }
    std::string SaveEventPropertyData() const override;
    void EventCleared() override;  // once both are gone

    bool IsAccepted() const;  // as chance has it

private:
    const SceneObject* nembakCeweTemplate = nullptr;
    std::vector<NembakCowoCewePos> nembakCowoCeweRandomPos;  // one for each place where he waits
    float nembakDiterimaChance = 50;

    Ref<NembakCeweNPCScript> spawnedCewe;
    std::string promise;  // of hers, for tomorrow: the line of his visit
};
