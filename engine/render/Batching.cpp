#include "engine/render/Batching.h"

#include <algorithm>
#include <array>
#include <unordered_map>

using namespace glm;

static constexpr float FarFrom = 8, TinyFrom = 20;  // metres, at the usual field of view
static constexpr float UsualView = 54;

namespace
{
struct Wanted
{
    const Mesh* mesh;
    const FrameList::Thing* thing;
    size_t order = 0;
};

/// The six planes of a view. Points with a positive distance to all of them are inside.
class ViewPlanes
{
public:
    explicit ViewPlanes(const mat4& view)
    {
        const mat4 rows = transpose(view);
        for (int axis = 0; axis < 3; ++axis)
        {
            planes[2 * axis] = rows[3] + rows[axis];
            planes[2 * axis + 1] = rows[3] - rows[axis];
        }
        for (vec4& plane : planes)
            plane /= length(vec3(plane));
    }

    bool CanSee(vec3 middle, float radius) const
    {
        return std::all_of(planes.begin(), planes.end(),
                           [&](const vec4& plane) { return dot(plane, vec4(middle, 1)) > -radius; });
    }

private:
    std::array<vec4, 6> planes;
};
}

/// Batches follow the order in which their meshes first appear, so that every run draws the same picture.
static void AddBatches(std::vector<Wanted>& wanted, std::vector<Instance>& instances,
                       std::vector<GpuMeshes::Batch>& batches)
{
    std::unordered_map<const Mesh*, size_t> order;
    for (Wanted& one : wanted)
        one.order = order.try_emplace(one.mesh, order.size()).first->second;
    std::stable_sort(wanted.begin(), wanted.end(), [](const Wanted& a, const Wanted& b) { return a.order < b.order; });

    for (const Wanted& one : wanted)
    {
        if (batches.empty() || batches.back().mesh != one.mesh)
            batches.push_back({one.mesh, instances.size(), 0});
        instances.push_back({one.thing->place, static_cast<float>(one.thing->paintRow)});
        ++batches.back().count;
    }
}

static vec3 MiddleOf(const FrameList::Thing& thing) { return vec3(thing.place * vec4(thing.model->middle, 1)); }

static float RadiusOf(const FrameList::Thing& thing)
{
    const mat4& place = thing.place;
    return thing.model->radius * std::max({length(vec3(place[0])), length(vec3(place[1])), length(vec3(place[2]))});
}

/// Which mesh is fine enough for what the camera sees of the thing.
static int LevelFor(const FrameList::Thing& thing, const Camera& camera)
{
    const float zoom = tan(radians(camera.fieldOfView / 2)) / tan(radians(UsualView / 2));
    const float away = (distance(MiddleOf(thing), camera.eye) - RadiusOf(thing)) * zoom;
    return away > TinyFrom ? 2 : away > FarFrom ? 1 : 0;
}

PassBatches BatchForEye(const std::vector<FrameList::Thing>& things, const Camera& camera, float widthToHeight)
{
    const ViewPlanes planes(camera.Projection(widthToHeight) * camera.View());
    std::vector<Wanted> solid, glass;
    for (const FrameList::Thing& thing : things)
    {
        if (!planes.CanSee(MiddleOf(thing), RadiusOf(thing)))
            continue;
        const Mesh& mesh = thing.model->solid[LevelFor(thing, camera)];
        if (!mesh.triangles.empty())
            solid.push_back({&mesh, &thing});
        if (!thing.model->glass.triangles.empty())
            glass.push_back({&thing.model->glass, &thing});
    }
    PassBatches batches;
    AddBatches(solid, batches.instances, batches.solid);
    AddBatches(glass, batches.instances, batches.glass);
    return batches;
}

PassBatches BatchForShadow(const std::vector<FrameList::Thing>& things, const mat4& view, const Camera& camera)
{
    const ViewPlanes planes(view);
    std::vector<Wanted> solid;
    for (const FrameList::Thing& thing : things)
    {
        if (!thing.castsShadow || !planes.CanSee(MiddleOf(thing), RadiusOf(thing)))
            continue;
        const int level = std::min(LevelFor(thing, camera) + 1, Model::Levels - 1);
        const Mesh& mesh = thing.model->solid[level];
        if (!mesh.triangles.empty())
            solid.push_back({&mesh, &thing});
    }
    PassBatches batches;
    AddBatches(solid, batches.instances, batches.solid);
    return batches;
}
