/*
 * Answers where one can walk, and drives the floor and its agents frame by frame. A single Floor
 * is behind it, made when first needed and dropped by EndRun. Each question first brings that
 * floor up to date as far as its answer can depend on it, then works on the nearest points of the
 * mesh.
 */
#include "engine/navigation/Navigation.h"

#include "engine/navigation/Floor.h"
#include "engine/navigation/Traffic.h"

#include <glm/geometric.hpp>
#include <limits>
#include <memory>

using glm::vec3;

static std::unique_ptr<Floor> sceneFloor;  // from when somebody first walks or asks

NavMesh& Navigation::GetMesh()
{
    if (!sceneFloor)
        sceneFloor = std::make_unique<Floor>();
    return sceneFloor->mesh;
}

/// As the scenery is now, at least there. A whole new scene would hold up the game.
static const NavMesh& GetMeshNow(vec3 around, float reach = std::numeric_limits<float>::max())
{
    NavMesh& mesh = Navigation::GetMesh();
    // GetMesh must come first, for it makes the floor if there is none.
    sceneFloor->Update(around, reach);
    return mesh;
}

void Navigation::GoOn()
{
    if (!sceneFloor)
        return;
    sceneFloor->UpdateByAndBy();
    Traffic::GoOn();
}

void Navigation::EndRun()
{
    // The mesh goes with it, so no reference to it may be used after this.
    sceneFloor = nullptr;
    Traffic::EndRun();
}

std::optional<vec3> Navigation::FindNearest(vec3 to, float within)
{
    const NavMesh& mesh = GetMeshNow(to, within);
    if (const MeshPoint nearest = mesh.FindNearest(to, within))
        return mesh.GetFloor(nearest);
    return {};
}

std::optional<vec3> Navigation::FindRandom(vec3 around, float within)
{
    // The middle may lie up to 3 away, and the circle goes round it: 10 within asks for 13.
    const NavMesh& mesh = GetMeshNow(around, NavMesh::Beside + within);
    if (const MeshPoint middle = mesh.FindNearest(around, NavMesh::Beside))
        return mesh.GetFloor(mesh.FindRandom(middle, within));
    return {};
}

std::optional<float> Navigation::GetPathLength(vec3 from, vec3 to)
{
    const NavMesh& mesh = GetMeshNow(from);  // the way may lead anywhere
    const MeshPoint begin = mesh.FindNearest(from, NavMesh::Beside);
    const MeshPoint end = mesh.FindNearest(to, NavMesh::Beside);
    // Without comparing islands, Detour would return a way to the nearest polygon it can reach,
    // and its length would pass for the answer.
    if (!begin || !end || mesh.GetIsland(begin) != mesh.GetIsland(end))
        return {};
    return mesh.GetLength(begin, end, mesh.FindPath(begin, end));
}

bool Navigation::IsWayFree(vec3 from, vec3 to)
{
    const NavMesh& mesh = GetMeshNow(from, NavMesh::Beside + glm::distance(from, to));
    const MeshPoint begin = mesh.FindNearest(from, NavMesh::Beside);
    const MeshPoint end = mesh.FindNearest(to, NavMesh::Beside);
    return begin && end && mesh.IsWayFree(begin, end);
}
