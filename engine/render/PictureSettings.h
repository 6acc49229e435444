#pragma once
class Description;

/// How much work a picture may be.
struct PictureSettings
{
    float scale = 1;            // of the world's picture; screens stay sharp
    int samples = 4;            // for smooth edges: 0, 2, 4 or 8
    float shadowDistance = 24;  // metres; 0 = no shadows
    int shadowSize = 2048;      // of their map
    bool hasSoftShadows = true;
    int lamps = 8;               // that light the world at once, at most 8
    bool hasPostEffects = true;  // stronger colours, darker corners
    int finestDetail = 0;        // 1 and 2 show everything as if it were far away

    bool operator==(const PictureSettings&) const = default;
    void Describe(Description& description);
};
