#include "engine/navigation/Floor.h"

#include "engine/navigation/Traffic.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Scenery.h"
#include "engine/scene/World.h"

#include <algorithm>
#include <atomic>
#include <cmath>
#include <glm/glm.hpp>
#include <thread>
#include <utility>

Floor::Floor()
{
    World::sceneLoaded.Add(this, &Floor::NoticeScene);
    Scenery::changed.Add(this, &Floor::NoticeChange);
    for (const Collider* collider : Scenery::GetAll())
        NoticeChange(collider->GetBounds());
}

void Floor::NoticeChange(const Bounds& where)
{
    const float size = measures.GetTileSize();
    const float rim = measures.GetTileBounds({0, 0}).high.x - size;
    const float reach = std::ceil(measures.reach / size);
    const auto tileAt = [&](float along)
    { return static_cast<int>(glm::clamp(std::floor(along / size), -reach, reach - 1)); };
    for (int x = tileAt(where.low.x - rim); x <= tileAt(where.high.x + rim); ++x)
        for (int z = tileAt(where.low.z - rim); z <= tileAt(where.high.z + rim); ++z)
            outdated.insert({x, z});
}

void Floor::Update()
{
    Scenery::GetWithin({});  // it tells first what has changed
    Bake(outdated.size());
}

void Floor::UpdateSome()
{
    if (std::exchange(isSceneNew, false))
        return Update();
    constexpr std::size_t frames = 8;  // for much at once; a piece of furniture touches fewer tiles
    Bake((outdated.size() + frames - 1) / frames);
}

/// A tile that is to be baked anew.
struct Floor::Task
{
    glm::ivec2 tile;
    std::vector<SceneryPiece> scenery;
    BakedTile baked = {};
};

void Floor::Bake(std::size_t count)
{
    if (count == 0)
        return;
    std::vector<Task> tasks;
    for (; count > 0; --count)
    {
        const auto [x, z] = outdated.extract(outdated.begin()).value();
        tasks.push_back({{x, z}, GetScenery(measures.GetTileBounds({x, z}))});
    }
    Bake(tasks);
    for (Task& task : tasks)
        mesh.SetTile(task.tile, std::move(task.baked));
    mesh.FindIslands();
    Traffic::FollowMesh();
}

/// Here if they are few; on all cores if the scene is new.
void Floor::Bake(std::vector<Task>& tasks) const
{
    std::atomic<std::size_t> next = 0;
    const auto bake = [&]
    {
        for (std::size_t i = next++; i < tasks.size(); i = next++)
            tasks[i].baked = BakeTile(measures, tasks[i].tile, tasks[i].scenery);
    };
    constexpr std::size_t few = 8;
    const std::size_t cores = std::min<std::size_t>(std::thread::hardware_concurrency(), tasks.size() / few);
    std::vector<std::jthread> threads;
    while (threads.size() < cores)
        threads.emplace_back(bake);
    bake();
}

std::vector<SceneryPiece> Floor::GetScenery(const Bounds& bounds) const
{
    std::vector<SceneryPiece> scenery;
    for (const Collider* collider : Scenery::GetWithin(bounds))
    {
        scenery.push_back({{}, !measures.furniture.Has(collider->object->layer)});
        collider->AddTriangles(scenery.back().corners, bounds);
    }
    return scenery;
}
