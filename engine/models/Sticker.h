#pragma once
#include "engine/models/Mesh.h"
#include "engine/models/Recipe.h"
#include "engine/models/Solid.h"

/// A flat shape pressed onto solids: eyes, pockets, batik ovals.
/// Every vertex is cast onto the surface, so it lies flush however round that is.
struct Sticker
{
    struct Point
    {
        SurfacePoint spot;
        bool isSoft = false;  // takes the soft paint: the rim of rosy cheeks
    };
    std::vector<Point> points;
    std::vector<uint32_t> triangles;
    size_t rimPoints = 0;  // the last ones
    std::string paint;
    std::string softPaint;
    Sway sway;
};

/// Where a sticker is pressed from: its middle, the way it moves, and its own right and up.
struct StickerAim
{
    glm::vec3 from;
    glm::vec3 direction;
    glm::vec3 right;
    glm::vec3 up;
};

/// Nothing if part of the shape would miss the solids.
std::optional<Sticker> PressSticker(const RecipePart& part, const StickerAim& aim, float spin,
                                    const std::vector<Solid>& solids);

/// The rim closes the gap to the surface; from afar nobody sees it.
void AddSticker(const Sticker& sticker, uint8_t paint, uint8_t softPaint, bool hasRim, Mesh& mesh);
