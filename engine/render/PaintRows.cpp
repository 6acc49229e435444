/*
 * Turns lists of paints into rows of a texture and hands out the row number as a shared pointer.
 * Lists are compared as the bytes sent to the card, so paints that round alike share a row. When
 * the last holder lets go, the number returns to freeRows, while its entry in rows stays behind,
 * expired, until a new list comes.
 */
#include "engine/render/PaintRows.h"

#include "engine/models/Mesh.h"

#include <epoxy/gl.h>

// Two texels a paint: colour and opacity; gloss, glow, pattern and whether it is fresh.
static constexpr int Width = 2 * PaintWords::Limit;

static uint8_t ToByte(float value) { return static_cast<uint8_t>(std::lround(255 * glm::clamp(value, 0.0f, 1.0f))); }

PaintRows::PaintRows() : freeRows(std::make_shared<std::vector<int>>())
{
    // Downwards, so that row 0 is taken first.
    for (int row = Rows - 1; row >= 0; --row)
        freeRows->push_back(row);

    glGenTextures(1, &texture);
    glBindTexture(GL_TEXTURE_2D, texture);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, Width, Rows, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
    // Neighbouring texels are unrelated values and must not be blended.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_NEAREST);
}

PaintRows::~PaintRows() { glDeleteTextures(1, &texture); }

static std::vector<uint8_t> ToTexels(const std::vector<Paint>& paints)
{
    std::vector<uint8_t> texels;
    for (const Paint& paint : paints)
    {
        for (const float value : {paint.color.r, paint.color.g, paint.color.b, paint.opacity, paint.gloss, paint.glow})
            texels.push_back(ToByte(value));
        texels.push_back(static_cast<uint8_t>(paint.pattern));
        texels.push_back(paint.isFresh ? 255 : 0);
    }
    return texels;
}

PaintRow PaintRows::RowFor(const std::vector<Paint>& paints)
{
    const std::vector<uint8_t> texels = ToTexels(paints);
    const auto known = rows.find(texels);
    if (known != rows.end())
        if (PaintRow row = known->second.lock())
            return row;

    // If no row is free after this, the entries left are in use, so the first one exists and can
    // be locked.
    std::erase_if(rows, [](const auto& entry) { return entry.second.expired(); });
    if (freeRows->empty())
        return rows.begin()->second.lock();  // wrong colours, but thousands of people are in the way

    const auto giveBack = [freeRows = freeRows](const int* row)
    {
        freeRows->push_back(*row);
        delete row;
    };
    const PaintRow row(new int(freeRows->back()), giveBack);
    freeRows->pop_back();
    rows[texels] = row;
    // Binds to whichever texture unit is active. The list may hold at most PaintWords::Limit
    // paints; texels beyond its end keep what they had.
    glBindTexture(GL_TEXTURE_2D, texture);
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, *row, static_cast<int>(2 * paints.size()), 1, GL_RGBA, GL_UNSIGNED_BYTE,
                    texels.data());
    return row;
}

void PaintRows::Bind(int textureUnit) const
{
    glActiveTexture(GL_TEXTURE0 + textureUnit);
    glBindTexture(GL_TEXTURE_2D, texture);
}
