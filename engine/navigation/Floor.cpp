/*
 * Keeps the walkable mesh in step with the scenery, tile by tile. Notices of change only collect
 * names in `outdated`; TakeOutdated then has LookAt gather each tile's solids, Bake turns them
 * into a tile, and SetTiles hands the tiles to the mesh. This happens either at once, spread over
 * several threads, or in batches beside the game. Threads do nothing but bake: scenery, mesh and
 * the store of earlier tiles are touched by the calling thread alone.
 */
#include "engine/navigation/Floor.h"

#include "engine/base/Hash.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/Traffic.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Scenery.h"
#include "engine/scene/World.h"

#include <algorithm>
#include <atomic>
#include <cmath>
#include <glm/glm.hpp>
#include <thread>
#include <unordered_map>
#include <utility>

/// By the hash of their scenery: a place to which the player returns has its floor at once. What play has changed there
/// takes the place of what was before.
static std::unordered_map<std::size_t, BakedTile> bakedBefore;
static constexpr std::size_t mostKept = 2000;  // five places, in less than 10 MB

Floor::Floor()
{
    World::sceneLoaded.Add(this, &Floor::NoticeScene);
    Scenery::changed.Add(this, &Floor::NoticeChange);
    // What stood there before this floor listened counts as changed, so its tiles get baked too.
    for (const Collider* collider : Scenery::GetAll())
        NoticeChange(collider->GetBounds());
}

void Floor::NoticeChange(const Bounds& where)
{
    const float size = measures.GetTileSize();
    // A tile also looks at a rim beyond its edge, so a change near the edge outdates the neighbour
    // as well. With tiles of 4 and a rim of 0.5, a solid from 3.6 to 3.9 touches tiles 0 and 1.
    const float rim = measures.GetTileBounds({0, 0}).high.x - size;
    const float reach = std::ceil(measures.reach / size);
    const auto tileAt = [&](float along)
    { return static_cast<int>(glm::clamp(std::floor(along / size), -reach, reach - 1)); };
    // The clamp in tileAt keeps this loop within the reach of the floor, however large the bounds
    // are.
    for (int x = tileAt(where.low.x - rim); x <= tileAt(where.high.x + rim); ++x)
        for (int z = tileAt(where.low.z - rim); z <= tileAt(where.high.z + rim); ++z)
            outdated.insert({x, z});
}

void Floor::Update(glm::vec3 around, float reach)
{
    Scenery::GetWithin({});  // it tells first what has changed
    UpdateAtOnce(
        [&](glm::ivec2 tile)
        {
            const auto [low, high] = measures.GetTileBounds(tile);
            const glm::vec3 nearest = glm::clamp(around, low, high);
            return std::abs(nearest.x - around.x) <= reach && std::abs(nearest.z - around.z) <= reach;
        });
}

void Floor::UpdateAtOnce(const Choice& isNeeded)
{
    // Tiles being baked are no longer in `outdated`, so they have to be waited for. Their results
    // also go in first, so that a newer state of the same tile replaces them and not the other way
    // round.
    if (std::ranges::any_of(baking, isNeeded, &Task::tile))
        FinishBaking();
    BakeAtOnce(TakeOutdated(outdated.size(), isNeeded));
}

void Floor::UpdateByAndBy()
{
    if (isSceneNew)
    {
        constexpr float soon = 3;  // metres
        UpdateAtOnce([this](glm::ivec2 tile) { return Traffic::IsAnybodyNear(measures.GetTileBounds(tile), soon); });
        isSceneNew = !baking.empty() || !outdated.empty();
    }

    const bool isInTime = isBaked || !World::isLive;  // nobody who plays waits for it
    // Counts down on each call while a batch is out, so results are taken on the fifth call at the
    // earliest. When the game is not live, FinishBaking waits for the thread if need be.
    if (!baking.empty() && --framesUntilBaked <= 0 && isInTime)
        FinishBaking();
    if (!baking.empty() || outdated.empty())
        return;
    constexpr std::size_t most = 32;
    baking = TakeOutdated(most, [](glm::ivec2) { return true; });
    framesUntilBaked = 5;
    isBaked = false;
    // Until it is joined the thread owns `baking`, so nobody else may change that list. As the
    // last member, `baker` is destroyed first and joins while the others still exist.
    baker = std::jthread(
        [this]
        {
            for (Task& task : baking)
                Bake(task);
            isBaked = true;
        });
}

Floor::Tasks Floor::TakeOutdated(std::size_t most, const Choice& isWanted)
{
    Tasks tasks;
    for (auto next = outdated.begin(); next != outdated.end() && tasks.size() < most;)
    {
        const glm::ivec2 tile(next->first, next->second);
        if (!isWanted(tile))
        {
            ++next;
            continue;
        }
        tasks.push_back(LookAt(tile));
        next = outdated.erase(next);
    }
    return tasks;
}

/// Side by side, for one alone can take some milliseconds.
void Floor::BakeAtOnce(Tasks tasks)
{
    // Hands out each index once, so no two threads bake the same task.
    std::atomic<std::size_t> next = 0;
    const auto bake = [&]
    {
        for (std::size_t i = next++; i < tasks.size(); i = next++)
            Bake(tasks[i]);
    };
    const std::size_t toBake = std::ranges::count_if(tasks, [](const Task& task) { return !task.baked; });
    // Helpers besides this thread, which bakes too: one tile to bake gets none, seven get up to
    // three. If the number of cores is unknown it is 0, and this thread does it all.
    const std::size_t cores = std::min<std::size_t>(std::thread::hardware_concurrency(), toBake / 2);
    std::vector<std::jthread> threads;
    while (threads.size() < cores)
        threads.emplace_back(bake);
    bake();
    // Joins the helpers, for SetTiles needs every task finished.
    threads.clear();
    SetTiles(tasks);
}

void Floor::FinishBaking()
{
    if (baker.joinable())
        baker.join();
    SetTiles(baking);
}

void Floor::SetTiles(Tasks& tasks)
{
    if (tasks.empty())
        return;
    for (Task& task : std::exchange(tasks, {}))
    {
        const std::size_t before = std::exchange(shown[{task.tile.x, task.tile.y}], task.sceneryHash);
        // In a scene under way the former state of a tile is dropped. While the scene is new it is
        // kept, as it may belong to the place just left.
        if (!isSceneNew && before != task.sceneryHash)
            bakedBefore.erase(before);
        if (bakedBefore.size() > mostKept)
            bakedBefore.clear();
        // Copies the tile for later, so it must come before the move into the mesh.
        bakedBefore.try_emplace(task.sceneryHash, *task.baked);
        mesh.SetTile(task.tile, std::move(*task.baked));
    }
    mesh.FindIslands();
    Traffic::FollowMesh();
}

Floor::Task Floor::LookAt(glm::ivec2 tile) const
{
    const Bounds bounds = measures.GetTileBounds(tile);
    std::vector<const Collider*> solids = Scenery::GetWithin(bounds);
    const auto isGround = [this](const Collider& solid) { return !measures.furniture.Has(solid.object->layer); };
    const auto isWalking = [&](const Collider* solid)
    {
        const auto* const agent = isGround(*solid) ? nullptr : solid->object->GetComponentInParents<NavAgent>();
        return agent && agent->IsRunning();
    };
    std::erase_if(solids, isWalking);  // or they would be in their own way

    Task task{.tile = tile, .sceneryHash = HashOf(&tile, sizeof(tile))};
    // A sum does not depend on order. Ground counts three times, so the same solid gives another
    // hash as furniture.
    for (const Collider* solid : solids)  // in whatever order
        task.sceneryHash += solid->GetSurfaceHash() * (isGround(*solid) ? 3 : 1);
    if (const auto before = bakedBefore.find(task.sceneryHash); before != bakedBefore.end())
        task.baked = before->second;
    else
        for (const Collider* solid : solids)
        {
            task.scenery.push_back({{}, isGround(*solid)});
            solid->AddTriangles(task.scenery.back().corners, bounds);
        }
    return task;
}

void Floor::Bake(Task& task) const
{
    if (!task.baked)
        task.baked = BakeTile(measures, task.tile, task.scenery);
}
