#pragma once
#include "engine/models/Paint.h"

#include <cstdint>
#include <memory>

/// The number of a row of paints. The row is free for others when nobody holds it any more.
using PaintRow = std::shared_ptr<const int>;

/// A texture with one row of paints for each way in which things are coloured.
class PaintRows
{
public:
    PaintRows();
    ~PaintRows();
    PaintRows(const PaintRows&) = delete;
    PaintRows& operator=(const PaintRows&) = delete;

    /// Things with the same paints share a row.
    PaintRow RowFor(const std::vector<Paint>& paints);
    void Bind(int textureUnit) const;

private:
    static constexpr int Rows = 2048;

    std::map<std::vector<uint8_t>, std::weak_ptr<const int>> rows;
    std::shared_ptr<std::vector<int>> freeRows;  // shared, for rows may be given back after this is gone
    unsigned texture = 0;
};
