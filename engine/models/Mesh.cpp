/*
 * Turns paint names into small numbers and adds triangles that are fit to be drawn, facing the way
 * their vertices do.
 */
#include "engine/models/Mesh.h"

#include <algorithm>

// The number is the place in the list, and new names go to the end, so earlier numbers stay valid.
uint8_t PaintWords::NumberOf(const std::string& paint)
{
    // When the list is full, the first paint serves: wrong, but seen at once.
    auto found = std::find(words.begin(), words.end(), paint);
    if (found == words.end() && words.size() < Limit)
        found = words.insert(words.end(), paint);
    return found == words.end() ? 0 : static_cast<uint8_t>(found - words.begin());
}

void AddTriangle(Mesh& mesh, uint32_t a, uint32_t b, uint32_t c)
{
    const Vertex &va = mesh.vertices[a], &vb = mesh.vertices[b], &vc = mesh.vertices[c];
    const auto isInReach = [](const Vertex& vertex)
    { return all(lessThan(abs(vertex.position), glm::vec3(10'000))); };  // not even NaN
    if (!isInReach(va) || !isInReach(vb) || !isInReach(vc))
        return;
    const glm::vec3 facing = cross(vb.position - va.position, vc.position - va.position);
    // Corners in one line or one spot have no facing, so such triangles are left out.
    if (dot(facing, facing) < 1e-16f)
        return;
    // Callers may thus give the corners in either direction, but must set the normals first.
    if (dot(facing, va.normal + vb.normal + vc.normal) < 0)
        std::swap(b, c);
    mesh.triangles.insert(mesh.triangles.end(), {a, b, c});
}
