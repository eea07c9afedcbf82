/*
 * Builds a wall's vertices and triangles in the constructor; the public methods then only read
 * them, for the mesh, for the collider points and for depths. `AddGrid` lays the bumpy front
 * column by column, and `AddSkirt` copies three of its edges and draws them back to the volume's
 * greatest z. The grid has to come first, because the skirts and `GridVertex` find its vertices by
 * index. The seed feeds both the noise and the texture offsets.
 */
#include "world/walls/WallRelief.h"
#include "core/values/SeededRandom.h"
#include "geometry/noise/CellularNoise.h"
#include "geometry/noise/LatticeNoise.h"
#include "world/walls/BackgroundWallSettings.h"
#include "world/walls/WallModel.h"

namespace game {

using namespace engine;

namespace {

/// Between the wall's edges and the glass.
constexpr float Gap = 0.01f;
constexpr float CellSize = 10;
constexpr int MaxCellsAlong = 10;
constexpr int MaxShortIndexVertices = 65'536;

/// From a width of 50 to one of 150, vertices and textures get half as dense.
float DensityFactor(const Bounds& volume) { return 1 - 0.5f * Mathf::Clamp01(volume.Size().x / 100 - 0.5f); }

// The lower limit of 2 keeps `columns_ - 1` and `rows_ - 1`, which are divisors later, above zero.
// With a density of 2, a length of 100 in a volume 100 wide gives 100 * 2 * 0.75 = 150 vertices.
int VerticesAlong(float length, const WallModel& model, const Bounds& volume) {
    return std::max(Mathf::CeilToInt(length * model.vertexDensity * DensityFactor(volume)), 2);
}

// 34 units give 4 cells of 8.5. Beyond 100 units the count stays at 10 and the cells grow instead.
int CellsAlong(float length) { return std::clamp(Mathf::CeilToInt(length / CellSize), 1, MaxCellsAlong); }

/// The noises of one wall.
class WallNoise {
public:
    WallNoise(int seed, const Bounds& volume) : smooth_(seed, 0.5f, 1), cells_(seed, 0.5f, 1, 1), size_(volume.Size()) {}

    /// How far the layer stands out at a place. `height` runs from 0 at the bottom row to 1 at the top row.
    float BumpAt(const ReliefNoiseLayer& layer, const Vector2& place, float height) const {
        // A frequency of 12 per width becomes 0.2 per unit on a wall 60 wide.
        auto width = layer.relativeToWidth ? size_.x : 1;
        auto size = layer.scaledByVolume ? std::min(size_.y, size_.z) : 1;
        auto frequency = Mathf::Lerp(layer.bottomFrequency / width, layer.topFrequency / width, height);
        auto amplitude = Mathf::Lerp(layer.bottomAmplitude * size, layer.topAmplitude * size, height);
        return amplitude * Sample(layer.kind, place * frequency, layer.isSigned);
    }

    Color ColourAt(const BackgroundWallSettings& settings, const Vector2& place) const {
        auto mix = settings.blendMix;
        // The mix sets the range that the noise fills: 0.5 gives 0 to 1, 0.42 gives 0 to 0.84, and
        // 0.75 gives 0.5 to 1. At 0 and at 1 the range shrinks to one value, so the noise no
        // longer matters.
        auto blend = Mathf::Lerp(std::max((mix - 0.5f) * 2, 0.0f), std::min(2 * mix, 1.0f), Sample(settings.blendNoise, place));
        return {Sample(settings.shadeNoise, place) * settings.shadeStrength, 1, 1, blend};
    }

private:
    float Sample(const WallColourNoise& noise, const Vector2& place) const {
        return Sample(noise.kind, place * (noise.relativeToWidth ? noise.scale / size_.x : noise.scale), false);
    }

    float Sample(ReliefNoiseKind kind, const Vector2& point, bool isSigned) const {
        // The smooth noise is taken as running from -1 to 1 and the cells from 0 to 1, so the
        // signed and unsigned forms are converted in opposite directions.
        auto smooth = [&] { return smooth_.Evaluate(point.x, point.y); };
        auto cells = [&] { return cells_.Evaluate(point.x, point.y); };
        auto ranged = [&](float value) { return isSigned ? value * 2 - 1 : value; };
        switch (kind) {
            case ReliefNoiseKind::Smooth: return isSigned ? smooth() : (smooth() + 1) / 2;
            case ReliefNoiseKind::Cells: return ranged(cells());
            // A cell value of 0.3 becomes 0.6; from 0.5 upwards the result is 1, which makes the
            // flat top.
            case ReliefNoiseKind::Boulders: return ranged(std::min(2 * cells(), 1.0f));
            case ReliefNoiseKind::Slabs: return ranged(std::min(3 * cells(), 1.0f));
        }
        return 0;
    }

    SimplexNoiseSource smooth_;
    NoiseField cells_;
    Vector3 size_;
};

}

// The spacing needs the two counts, so those members have to stay declared before it. It divides
// by the gaps between vertices, one fewer than the vertices, so the last column and row end at
// `Gap` from the far edges.
WallRelief::WallRelief(const WallModel& model, const BackgroundWallSettings& settings, const Bounds& volume, int seed)
    : volume_(volume),
      columns_(VerticesAlong(volume.Size().x, model, volume)),
      rows_(VerticesAlong(volume.Size().y, model, volume)),
      origin_(volume.Min().x + Gap, volume.Min().y + Gap),
      spacing_((volume.Size().x - 2 * Gap) / float(columns_ - 1), (volume.Size().y - 2 * Gap) / float(rows_ - 1)),
      textureScales_(Vector2(settings.first.scale, settings.second.scale) * DensityFactor(volume)) {
    // The grid's vertices, two per row for each side skirt, and two per column for the top one. A
    // grid of 2 by 2 gives 4 + 8 + 4 = 16.
    auto vertexCount = std::size_t(rows_ * (columns_ + 4) + 2 * columns_);
    vertices_.reserve(vertexCount);
    normals_.reserve(vertexCount);
    uvs_.reserve(vertexCount);
    colours_.reserve(vertexCount);
    // Six indices for each square of the grid and of the skirts. A grid of 2 by 2 gives 6 + 18 =
    // 24.
    triangles_.reserve(std::size_t(6 * (rows_ - 1) * (columns_ - 1) + 6 * columns_ + 12 * rows_ - 18));

    AddGrid(model, settings, seed);
    // Up the left side, down the right side, and along the top from left to right. Reversing a
    // direction would turn that skirt's triangles inwards.
    AddSkirt({.first = 0, .stride = 1, .count = rows_, .outwards = {-1, 0}});
    AddSkirt({.first = columns_ * rows_ - 1, .stride = -1, .count = rows_, .outwards = {1, 0}});
    AddSkirt({.first = rows_ - 1, .stride = rows_, .count = columns_, .outwards = {0, 1}});
    // Normals are sums until here, so this has to wait for the last triangle.
    for (auto& normal : normals_) normal = normal.Normalized();
}

void WallRelief::AddGrid(const WallModel& model, const BackgroundWallSettings& settings, int seed) {
    SeededRandom random(seed);
    // The braces guarantee that the four numbers are drawn from left to right. As the textures
    // repeat, offsets from 0 to 1 cover every possible shift.
    Vector4 offsets{random.NextFloat01(), random.NextFloat01(), random.NextFloat01(), random.NextFloat01()};
    WallNoise noise(seed, volume_);
    for (int column = 0; column < columns_; ++column) {
        for (int row = 0; row < rows_; ++row) {
            auto height = float(row) / float(rows_ - 1);
            Vector2 place(origin_.x + float(column) * spacing_.x, origin_.y + float(row) * spacing_.y);
            auto z = volume_.Max().z - Mathf::Lerp(model.bottomThickness, model.topThickness, height);
            // The layers add up, and a positive bump moves the vertex to a lower z, away from the
            // back.
            for (auto& layer : model.noiseLayers) z -= noise.BumpAt(layer, place, height);
            AddVertex({place.x, place.y, z}, TextureShift(place) + offsets, noise.ColourAt(settings, place));
            // The first column and row only supply corners. Each later vertex closes the square to
            // its lower left.
            if (column == 0 || row == 0) continue;

            auto vertex = column * rows_ + row;
            AddTriangle(vertex - rows_ - 1, vertex - rows_, vertex - 1);
            AddTriangle(vertex - 1, vertex - rows_, vertex);
        }
    }
}

// Copies the edge's vertices instead of sharing them. Otherwise the skirt's triangles would bend
// the grid's normals, and the edge would look round.
void WallRelief::AddSkirt(const Edge& edge) {
    auto back = volume_.Max().z;
    for (int step = 0; step < edge.count; ++step) {
        auto source = std::size_t(edge.first + step * edge.stride);
        auto position = vertices_[source];
        auto front = int(vertices_.size());
        AddVertex(position, uvs_[source], colours_[source]);
        // The texture coordinates move outwards by the skirt's depth, so the pattern continues
        // around the edge without being stretched.
        AddVertex({position.x, position.y, back}, uvs_[source] + TextureShift(edge.outwards * (back - position.z)), colours_[source]);
        if (step == 0) continue;

        AddTriangle(front - 2, front - 1, front);
        AddTriangle(front, front - 1, front + 1);
    }
}

Vector4 WallRelief::TextureShift(const Vector2& way) const {
    return {way.x * textureScales_.x, way.y * textureScales_.x, way.x * textureScales_.y, way.y * textureScales_.y};
}

void WallRelief::AddVertex(Vector3 position, Vector4 uvs, Color colour) {
    vertices_.push_back(position);
    normals_.emplace_back();
    uvs_.push_back(uvs);
    colours_.push_back(colour);
}

void WallRelief::AddTriangle(int a, int b, int c) {
    auto& corner = vertices_[std::size_t(a)];
    // The product's length is twice the triangle's area, so larger triangles weigh more in a
    // vertex's normal.
    auto normal = Vector3::Cross(vertices_[std::size_t(b)] - corner, vertices_[std::size_t(c)] - corner);
    for (auto vertex : {a, b, c}) {
        triangles_.push_back(vertex);
        normals_[std::size_t(vertex)] += normal;
    }
}

Ref<Mesh> WallRelief::CreateMesh() const {
    auto mesh = New<Mesh>();
    // 16-bit indices end at 65,535, so exactly 65,536 vertices still fit.
    mesh->SetIndexFormat(std::ssize(vertices_) > MaxShortIndexVertices ? IndexFormat::UInt32 : IndexFormat::UInt16);
    mesh->SetVertices(vertices_);
    mesh->SetNormals(normals_);
    mesh->SetUVs(0, uvs_);
    mesh->SetColors(colours_);
    mesh->SetTriangles(triangles_);
    // Tangents depend on the normals and texture coordinates, so they come last.
    mesh->RecalculateTangents();
    return mesh;
}

std::vector<std::vector<Vector3D>> WallRelief::CellPoints() const {
    auto cellsX = CellsAlong(volume_.Size().x);
    auto cellsY = CellsAlong(volume_.Size().y);
    Vector2 cellSize(volume_.Size().x / float(cellsX), volume_.Size().y / float(cellsY));
    // The limit is for `column + 1` at the last column, which must not lead to a cell beyond the
    // last one.
    auto cellX = [&](int column) { return std::min(Mathf::FloorToInt(float(column) * spacing_.x / cellSize.x), cellsX - 1); };
    auto cellY = [&](int row) { return std::min(Mathf::FloorToInt(float(row) * spacing_.y / cellSize.y), cellsY - 1); };
    std::vector<std::vector<Vector3D>> cells(std::size_t(cellsX * cellsY));
    auto add = [&](int x, int y, const Vector3& point) { cells[std::size_t(x * cellsY + y)].emplace_back(point); };

    // A cell also takes the last vertices of the cells before it, so that the colliders leave no gap.
    for (int column = 0; column < columns_; ++column) {
        for (int row = 0; row < rows_; ++row) {
            auto& vertex = GridVertex(column, row);
            add(cellX(column), cellY(row), vertex);
            if (cellX(column + 1) != cellX(column)) add(cellX(column + 1), cellY(row), vertex);
            if (cellY(row + 1) != cellY(row)) add(cellX(column), cellY(row + 1), vertex);
        }
    }
    // The corners on the back plane give each cell's collider its depth.
    for (int x = 0; x < cellsX; ++x) {
        for (int y = 0; y < cellsY; ++y) {
            for (auto [i, j] : {std::pair(x, y), {x + 1, y}, {x, y + 1}, {x + 1, y + 1}})
                add(x, y, {origin_.x + float(i) * cellSize.x, origin_.y + float(j) * cellSize.y, volume_.Max().z});
        }
    }
    return cells;
}

float WallRelief::DepthAt(const Vector3& point) const {
    auto u = (point.x - volume_.Min().x) / volume_.Size().x * float(columns_);
    auto v = (point.y - volume_.Min().y) / volume_.Size().y * float(rows_);
    // The limit is two below the count because the next column is read too. Points beside the wall
    // thus use the squares at its border.
    auto column = Mathf::FloorToInt(Mathf::Clamp(u, 0.0f, float(columns_ - 2)));
    auto row = Mathf::FloorToInt(Mathf::Clamp(v, 0.0f, float(rows_ - 2)));
    auto alongRow = [&](int at) { return Mathf::Lerp(GridVertex(column, at).z, GridVertex(column + 1, at).z, u - float(column)); };
    return Mathf::Lerp(alongRow(row), alongRow(row + 1), v - float(row));
}

}
