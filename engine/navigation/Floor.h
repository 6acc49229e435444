#pragma once
#include "engine/base/Entity.h"
#include "engine/navigation/NavMesh.h"

#include <atomic>
#include <functional>
#include <map>
#include <optional>
#include <set>
#include <thread>

/// Keeps the mesh like the scenery. What has changed there outdates the tiles it touches.
class Floor : public Entity
{
public:
    Floor();

    void Update(glm::vec3 around, float reach);  // at once, at least there
    void UpdateByAndBy();  // while the game goes on; but nobody waits for the floor of a new scene

    const FloorMeasures& measures = FloorMeasures::Get();
    NavMesh mesh{measures};

private:
    /// A tile that is to be baked anew.
    struct Task
    {
        glm::ivec2 tile;
        std::size_t sceneryHash = 0;
        std::vector<SceneryPiece> scenery = {};
        std::optional<BakedTile> baked = {};  // already, if it has been baked from the same scenery before
    };
    using Tasks = std::vector<Task>;
    using Choice = std::function<bool(glm::ivec2 tile)>;

    void NoticeScene() { isSceneNew = true; }
    void NoticeChange(const Bounds& where);
    Task LookAt(glm::ivec2 tile) const;
    void Bake(Task& task) const;
    Tasks TakeOutdated(std::size_t most, const Choice& isWanted);
    void UpdateAtOnce(const Choice& isNeeded);
    void BakeAtOnce(Tasks tasks);
    void FinishBaking();
    void SetTiles(Tasks& tasks);

    using TileName = std::pair<int, int>;
    std::set<TileName> outdated;
    std::map<TileName, std::size_t> shown;  // the hash of their scenery
    bool isSceneNew = true;                 // some of its tiles have never been baked

    Tasks baking;              // beside the game
    int framesUntilBaked = 0;  // always as many, however fast it goes: so each run is the same
    std::atomic<bool> isBaked = false;
    std::jthread baker;
};
