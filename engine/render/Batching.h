#pragma once
#include "engine/render/FrameList.h"
#include "engine/render/GpuMeshes.h"
#include "engine/render/ViewPoint.h"

#include <array>

/// What one view draws: equal meshes together, one draw call for each.
/// It is filled anew for each frame, and keeps its memory: asking for some 100 kB again and again costs milliseconds.
class ViewBatches
{
public:
    /// Things outside of the view are left out; others get coarser meshes beyond 8 and 20 m, later if they are large or
    /// the camera zooms in. None is finer than `finest`; if that is 0, all keep theirs three times as far.
    void TakeSeen(const std::vector<FrameList::Thing>& things, const ViewPoint& eye, float widthToHeight, int finest);

    /// Everything that can throw a shadow into the map. Its edges are too soft to tell fine meshes from coarse ones.
    void TakeCasters(const std::vector<FrameList::Thing>& things, const glm::mat4& view);

    struct Seen
    {
        const FrameList::Thing* thing;
        int level;  // of detail
    };
    const std::vector<Seen>& GetSeen() const { return seen; }

    using Batches = std::vector<GpuMeshes::Batch>;
    const Batches& GetSolid() const { return solid.batches; }
    const Batches& GetSheer() const { return sheer.batches; }
    const Batches& GetGlass() const { return glass.batches; }
    const std::vector<Instance>& GetInstances() const { return instances; }

private:
    /// Meshes in the order in which they first appear, so that every run draws the same picture.
    struct List
    {
        struct Wanted
        {
            int batch;
            const FrameList::Thing* thing;
        };
        void Clear();
        void Add(const Mesh& mesh, const FrameList::Thing& thing);
        void AddInstances(std::vector<Instance>& instances);

        std::unordered_map<const Mesh*, int> numbers;
        Batches batches;
        std::vector<Wanted> wanted;
    };
    void Clear();
    void ShareMeshes();
    void Finish();

    std::vector<Seen> seen;
    std::unordered_map<const Model*, std::array<int, Model::Levels>> levels;  // how many things have each; then which
    List solid, sheer, glass;
    std::vector<Instance> instances;
};
