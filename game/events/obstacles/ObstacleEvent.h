#pragma once
#include "game/events/EventBaseClass.h"
#include "game/ui/localisation/TextID.h"

class ObstacleKid;

enum class PetObstacleType
{
    PencuriObstacle,  // a thief
    BerantemObstacle  // a fight
};

/// Children get in the way of business. They are gone with the scene, and some pets go for them.
class ObstacleEvent : public EventBaseClass
{
public:
    void Describe(Description& description) override;
    bool IsComplete() const override { return EventBaseClass::IsComplete() && !SpawnPos.empty(); }
    void Initialize() override;

    PetObstacleType GetType() const { return type; }
    const std::vector<Ref<ObstacleKid>>& GetSpawnedNPC() const { return spawnedNPCs; }  // who is still there

    void CountCatch();  // for her achievements, once each time
    void DespawnNPC(ObstacleKid& kid);

protected:
    ObstacleKid& Spawn(const SceneObject& at) { return Spawn(GetRandomNPCTemplate(), at); }
    ObstacleKid& Spawn(const SceneObject& original, const SceneObject& at);

    std::vector<Ref<SceneObject>> SpawnPos;

private:
    PetObstacleType type = PetObstacleType::PencuriObstacle;
    std::vector<TextID> achievements;

    std::vector<Ref<ObstacleKid>> spawnedNPCs;
    bool isCounted = false;
};
