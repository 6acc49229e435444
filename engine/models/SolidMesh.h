#pragma once
#include "engine/models/Mesh.h"
#include "engine/models/Solid.h"

/// Adds the solid's surface with smooth normals. `detail` 1 is for close up, less makes fewer triangles.
void AddSolid(const Solid& solid, uint8_t paint, float detail, Mesh& mesh);
