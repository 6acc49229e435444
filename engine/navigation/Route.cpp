/*
 * Leads one walker along a Detour corridor, with his position at its front, the target at its end
 * and polygons between. PutDown comes first; SetDestination then picks a goal on his island and
 * asks for a path, which is laid when the owner calls FindPath. In each frame GetNextCorner says
 * where to steer and MoveTo pulls the front along. A new place, goal, path or mesh drops the
 * corner that is kept between looks.
 */
#include "engine/navigation/Route.h"

#include <glm/glm.hpp>

using glm::vec3;

static vec3 ToVector(const float* position) { return {position[0], position[1], position[2]}; }

Route::Route(NavMesh& mesh) : mesh(mesh) { corridor.init(NavMesh::LongestPath); }

MeshPoint Route::GetPoint() const { return {corridor.getFirstPoly(), ToVector(corridor.getPos())}; }

vec3 Route::GetPosition() const { return mesh.GetFloor(GetPoint()); }

void Route::PutDown(vec3 position)
{
    constexpr float onMesh = 0.1f;
    MeshPoint point = mesh.FindNearest(position, onMesh);
    if (!point && IsOnMesh())  // off a chair by a fence, on the side where he sat down
        point = mesh.FindNearest(position, NavMesh::Beside, mesh.GetIsland(GetPoint()));
    if (!point)
        point = mesh.FindNearest(position, NavMesh::Beside);
    // An empty point makes the first polygon 0, so IsOnMesh is false.
    corridor.reset(point.polygon, &point.position.x);
    nextCorner = {};
    goal = {};
    needsPath = false;
}

void Route::SetDestination(vec3 newDestination)
{
    if (goal && newDestination == destination)
        return;
    destination = newDestination;
    ChooseGoal();
}

void Route::ChooseGoal()
{
    goal = {};
    nextCorner = {};
    // Radii of 1, 4, 16 and so on up to 262144, for a small box is searched much faster.
    for (float within = 1; !goal && within < 1e6f; within *= 4)
        goal = mesh.FindNearest(destination, within, mesh.GetIsland(GetPoint()));
    needsPath = needsPath && goal;
    if (!goal)
        return;

    // Whoever is followed mostly moves a little, and the end of the path can move with him.
    constexpr float aLittle = 1;
    if (glm::distance(ToVector(corridor.getTarget()), goal.position) < aLittle)
        corridor.moveTargetPosition(&goal.position.x, mesh.GetQuery(), mesh.GetFilter());
    constexpr float there = 0.01f;  // a corner may have kept it from getting there
    // The last test catches small steps that add up: a goal that moves 0.3 at a time gets a new
    // path at the fourth, 1.2 from the planned one.
    if (corridor.getLastPoly() != goal.polygon || glm::distance(ToVector(corridor.getTarget()), goal.position) > there
        || glm::distance(planned, goal.position) > aLittle)
        needsPath = true;
}

void Route::FindPath()
{
    const std::vector<dtPolyRef> path = mesh.FindPath(GetPoint(), goal);
    // Also after a failure, or the same search would be asked for again and again.
    needsPath = false;
    nextCorner = {};
    if (path.empty())
        return;
    corridor.setCorridor(&goal.position.x, path.data(), static_cast<int>(path.size()));
    planned = goal.position;
}

void Route::FollowMesh()
{
    if (!IsOnMesh())
        return;
    nextCorner = {};
    // A replaced tile makes the names of its old polygons invalid.
    if (!corridor.isValid(corridor.getPathCount(), mesh.GetQuery(), mesh.GetFilter()))
    {
        const vec3 position = ToVector(corridor.getPos());
        const MeshPoint nearest = mesh.FindNearest(position, NavMesh::Beside);
        if (!nearest)
            return PutDown(position);
        // Keeps the part of the path up to the first lost polygon; if he stood on that one, he is
        // put onto the nearest.
        corridor.trimInvalidPath(nearest.polygon, &nearest.position.x, mesh.GetQuery(), mesh.GetFilter());
        needsPath = static_cast<bool>(goal);
    }
    constexpr float there = 0.2f;
    if (goal && (!mesh.Has(goal.polygon) || glm::distance(goal.position, destination) > there))
        ChooseGoal();  // for perhaps he can get nearer now
}

float Route::GetLength() const
{
    // Until a new path is laid, this is the end of the old one.
    const MeshPoint end{corridor.getLastPoly(), ToVector(corridor.getTarget())};
    return mesh.GetLength(GetPoint(), end, {corridor.getPath(), static_cast<std::size_t>(corridor.getPathCount())});
}

float Route::GetDirectLength() const { return goal ? glm::distance(ToVector(corridor.getPos()), goal.position) : 0; }

std::optional<vec3> Route::FindNearest(vec3 to, float within) const
{
    const MeshPoint nearest = mesh.FindNearest(to, within, mesh.GetIsland(GetPoint()));
    return nearest ? std::optional(mesh.GetFloor(nearest)) : std::nullopt;
}

Route::Corner Route::GetNextCorner()
{
    constexpr int rarely = 5;
    constexpr float near = 0.5f;
    // Counts down 4, 3, 2, 1, 0 and so looks in every fifth call, or sooner near a corner, lest he
    // run past it.
    if (!nextCorner || --framesUntilLook <= 0
        || glm::distance(ToVector(corridor.getPos()), nextCorner->position) < near)
    {
        nextCorner = FindNextCorner();
        framesUntilLook = rarely;
    }
    return *nextCorner;
}

Route::Corner Route::FindNextCorner()
{
    constexpr int ahead = 3;
    vec3 corners[ahead];
    unsigned char flags[ahead];
    dtPolyRef polygons[ahead];
    // Detour leaves out corners that he practically stands on, so none is left at the target.
    const int count = corridor.findCorners(&corners[0].x, flags, polygons, ahead, mesh.GetQuery(), mesh.GetFilter());

    // Whoever has given way to others may see a shorter way than that between the old polygons, to take it from the
    // next look on.
    constexpr int now = 2;
    constexpr float sight = 6;
    if (count > 1 && ++looks % now == 0)
        corridor.optimizePathVisibility(&corners[1].x, sight, mesh.GetQuery(), mesh.GetFilter());
    if (count == 0)
        return {ToVector(corridor.getTarget()), true};
    return {corners[0], (flags[0] & DT_STRAIGHTPATH_END) != 0};
}

// He slides along walls and may end up elsewhere, so ask GetPosition afterwards.
void Route::MoveTo(vec3 position) { corridor.movePosition(&position.x, mesh.GetQuery(), mesh.GetFilter()); }
