/*
 * Covers the end with triangles between vertices that already exist, cell by cell. AddCell()
 * collects the border of a cell through AddSpot(), which turns grid places into vertex numbers,
 * and then fans it out.
 */
#include "engine/models/FlatEnd.h"

void FlatEnd::AddTriangles(Mesh& mesh)
{
    for (int row = 0; row <= rows; ++row)
        for (int column = 0; column <= columns; ++column)
            AddCell(mesh, column, row);
}

void FlatEnd::AddCell(Mesh& mesh, int column, int row)
{
    // A fan from the corner that is nearest to the middle.
    constexpr glm::ivec2 corners[] = {{0, 0}, {1, 0}, {1, 1}, {0, 1}};
    // Cell (0, 0) starts at its corner (1, 1), so its fan spreads towards the round corner.
    const int start = row > 0 ? column == 0 : column == 0 ? 2 : 3;
    cell.clear();
    for (int i = 0; i < 4; ++i)
        AddSpot(column + corners[(start + i) % 4].x, row + corners[(start + i) % 4].y);
    for (size_t i = 2; i < cell.size(); ++i)
        AddTriangle(mesh, cell[0], cell[i - 1], cell[i]);
}

void FlatEnd::AddOutline(int first, int count)
{
    for (int i = 0; i < count; ++i)
        cell.push_back(outline + first + i);
}

void FlatEnd::AddSpot(int column, int row)
{
    const bool isFirstColumn = column == 0, isLastColumn = column > columns;
    const bool isFirstRow = row == 0, isLastRow = row > rows;
    // Where each straight side begins in the outline, after the arc before it. With arc 3, 2
    // columns and 1 row: 3, 8, 12 and 17. The last two sides run backwards, so column 1 of the
    // last row is 12 + 2 - 1 = 13.
    const int sides[] = {arc, 2 * arc + columns, 3 * arc + columns + rows, 4 * arc + 2 * columns + rows};
    if (isFirstRow)
        isFirstColumn  ? AddOutline(0, arc)
        : isLastColumn ? AddOutline(sides[1] - arc, arc)
                       : AddOutline(sides[0] + column - 1);
    else if (isLastRow)
        isFirstColumn  ? AddOutline(sides[3] - arc, arc)
        : isLastColumn ? AddOutline(sides[2] - arc, arc)
                       : AddOutline(sides[2] + columns - column);
    else if (isLastColumn)
        AddOutline(sides[1] + row - 1);
    else if (isFirstColumn)
        AddOutline(sides[3] + rows - row);
    else
        cell.push_back(crossings + (row - 1) * columns + column - 1);
}
