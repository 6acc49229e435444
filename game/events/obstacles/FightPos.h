#pragma once
#include "engine/scene/Scene.h"
#include "game/interaction/Punchable.h"

class ObstacleKid;

/// The cloud round a fight, which is to be seen while it lasts. Whoever strikes into it hits somebody.
class FightPos : public Component, public Punchable
{
public:
    void Describe(Description& description) override;

    void StartFight(ObstacleKid& within);
    void StopFight();
    bool Punched(bool isOneHit) override;

    std::vector<Ref<SceneObject>> npcPos;  // where the two stand, face to face

private:
    Ref<ObstacleKid> fighter;
};
