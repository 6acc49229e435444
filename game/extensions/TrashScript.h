#pragma once
#include "engine/scene/Scene.h"

class Routine;
class RunningRoutine;

/// Litter that the player can pick up. While it lies in the canteen, the canteen is that much dirtier.
class TrashScript : public Component
{
public:
    void Describe(Description& description) override;

    void AddTrash() { Add(/*showPopups*/ true); }
    void AddTrashNoPopup() { Add(/*showPopups*/ false); }
    void RemoveTrash();

protected:
    void OnCreated() override;

private:
    Routine ComeToRest();
    void Add(bool showPopups);

    int trashPoint = 1;
    Ref<RunningRoutine> flight;
};
