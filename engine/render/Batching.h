#pragma once
#include "engine/render/Camera.h"
#include "engine/render/FrameList.h"
#include "engine/render/GpuMeshes.h"

/// What one pass draws: equal meshes together, one draw call for each.
struct PassBatches
{
    std::vector<GpuMeshes::Batch> solid;
    std::vector<GpuMeshes::Batch> glass;
    std::vector<Instance> instances;
};

/// Things outside of the view are left out; others get coarser meshes beyond 8 and 20 m, later if the camera zooms in.
PassBatches BatchForEye(const std::vector<FrameList::Thing>& things, const Camera& camera, float widthToHeight);

/// Everything that can throw a shadow into the map, one level coarser than it is seen.
PassBatches BatchForShadow(const std::vector<FrameList::Thing>& things, const glm::mat4& view, const Camera& camera);
