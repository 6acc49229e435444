#pragma once
#include "game/events/VisitEvent.h"

class Routine;

/// Somebody misses his cat, who isn't lost: he has found work, and sleeps there until the player picks him up.
class EventKucingOyenIlang : public VisitEvent
{
public:
    void Describe(Description& description) override;
    bool IsComplete() const override { return VisitEvent::IsComplete() && !catSpawnPos.empty(); }
    void Initialize() override;
    void StartEvent() override;
    void EndEvent() override;

protected:
    void OnStarted() override;
    void OnEnabled() override;

private:
    bool TakeFromBag() const;
    Routine WalkHome(Ref<SceneObject> cat);

    std::vector<Ref<SceneObject>> catSpawnPos;  // the cat at each of his jobs
    Ref<SceneObject> spawnedCat;                // at the one that he has now
    Ref<SceneObject> leavingCat;                // on his way home
};
