#pragma once
#include "engine/models/Mesh.h"

#include <functional>
#include <optional>

/// Cuts the triangles from the `first` one on wherever `findCut` asks for a new vertex between the two of an edge.
/// The halves are asked again, so it must stop when they are short. Triangles that share an edge still do so.
void CutEdges(Mesh& mesh, size_t first,
              const std::function<std::optional<Vertex>(const Vertex&, const Vertex&)>& findCut);
