#pragma once
#include "engine/scene/Managers.h"

#include <glm/vec2.hpp>

namespace Ombrith
{
class Waypoint;
}

/// People of one kind.
struct PedestrianKind
{
    const SceneObject* original = nullptr;
    glm::vec2 hours{0, 24};  // of the day, when they go out
    float share = 1;         // the more, the more often they come

    void Describe(Description& description);
};

/// Fills the streets with people. They come and go where the player does not see it, on the ways below its object:
/// each child is one, made of Waypoints.
class OmbrithManager : public SceneInstance<OmbrithManager>
{
public:
    void Describe(Description& description) override;

protected:
    void OnStarted() override;
    void OnFrame() override;

private:
    void Begin();
    bool IsInReach(glm::vec3 place) const;
    void SendAwayWhoIsFar() const;
    void SpawnInitialPedestrians();
    void SpawnAtHiddenSpawnPoint();
    void SpawnPedestrian(Ombrith::Waypoint& at);
    bool CanSpawnPedi() const;
    const SceneObject* ChooseKind() const;

    std::vector<PedestrianKind> pedestrians;
    int maxSpawnLimit = 0;                     // at once, at the busiest hour
    std::vector<float> busyness;               // of each hour, from 0 to 1
    float timeDelayMin = 0, timeDelayMax = 0;  // seconds until the next one comes
    float reach = 0;  // metres around the player in which people come and go, also in the middle of a way; 0 = anywhere

    bool isCrowdEnabled = false;
    float spawnTimer = 0;
};
