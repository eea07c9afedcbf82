/*
 * Builds a textured ball on a grid of rows and columns for tests that need vertices sharing a
 * place. The last column repeats the first with another u, and each pole has a vertex for every
 * column. Those groups are gathered in seams while the grid is laid out.
 */
#pragma once
#include "engine/assets/Mesh.h"
#include <map>

namespace game {

/// A closed ball of radius 1 whose texture runs once around it, so that it has a seam and two torn poles.
struct GlobeMesh {
    std::vector<engine::Vector3> vertices;
    std::vector<engine::Vector2> uvs;
    std::vector<std::int32_t> triangles;
    std::vector<std::vector<std::int32_t>> seams;   ///< the vertices at each place that has several

    explicit GlobeMesh(int columns = 16, int rows = 8) {
        std::map<std::pair<int, int>, std::vector<std::int32_t>> places;
        for (int row = 0; row <= rows; ++row) {
            for (int column = 0; column <= columns; ++column) {
                auto isPole = row == 0 || row == rows;
                std::pair place(row, isPole ? 0 : column % columns);
                places[place].push_back(std::int32_t(vertices.size()));
                uvs.emplace_back(float(column) / float(columns), float(row) / float(rows));
                // The angle comes from the shared place, not the column, so the vertices along the
                // seam are exactly equal and not merely close.
                auto around = float(place.second) / float(columns) * 2 * engine::Mathf::PI, up = uvs.back().y * engine::Mathf::PI;
                auto radius = isPole ? 0 : std::sin(up);
                vertices.emplace_back(radius * std::cos(around), -std::cos(up), radius * std::sin(around));
                if (row == rows || column == columns) continue;
                // The vertex above belongs to the next row and is not there yet; its index follows
                // from the columns + 1 vertices in each row.
                auto below = std::int32_t(vertices.size()) - 1, above = below + columns + 1;
                // At a pole one side of the square has no length, so only the other triangle is
                // added there.
                if (row > 0) triangles.insert(triangles.end(), {below, above, below + 1});
                if (row < rows - 1) triangles.insert(triangles.end(), {below + 1, above, above + 1});
            }
        }
        for (auto& [place, members] : places)
            if (members.size() > 1) seams.push_back(members);
    }

    Ref<engine::Mesh> ToMesh() const {
        auto mesh = New<engine::Mesh>();
        mesh->SetVertices(vertices);
        mesh->SetUVs(0, std::span(uvs));
        mesh->SetTriangles(triangles);
        mesh->RecalculateNormals();
        return mesh;
    }
};

}
