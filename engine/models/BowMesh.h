#pragma once
#include "engine/models/Mesh.h"
#include "engine/models/Solid.h"

/// The same as AddSolid(), for a bow: a smooth tube through its points. Only sharp bends stay corners, rounded as those
/// of a bent pipe are.
void AddBow(const Solid& bow, uint8_t paint, float detail, Mesh& mesh);
