/*
 * Builds the triangles of a ground once, in the constructor, and refreshes the vertices on each
 * `Fill`. In each vertex buffer the top comes first and the skirt's feet follow in the order of
 * `skirt_`, which the indices rely on. `Fill` must do the top before the skirt, because the feet
 * take their places, texture coordinates and blend from it. `Raycast` and `TopVertex` read the
 * same buffers, whereas `FillShade` uses only the area and the grid's size.
 */
#include "world/ground/GroundSurface.h"
#include "geometry/RayTriangle.h"

namespace game {

using namespace engine;

namespace {

/// Keeps the skirt from flickering against the glass.
constexpr float Inset = 0.01f;
constexpr float SkirtCoating = 0.2f;
/// With so many vertices of plants around a vertex of the ground, two thirds of the light stay above.
constexpr float ShadingVertices = 60;

/// Returns how far the texture coordinates of both materials move with a step in x and z.
Vector4 TextureStep(const Vector3& step, const Vector2& frequencies) {
    return {step.x * frequencies.x, step.z * frequencies.x, step.x * frequencies.y, step.z * frequencies.y};
}

}

GroundSurface::GroundSurface(int columns, int rows, const Bounds& area, GroundEdge edge) : columns_(columns), rows_(rows), area_(area) {
    AddTopTriangles();
    if (edge == GroundEdge::Skirted) AddSkirt();

    auto vertexCount = TopVertexCount() + skirt_.size();
    vertices_.resize(vertexCount);
    normals_.resize(vertexCount);
    uvs_.resize(vertexCount);
    colors_.resize(vertexCount);
    surfaceFlags_.resize(vertexCount);
    std::fill_n(surfaceFlags_.begin(), TopVertexCount(), Vector2::one);
}

void GroundSurface::AddTopTriangles() {
    for (int row = 1; row < rows_; ++row) {
        for (int column = 1; column < columns_; ++column) {
            auto back = row * columns_ + column;
            auto front = back - columns_;
            // With 3 columns the first square gives (0, 4, 1) and (4, 0, 3). Both run clockwise
            // seen from above, and share the diagonal from `front - 1` to `back`.
            triangles_.insert(triangles_.end(), {front - 1, back, front, back, front - 1, back - 1});
        }
    }
    // Marks the end of the top, so that `Raycast` leaves out the skirt's triangles, which are
    // appended later.
    topIndexCount_ = triangles_.size();
}

void GroundSurface::AddSkirt() {
    for (int row = 0; row < rows_; ++row) {
        AddSkirtVertex(row * columns_, Vector3::left, row == 0);
        AddSkirtVertex(row * columns_ + columns_ - 1, Vector3::right, row == 0);
    }
    for (int column = 0; column < columns_; ++column) {
        AddSkirtVertex(column, Vector3::back, column == 0);
        AddSkirtVertex((rows_ - 1) * columns_ + column, Vector3::forward, column == 0);
    }
    auto frontLeft = TopVertexCount();
    // The left and right feet alternate, so the right one is the left one plus 1. With 3 columns
    // and 2 rows they are 6 to 9, and the bottom becomes (6, 9, 8) and (9, 6, 7).
    auto backLeft = frontLeft + 2 * (rows_ - 1);
    bottomTriangles_ = {frontLeft, backLeft + 1, backLeft, backLeft + 1, frontLeft, frontLeft + 1};
}

void GroundSurface::AddSkirtVertex(int top, const Vector3& outwards, bool isFirst) {
    auto foot = TopVertexCount() + int(skirt_.size());
    skirt_.push_back({top, outwards});
    if (isFirst) return;

    // The vertices of two opposite sides alternate.
    auto previousFoot = foot - 2;
    auto previousTop = skirt_[previousFoot - TopVertexCount()].top;
    // Seen from outside, opposite sides run in opposite directions, so one of each pair needs the
    // reverse winding to face outwards.
    auto isFlipped = outwards == Vector3::left || outwards == Vector3::forward;
    if (isFlipped) triangles_.insert(triangles_.end(), {previousTop, previousFoot, top, previousFoot, foot, top});
    else triangles_.insert(triangles_.end(), {previousTop, top, previousFoot, previousFoot, top, foot});
}

void GroundSurface::Fill(Mesh& mesh, const GroundGrid& cells, const GroundTiling& tiling) {
    FillTop(cells, tiling);
    FillTopNormals();
    FillSkirt(tiling);

    mesh.SetVertices(vertices_);
    mesh.SetNormals(normals_);
    mesh.SetUVs(0, uvs_);
    mesh.SetUVs(1, surfaceFlags_);
    mesh.SetColors(colors_);
    mesh.SetSubMeshCount(skirt_.empty() ? 1 : 2);
    // The indices depend only on the grid's size and the edge, so later fills leave them alone. A
    // mesh that already has triangles must have got them from a surface of the same size and edge.
    if (mesh.Triangles(0).empty()) {
        mesh.SetTriangles(triangles_, 0);
        if (!skirt_.empty()) mesh.SetTriangles(bottomTriangles_, 1);
    }
    mesh.RecalculateTangents();

    auto highest = std::ranges::max(vertices_, {}, &Vector3::y).y;
    mesh.bounds = Bounds::FromMinMax(area_.Min(), {area_.Max().x, std::max(highest, area_.Min().y), area_.Max().z});
}

void GroundSurface::FillTop(const GroundGrid& cells, const GroundTiling& tiling) {
    auto corner = area_.Min() + Vector3(Inset, 0, Inset);
    // 11 columns on a width of 10 lie 0.998 apart. A grid with fewer columns or rows than the
    // surface throws `IndexError` in the loop.
    auto stepX = (area_.Size().x - 2 * Inset) / float(columns_ - 1);
    auto stepZ = (area_.Size().z - 2 * Inset) / float(rows_ - 1);
    for (int row = 0; row < rows_; ++row) {
        for (int column = 0; column < columns_; ++column) {
            auto& cell = cells.At(column, row);
            auto index = row * columns_ + column;
            auto touchesGlass = !skirt_.empty() && (row == 0 || row == rows_ - 1 || column == 0 || column == columns_ - 1);
            vertices_[index] = corner + Vector3(float(column) * stepX, cell.height, float(row) * stepZ);
            uvs_[index] = TextureStep(vertices_[index], tiling.frequencies) + tiling.offset;
            colors_[index] = {cell.firstCoating, touchesGlass ? 1.0f : 0.0f, cell.secondCoating, cell.blend};
        }
    }
}

void GroundSurface::FillTopNormals() {
    auto normals = std::span(normals_).first(TopVertexCount());
    std::ranges::fill(normals, Vector3::zero);
    for (int row = 1; row < rows_; ++row) {
        for (int column = 1; column < columns_; ++column) {
            auto back = row * columns_ + column;
            auto front = back - columns_;
            auto toward = [&](int corner) { return vertices_[corner] - vertices_[front - 1]; };
            auto downwards = Vector3::Cross(toward(front), toward(back)) + Vector3::Cross(toward(back), toward(back - 1));
            // Each square counts equally, however large or steep, as its normal has length 1
            // before it is added. An inner vertex sums four squares, a corner vertex one.
            auto squareNormal = -downwards.Normalized();
            for (auto corner : {front - 1, front, back - 1, back}) normals[corner] += squareNormal;
        }
    }
    for (auto& normal : normals) normal = normal.Normalized();
}

void GroundSurface::FillSkirt(const GroundTiling& tiling) {
    auto floor = area_.Min().y;
    auto index = TopVertexCount();
    for (auto [top, outwards] : skirt_) {
        auto above = vertices_[top];
        vertices_[index] = {above.x, floor, above.z};
        normals_[index] = outwards;
        // The textures fold down over the edge.
        uvs_[index] = uvs_[top] + TextureStep(outwards * (above.y - floor), tiling.frequencies);
        colors_[index] = {SkirtCoating, 1, 0, colors_[top].a};
        ++index;
    }
}

void GroundSurface::FillShade(Mesh& mesh, std::span<const Vector3> plantVertices) const {
    std::vector<float> counts(vertices_.size());
    for (auto& vertex : plantVertices) {
        // A plant outside the area counts at its edge. The limit below 1 keeps `int(x)` at
        // `columns_ - 2` or less, so that the next column exists in the same row; z works alike.
        auto x = Mathf::Clamp((vertex.x - area_.Min().x) / area_.Size().x, 0, 0.9999f) * float(columns_ - 1);
        auto z = Mathf::Clamp((vertex.z - area_.Min().z) / area_.Size().z, 0, 0.9999f) * float(rows_ - 1);
        auto corner = std::size_t(int(z) * columns_ + int(x));
        auto right = x - std::floor(x);
        auto back = z - std::floor(z);
        // The four weights add up to 1: a plant's vertex 0.25 to the right and 0.5 to the back
        // gives 0.375, 0.125, 0.375 and 0.125.
        counts[corner] += (1 - right) * (1 - back);
        counts[corner + 1] += right * (1 - back);
        counts[corner + std::size_t(columns_)] += (1 - right) * back;
        counts[corner + std::size_t(columns_) + 1] += right * back;
    }
    std::vector<Vector2> shades;
    // A count of 60 gives 0.63 and 120 gives 0.86, and no count exceeds 1. The feet of the skirt
    // receive nothing and stay at 0, but the channel needs a value for each vertex.
    for (auto count : counts) shades.emplace_back(1 - std::exp(-count / ShadingVertices), 0);
    mesh.SetUVs(2, shades);
}

std::optional<GroundSurfaceHit> GroundSurface::Raycast(const Ray& ray) const {
    std::optional<GroundSurfaceHit> hit;
    auto nearest = Mathf::Infinity;
    for (std::size_t index = 0; index < topIndexCount_; index += 3) {
        auto corner = [&](std::size_t offset) { return vertices_[triangles_[index + offset]]; };
        auto distance = IntersectTriangle(ray, corner(0), corner(1), corner(2));
        if (!distance || *distance >= nearest) continue;
        nearest = *distance;
        hit = {ray.GetPoint(nearest), triangles_[index]};
    }
    return hit;
}

}
