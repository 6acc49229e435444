#pragma once
#include "engine/base/Entity.h"
#include "engine/navigation/NavMesh.h"

#include <set>

/// Keeps the mesh like the scenery. What has changed there outdates the tiles it touches.
class Floor : public Entity
{
public:
    Floor();

    void Update();
    void UpdateSome();  // no more than a frame has time for, unless the scene is new

    const FloorMeasures& measures = FloorMeasures::Get();
    NavMesh mesh{measures};

private:
    struct Task;

    void NoticeScene() { isSceneNew = true; }
    void NoticeChange(const Bounds& where);
    void Bake(std::size_t count);
    void Bake(std::vector<Task>& tasks) const;
    std::vector<SceneryPiece> GetScenery(const Bounds& bounds) const;

    std::set<std::pair<int, int>> outdated;  // tiles
    bool isSceneNew = true;
};
