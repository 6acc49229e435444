#pragma once
#include "engine/models/Mesh.h"

/// The flat end of a slab. Lines between the cuts of its outline divide it into cells; where they cross there are
/// vertices, too. Columns are counted along x, rows along z, both from where the outline begins.
class FlatEnd
{
public:
    FlatEnd(uint32_t outline, uint32_t crossings, int segments, int columnCuts, int rowCuts)
        : outline(outline), crossings(crossings), arc(segments + 1), columns(columnCuts), rows(rowCuts)
    {
    }

    void AddTriangles(Mesh& mesh);

private:
    void AddCell(Mesh& mesh, int column, int row);
    void AddSpot(int column, int row);
    void AddOutline(int first, int count = 1);

    uint32_t outline, crossings;  // the first vertex of each
    int arc;                      // vertices of a round corner
    int columns, rows;            // of lines
    std::vector<uint32_t> cell;   // its border
};
