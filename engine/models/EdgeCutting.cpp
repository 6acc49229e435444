/*
 * Splits triangles until no edge gets a new vertex any more. Those still to be looked at lie on a
 * stack; finished ones go back into the mesh, and pieces return to the stack. Each edge is asked
 * about once and its answer kept, so neighbours get the same vertex and no gap opens between them.
 */
#include "engine/models/EdgeCutting.h"

#include <algorithm>
#include <array>
#include <unordered_map>

namespace
{
// Also remembered in `cuts`, so a refused edge is not asked about again.
constexpr uint32_t Uncut = ~0u;
using Triangle = std::array<uint32_t, 3>;
}  // namespace

static float Length(const Mesh& mesh, uint32_t a, uint32_t b)
{
    return distance(mesh.vertices[a].position, mesh.vertices[b].position);
}

/// Too thin to be seen. Cutting its long edges would only bring more of them.
static bool IsNeedle(const Mesh& mesh, const Triangle& corners)
{
    const auto [a, b, c] = corners;
    const glm::vec3 from = mesh.vertices[a].position;
    return length(cross(mesh.vertices[b].position - from, mesh.vertices[c].position - from)) < 1e-4f;
}

void CutEdges(Mesh& mesh, size_t first,
              const std::function<std::optional<Vertex>(const Vertex&, const Vertex&)>& findCut)
{
    std::unordered_map<uint64_t, uint32_t> cuts;  // by both ends, the lower number first
    const auto getCut = [&](uint32_t a, uint32_t b)
    {
        // Neighbours may run along their shared edge in opposite directions; sorting the ends
        // leads both to one entry.
        const auto [low, high] = std::minmax(a, b);
        const auto [cut, isNew] = cuts.try_emplace(uint64_t(low) << 32 | high, Uncut);
        if (isNew)
            if (const std::optional<Vertex> vertex = findCut(mesh.vertices[low], mesh.vertices[high]))
            {
                cut->second = static_cast<uint32_t>(mesh.vertices.size());
                mesh.vertices.push_back(*vertex);
            }
        return cut->second;
    };

    std::vector<Triangle> waiting;
    // Pushed from the back, so that they are popped in their old order.
    for (size_t i = mesh.triangles.size(); i > first * 3; i -= 3)
        waiting.push_back({mesh.triangles[i - 3], mesh.triangles[i - 2], mesh.triangles[i - 1]});
    mesh.triangles.resize(first * 3);

    while (!waiting.empty())
    {
        Triangle corners = waiting.back();
        waiting.pop_back();
        Triangle edges{};
        for (int i = 0; i < 3; ++i)
            edges[i] = getCut(corners[i], corners[(i + 1) % 3]);

        // Turned so that the first edge is cut, and the last one only if all are.
        const auto turn = [&]
        {
            std::ranges::rotate(corners, corners.begin() + 1);
            std::ranges::rotate(edges, edges.begin() + 1);
        };
        const auto count = 3 - std::ranges::count(edges, Uncut);
        // Only needles that would be cut are dropped; the others stay.
        if (count > 0 && IsNeedle(mesh, corners))
            continue;
        // Corners and edges turn together, so edge i still starts at corner i. If only the last
        // two are cut, one turn makes them the first two.
        while (count > 0 && count < 3 && (edges[0] == Uncut || edges[2] != Uncut))
            turn();

        // With two cuts, the tip at b comes off and the remaining four-sided piece is split along
        // its shorter diagonal. All pieces keep the direction of the corners.
        const auto [a, b, c] = corners;
        const auto [ab, bc, ca] = edges;
        if (count == 0)
            mesh.triangles.insert(mesh.triangles.end(), {a, b, c});
        else if (count == 1)
            waiting.insert(waiting.end(), {{a, ab, c}, {ab, b, c}});
        else if (count == 3)
            waiting.insert(waiting.end(), {{a, ab, ca}, {ab, b, bc}, {ca, bc, c}, {ab, bc, ca}});
        else if (Length(mesh, a, bc) < Length(mesh, ab, c))
            waiting.insert(waiting.end(), {{ab, b, bc}, {a, ab, bc}, {a, bc, c}});
        else
            waiting.insert(waiting.end(), {{ab, b, bc}, {a, ab, c}, {ab, bc, c}});
    }
}
