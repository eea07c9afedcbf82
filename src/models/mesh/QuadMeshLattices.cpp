// The lattices that a mesh starts from.
#include "base/Errors.h"
#include "models/mesh/QuadMesh.h"

namespace game {

using namespace engine;

namespace {

std::vector<float> GridLines(float centre, float halfExtent, int segments) {
    segments = std::max(segments, 1);
    float step = 2 * halfExtent / float(segments);
    std::vector<float> lines;
    for (int i = 0; i <= segments; ++i) lines.push_back(centre - halfExtent + float(i) * step);
    return lines;
}

int SegmentsOf(const std::vector<float>& lines) { return int(lines.size()) - 1; }

std::vector<QuadVertex> LatticePoints(const std::vector<float>& xs, const std::vector<float>& ys, const std::vector<float>& zs) {
    std::vector<QuadVertex> vertices;
    vertices.reserve(xs.size() * ys.size() * zs.size());
    for (float x : xs) {
        for (float y : ys) {
            for (float z : zs) vertices.push_back({.position = {x, y, z}});
        }
    }
    return vertices;
}

/// Returns the corners of the faces on a lattice's surface, in the order of their last lattice points.
std::vector<QuadCorners> SurfaceRings(int segmentsX, int segmentsY, int segmentsZ) {
    std::vector<QuadCorners> rings;
    // The ring on the low side of the lattice runs along `first` and then along `second`; on the high side the other way round.
    auto addRing = [&](int last, int first, int second, bool onLowSide) {
        if (!onLowSide) std::swap(first, second);
        rings.push_back({last - first - second, last - second, last, last - first});
    };
    int stepZ = 1;
    int stepY = segmentsZ + 1;
    int stepX = (segmentsY + 1) * stepY;
    for (int i = 0; i <= segmentsX; ++i) {
        for (int j = 0; j <= segmentsY; ++j) {
            for (int k = 0; k <= segmentsZ; ++k) {
                int point = i * stepX + j * stepY + k;
                if (i > 0 && j > 0 && (k == 0 || k == segmentsZ)) addRing(point, stepY, stepX, k == 0);
                if (i > 0 && k > 0 && (j == 0 || j == segmentsY)) addRing(point, stepX, stepZ, j == 0);
                if (j > 0 && k > 0 && (i == 0 || i == segmentsX)) addRing(point, stepZ, stepY, i == 0);
            }
        }
    }
    return rings;
}

}

void QuadMesh::BuildLattice(std::vector<QuadVertex> vertices, int segmentsX, int segmentsY, int segmentsZ) {
    vertices_ = std::move(vertices);
    edges_.clear();
    faces_.clear();
    islands_.clear();
    groups_ = {{.entries = SurfaceRings(segmentsX, segmentsY, segmentsZ)}};
    auto& rings = groups_.front().entries;

    EdgeLookup lookup(2 * rings.size());
    for (auto& ring : rings) {
        QuadFace face{.corners = ring, .group = 0};
        for (int i = 0; i < 4; ++i) face.edges[i] = GetOrCreateEdge(lookup, ring[i], ring[(i + 1) % 4]);
        faces_.push_back(face);
    }
    OnFacesChanged();
}

int QuadMesh::GetOrCreateEdge(EdgeLookup& lookup, int a, int b) {
    auto [entry, isNew] = lookup.try_emplace(MeshEdge{a, b}.Key(), 0);
    if (isNew) entry->second = AddEdge(a, b);
    return entry->second;
}

void QuadMesh::BuildBox(const Vector3& centre, const Vector3& halfExtents, int segmentsX, int segmentsY, int segmentsZ) {
    auto xs = GridLines(centre.x, halfExtents.x, segmentsX);
    auto ys = GridLines(centre.y, halfExtents.y, segmentsY);
    auto zs = GridLines(centre.z, halfExtents.z, segmentsZ);
    BuildLattice(LatticePoints(xs, ys, zs), SegmentsOf(xs), SegmentsOf(ys), SegmentsOf(zs));
}

void QuadMesh::BuildBoxFromGridLines(std::vector<float> xs, std::vector<float> ys, std::vector<float> zs) {
    for (auto* lines : {&xs, &ys, &zs}) {
        if (lines->size() < 2) throw ArgumentError("A box needs at least two grid lines on each axis.");
        std::ranges::sort(*lines);
    }
    BuildLattice(LatticePoints(xs, ys, zs), SegmentsOf(xs), SegmentsOf(ys), SegmentsOf(zs));
}

void QuadMesh::BuildWedge(const Vector3& centre, const Vector3& halfExtents, int segmentsX, int segmentsY) {
    auto xs = GridLines(centre.x, halfExtents.x, segmentsX);
    auto ys = GridLines(centre.y, halfExtents.y, segmentsY);
    int lastColumn = SegmentsOf(xs);
    int lastRow = SegmentsOf(ys);
    float front = centre.z - halfExtents.z;
    float lean = 2 * halfExtents.z / float(lastRow + 1);

    std::vector<QuadVertex> vertices;
    vertices.reserve(2 * xs.size() * ys.size());
    for (int i = 0; i <= lastColumn; ++i) {
        for (int j = 0; j <= lastRow; ++j) {
            vertices.push_back({.position = {xs[i], ys[j], front + float(j) * lean},
                                .data = {0, 1 - float(j) / float(lastRow), 0},
                                .locks = {.x = i == 0 || i == lastColumn, .y = j == 0}});
            vertices.push_back({.position = {xs[i], ys[j], front + 2 * halfExtents.z}, .locks = {true, true, true}});
        }
    }
    BuildLattice(std::move(vertices), lastColumn, lastRow, 1);
}

}
