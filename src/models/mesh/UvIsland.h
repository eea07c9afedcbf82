#pragma once
#include "engine/math/Shapes.h"
#include "models/mesh/MeshElements.h"
#include <span>

namespace game {

/// A rectangular grid of faces that gets one rectangle of the texture.
/// The corners 0 to 3 of the face in cell (r, k) are the grid points (r, k), (r + 1, k), (r + 1, k + 1) and (r, k + 1).
struct UvIsland {
    int rows = 1;
    int columns = 1;
    std::vector<int> faces;   ///< row by row

    // Empty until the layout is finished.
    std::vector<engine::Vector2> points = {};   ///< the texture coordinates of the grid points, row by row
    engine::Rect atlasRect = {};

    int FaceAt(int row, int column) const { return faces[std::size_t(row * columns + column)]; }
    int PointIndex(int row, int column) const { return row * (columns + 1) + column; }
    int VertexAt(int row, int column, std::span<const QuadFace> meshFaces) const;
    /// Returns the vertex of each grid point, row by row.
    std::vector<int> GridVertices(std::span<const QuadFace> meshFaces) const;
    /// Returns the island of twice the rows and columns. The four children of each cell follow each other from `firstChild` on.
    UvIsland Subdivided(int firstChild) const;
    /// Spreads `points` over the unit square by the lengths of the edges, u from row to row and v from column to column.
    /// Returns the lengths of the longest lines along u and along v.
    engine::Vector2 Measure(std::span<const QuadFace> meshFaces, std::span<const QuadVertex> vertices);

    bool operator==(const UvIsland&) const = default;
};

}
