#pragma once
#include "engine/scene/Scene.h"

class Routine;
class RunningRoutine;

/// The host of the treasure hunt. He can't remember which eye is the bad one, and hides his treasures when nobody
/// looks.
class TreasureHuntNPC : public Component
{
public:
    void Describe(Description& description) override;
    void MoveEyepatch();
    void HideTreasuresAgain();  // as soon as the player turns away; she can look back

private:
    void Wear(const std::string& look) const;
    Routine SneakThroughTheField();
    static bool IsSeen(const SceneObject& place);

    std::vector<std::string> looks;  // in data/look/crowd.json: without a patch, and with it on either eye
    std::vector<Ref<SceneObject>> heaps;
    Ref<SceneObject> post;  // where he invites
    bool isOnOtherEye = false;
    Ref<RunningRoutine> hiding;
};
