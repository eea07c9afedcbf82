#include "models/mesh/UvIsland.h"

namespace game {

using namespace engine;

int UvIsland::VertexAt(int row, int column, std::span<const QuadFace> meshFaces) const {
    auto& corners = meshFaces[std::size_t(FaceAt(std::min(row, rows - 1), std::min(column, columns - 1)))].corners;
    if (column < columns) return row < rows ? corners[0] : corners[1];
    return row < rows ? corners[3] : corners[2];
}

std::vector<int> UvIsland::GridVertices(std::span<const QuadFace> meshFaces) const {
    std::vector<int> vertices;
    vertices.reserve(std::size_t((rows + 1) * (columns + 1)));
    for (int row = 0; row <= rows; ++row) {
        for (int column = 0; column <= columns; ++column) vertices.push_back(VertexAt(row, column, meshFaces));
    }
    return vertices;
}

UvIsland UvIsland::Subdivided(int firstChild) const {
    UvIsland finer{.rows = 2 * rows, .columns = 2 * columns, .faces = std::vector<int>(4 * faces.size())};
    int child = firstChild;
    for (int row = 0; row < finer.rows; row += 2) {
        for (int column = 0; column < finer.columns; column += 2) {
            int upper = row * finer.columns + column;
            int lower = upper + finer.columns;
            for (int cell : {upper, lower, lower + 1, upper + 1}) finer.faces[cell] = child++;
        }
    }
    return finer;
}

Vector2 UvIsland::Measure(std::span<const QuadFace> meshFaces, std::span<const QuadVertex> vertices) {
    auto grid = GridVertices(meshFaces);
    points.assign(grid.size(), {});
    auto measureLine = [&](int first, int stride, int cells, float Vector2::*axis) {
        float length = 0;
        for (int i = 1, at = first + stride; i <= cells; ++i, at += stride) {
            length += Vector3::Distance(vertices[grid[at - stride]].position, vertices[grid[at]].position);
            points[at].*axis = length;
        }
        for (int i = 1, at = first + stride; i <= cells; ++i, at += stride)
            points[at].*axis = length > 0 ? points[at].*axis / length : float(i) / float(cells);
        return length;
    };
    Vector2 size;
    for (int column = 0; column <= columns; ++column) size.x = std::max(size.x, measureLine(column, columns + 1, rows, &Vector2::x));
    for (int row = 0; row <= rows; ++row) size.y = std::max(size.y, measureLine(PointIndex(row, 0), 1, columns, &Vector2::y));
    return size;
}

}
