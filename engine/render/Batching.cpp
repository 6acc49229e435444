/*
 * Sorts the things of a view into batches, one for each mesh, and writes their instances side by
 * side. A pass for the eye clears the lists, leaves out what lies outside the planes, counts
 * things by level, lets ShareMeshes merge small groups, adds the meshes and turns the counts into
 * ranges in Finish. The three lists share one vector of instances. Seen and wanted entries point
 * into the caller's vector, which must stay as it is while they are used.
 */
#include "engine/render/Batching.h"

#include <algorithm>
#include <array>
#include <utility>

using namespace glm;

// Metres, at the usual field of view, for what is not larger than a person. Large things show their corners longer.
static constexpr float FarFrom = 8, TinyFrom = 20;
static constexpr float UsualView = 54;

// So many things take the finer mesh of others like them: their triangles cost less than one more draw call.
static constexpr int Few = 24;

namespace
{
/// The six planes of a view. Points with a positive distance to all of them are inside.
class ViewPlanes
{
public:
    explicit ViewPlanes(const mat4& view)
    {
        // A point is inside where its clip x, y and z lie between -w and w, and rows[3] plus or
        // minus another row says just that.
        const mat4 rows = transpose(view);
        for (int axis = 0; axis < 3; ++axis)
        {
            planes[2 * axis] = rows[3] + rows[axis];
            planes[2 * axis + 1] = rows[3] - rows[axis];
        }
        // Normals of length 1 make the dot product a distance in metres, which CanSee can compare
        // with a radius.
        for (vec4& plane : planes)
            plane /= length(vec3(plane));
    }

    bool CanSee(const FrameList::Thing& thing) const
    {
        return std::all_of(planes.begin(), planes.end(),
                           [&](const vec4& plane) { return dot(plane, vec4(thing.middle, 1)) > -thing.radius; });
    }

private:
    std::array<vec4, 6> planes;
};

}  // namespace

void ViewBatches::List::Clear()
{
    numbers.clear();
    batches.clear();
    wanted.clear();
}

void ViewBatches::List::Add(const Mesh& mesh, const FrameList::Thing& thing)
{
    if (mesh.triangles.empty())
        return;
    const auto [known, isNew] = numbers.try_emplace(&mesh, static_cast<int>(batches.size()));
    if (isNew)
        batches.push_back({&mesh, 0, 0});
    ++batches[known->second].count;
    wanted.push_back({known->second, &thing});
}

void ViewBatches::List::AddInstances(std::vector<Instance>& instances)
{
    size_t first = instances.size();
    instances.resize(first + wanted.size());
    for (GpuMeshes::Batch& batch : batches)
    {
        // The count is taken as room and set to 0, then serves below as the place of the next
        // instance. With 10 instances before and counts of 3 and 2, the batches begin at 10 and
        // 13.
        batch.firstInstance = first;
        first += std::exchange(batch.count, 0);
    }
    for (const auto& [number, thing] : wanted)
    {
        GpuMeshes::Batch& batch = batches[number];
        instances[batch.firstInstance + batch.count++] = {thing->place, static_cast<float>(thing->paintRow),
                                                          thing->GetDepthShare(), thing->isInBreeze ? 1.0f : 0.0f};
    }
}

void ViewBatches::Clear()
{
    seen.clear();
    levels.clear();
    instances.clear();
    for (List* list : {&solid, &sheer, &glass})
        list->Clear();
}

void ViewBatches::Finish()
{
    for (List* list : {&solid, &sheer, &glass})
        list->AddInstances(instances);
}

/// Which mesh is fine enough for what the eye sees of the thing.
static int LevelFor(const FrameList::Thing& thing, const ViewPoint& eye, int finest)
{
    const float reach = eye.GetReach(distance(thing.middle, eye.eye) - thing.radius);
    const float sharpness = finest > 0 ? 1 : 3;  // on a monitor small parts would be seen to vanish
    // Where reach over the tangent comes to 40 and the radius is 2, away is 20 and the level 1;
    // with a finest of 0 it is 6.7 and the level 0. The limits below come after that.
    const float away = reach / tan(radians(UsualView / 2)) / std::max(thing.radius, 1.0f) / sharpness;
    const int level = away > TinyFrom ? 2 : away > FarFrom ? 1 : 0;
    return std::max(finest, std::clamp(level, thing.levels.x, thing.levels.y));
}

void ViewBatches::TakeSeen(const std::vector<FrameList::Thing>& things, const ViewPoint& eye, float widthToHeight,
                           int finest)
{
    Clear();
    const ViewPlanes planes(eye.Projection(widthToHeight) * eye.View());
    for (const FrameList::Thing& thing : things)
    {
        if (!planes.CanSee(thing))
            continue;
        const int level = LevelFor(thing, eye, finest);
        seen.push_back({&thing, level});
        ++levels[thing.model][level];
    }
    // Needs all counts, and must come before the meshes are chosen.
    ShareMeshes();
    for (const auto& [thing, level] : seen)
    {
        (thing->isSheer ? sheer : solid).Add(thing->model->solid[level], *thing);
        glass.Add(thing->model->glass, *thing);
    }
    Finish();
}

void ViewBatches::ShareMeshes()
{
    for (auto& [model, choices] : levels)
    {
        int inUse = -1;
        for (int level = 0; level < Model::Levels; ++level)
        {
            const int count = choices[level];
            // Counts of 5, 30 and 3 become levels 0, 1 and 1: the 3 join the finer 30. The finest
            // group in use keeps its own mesh however small, as there is none finer to join.
            if (count > Few || (count > 0 && inUse < 0))
                inUse = level;
            choices[level] = inUse;
        }
    }
    for (auto& [thing, level] : seen)
        level = levels[thing->model][level];
}

void ViewBatches::TakeCasters(const std::vector<FrameList::Thing>& things, const mat4& view)
{
    Clear();
    const ViewPlanes planes(view);
    for (const FrameList::Thing& thing : things)
        if (thing.castsShadow && planes.CanSee(thing))
            solid.Add(thing.model->solid[Model::Levels - 1], thing);
    Finish();
}
