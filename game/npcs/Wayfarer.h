#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"

class NpcMovement;
class Routine;

/// Goes from place to place, and stops at each: runs round and round, or sneaks off. The shy stand still as long as the
/// player is too near. Those who are to be followed wait for her at each place.
class Wayfarer : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnCreated() override;
    void OnEnabled() override;  // from the first place on
    void OnFrame() override;

private:
    Routine Go();
    void SetShy(bool isShyNow);
    bool IsPlayerWithin(float distance) const;

    std::vector<Ref<SceneObject>> places;
    bool runs = false;
    bool goesRound = false;    // again and again
    float secondsAtPlace = 0;  // at least; 0 = passes by
    float shyness = 0;         // metres that he keeps away from her; 0 = he does not mind
    float patience = 0;        // metres within which he waits for her; 0 = he does not wait
    Event<> onPlace, onShy, onLastPlace;

    bool isShy = false;
    NpcMovement* movement = nullptr;
};
