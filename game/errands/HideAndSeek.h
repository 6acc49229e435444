#pragma once
#include "engine/scene/Scene.h"

class NPCControllerScript;
class Routine;
class RunningRoutine;

/// A boy counts with his face against a palm, and has done so for hours. When he opens his eyes, it is the player's
/// turn to count: the whole village runs and hides until she has stood still for a while.
class HideAndSeek : public Component
{
public:
    void Describe(Description& description) override;

    void OpenEyes();
    void EverybodyHides();  // as soon as the talk is over

protected:
    void OnCreated() override;
    void OnStarted() override;

private:
    Routine CountAloud();
    Routine LetThePlayerCount();
    void SendAway();
    void CallBack();

    Ref<SceneObject> palm;  // where he counts
    std::vector<Ref<SceneObject>> hidingPlaces;
    int number = 11005;  // that he has got to

    Ref<RunningRoutine> game;
    NPCControllerScript* body = nullptr;
};
