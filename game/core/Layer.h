#pragma once
#include "engine/physics/Layers.h"

/// The layers of data/physics/layers.json that code knows.
namespace Layer
{
inline constexpr int Default = 0, Water = 4, Preview = 5, Held = 6, Prompt = 7, Zone = 8, Character = 9, Player = 10,
                     ChairArea = 11, Pickable = 12, Ghost = 14;
}

/// The place itself, such as walls and floors.
inline constexpr LayerMask fixedLayers = Layers({Layer::Default});

/// What one stands on and bumps into: that, and all that can be carried there.
inline constexpr LayerMask solidLayers = Layers({Layer::Default, Layer::Pickable});
