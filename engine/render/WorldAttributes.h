#pragma once
#include <cstddef>

/// Attribute numbers of world.vert and shadow.vert.
enum WorldAttribute
{
    Position,
    Normal,
    PaintNumber,
    Place,
    Look = Place + 4
};

/// As OpenGL counts from the start of a buffer.
inline const void* Offset(size_t bytes) { return reinterpret_cast<const void*>(bytes); }
