#pragma once
#include "engine/scene/Scene.h"

/// Where one finds something. Saves hold the names.
enum class ObtainPlaceMarker
{
    NotMarkable,

    // The counters of the market.
    TokoBatu,
    TokoJar,
    TokoArtifact,

    // The stone platforms round the village.
    OrientPlatformNormal,
    OrientPlatformUnknown,
    OrientPlatformFire,
    ForestPlatformGrass,
    ForestPlatformWater
};

/// A place that the map can lead to.
class MarkablePlaceScript : public Component
{
public:
    void Describe(Description& description) override;

    ObtainPlaceMarker markablePlaceIDEnum = ObtainPlaceMarker::NotMarkable;
};
