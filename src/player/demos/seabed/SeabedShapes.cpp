/*
 * Computes the meshes from formulas. A surface is a function of u and v, which `Patches` samples
 * on a grid and turns into vertices, normals and triangles; one mesh may hold many such surfaces.
 * `OnSand` is the one source of the ground's height: the visible sand, the height field and the
 * roots of the grass come from it, so they agree. A stone depends on its own seed alone, while
 * grass draws from the shared `Random` state.
 */
#include "player/demos/seabed/SeabedShapes.h"
#include "base/FunctionRef.h"
#include "engine/math/Quaternion.h"
#include "engine/scene/Random.h"

namespace game::SeabedShapes {

using namespace engine;

namespace {

constexpr float FullTurn = 2 * Mathf::PI;
// The mesh and the height field share this grid of 129 by 129 points, about 0.94 apart.
constexpr int SandCells = 128;

/// Collects surfaces that are given as functions of the unit square.
class Patches {
public:
    /// The front is the side from which u runs to the right and v upwards.
    void Add(int columns, int rows, FunctionRef<Vector3(float u, float v)> pointAt) {
        for (int row = 0; row <= rows; ++row)
            for (int column = 0; column <= columns; ++column) {
                auto u = float(column) / columns;
                auto v = float(row) / rows;
                auto corner = int(points_.size());
                auto above = corner + columns + 1;
                // The last row and column only close the cells before them. With 128 columns the
                // first cell has the triangles 0, 129, 1 and 129, 130, 1.
                if (row < rows && column < columns)
                    triangles_.insert(triangles_.end(), {corner, above, corner + 1, above, above + 1, corner + 1});
                points_.push_back(pointAt(u, v));
                // At a pole a step along u goes nowhere, and the cross product would be zero. The
                // normal is therefore taken slightly inside, at v = 0.004 instead of 0.
                normals_.push_back(NormalAt(pointAt, u, std::clamp(v, 2 * Step, 1 - 2 * Step)));   // a pole has no width
            }
    }

    Ref<Mesh> ToMesh() const {
        auto mesh = New<Mesh>();
        mesh->SetVertices(points_);
        mesh->SetNormals(normals_);
        mesh->SetTriangles(triangles_);
        return mesh;
    }

private:
    static constexpr float Step = 0.002f;
    static Vector3 NormalAt(FunctionRef<Vector3(float, float)> pointAt, float u, float v) {
        auto alongU = (pointAt(u + Step, v) - pointAt(u - Step, v)) / Step;
        auto alongV = (pointAt(u, v + Step) - pointAt(u, v - Step)) / Step;
        // The order of the factors turns the normal to the front. Their lengths don't matter, as
        // the result is normalized.
        return Vector3::Cross(alongV, alongU).Normalized();
    }

    std::vector<Vector3> points_;
    std::vector<Vector3> normals_;
    std::vector<std::int32_t> triangles_;
};

Vector3 Horizontal(float radians) { return {std::cos(radians), 0, std::sin(radians)}; }

}

Vector3 OnSand(float x, float z) {
    auto dunes = Mathf::PerlinNoise(x * 0.11f + 3.3f, z * 0.14f + 7.6f);
    auto distance = Mathf::InverseLerp(3, 25, std::hypot(x, z));
    // The dunes grow with the distance from the middle. For noise from 0 to 1 the height is 1.6 to
    // 2.4 within 3 of the origin, and 0.25 to 3.75 from 25 on.
    return {x, 2 + (dunes - 0.5f) * Mathf::Lerp(0.8f, 3.5f, distance), z};
}

Ref<Mesh> Sand() {
    Patches sand;
    sand.Add(SandCells, SandCells, [](float u, float v) { return OnSand((u - 0.5f) * SandSide, (v - 0.5f) * SandSide); });
    return sand.ToMesh();
}

Ref<TerrainData> SandTerrain() {
    // Heights are stored as shares of this, so it must stay above the highest dune, about 3.75.
    constexpr float MaxHeight = 4;
    auto sand = Sand();
    std::vector<float> heights;
    // `Patches` adds the points row by row, x running fastest, and the heights keep that order.
    for (auto& point : sand->Vertices()) heights.push_back(point.y / MaxHeight);
    auto terrain = New<TerrainData>();
    terrain->SetHeightmapResolution(SandCells + 1);
    terrain->SetSize({SandSide, MaxHeight, SandSide});
    terrain->SetHeights(heights);
    return terrain;
}

/// A ball that random planes have cut, with the edges worn off.
Ref<Mesh> Stone(const Vector3& size, std::uint64_t seed, int rings) {
    constexpr float Sharpness = 9;
    auto random = [&] { return Random::Value(seed) - 0.5f; };
    std::array<Vector3, 14> cuts;
    for (auto& cut : cuts) {
        auto normal = Vector3{random(), random(), random()}.Normalized();
        // Stretches the normal to between 0.9 and 1.3; a longer one cuts deeper.
        cut = normal * (1.1f + 0.4f * random());
    }
    Patches stone;
    stone.Add(2 * rings, rings, [&](float u, float v) {
        auto direction = Horizontal(u * FullTurn) * std::sin(v * Mathf::PI) + Vector3::down * std::cos(v * Mathf::PI);
        auto sum = 0.2f;
        // A soft maximum over the planes: the power lets the nearest cut dominate and rounds the
        // edges, more so when `Sharpness` is lower. Facing a lone cut of length 1.1, the sum is
        // about 2.56 and the radius 0.90; where no cut reaches, the 0.2 limits the radius to about
        // 1.2. Planes behind count as zero.
        for (auto& cut : cuts) sum += std::pow(std::max(Vector3::Dot(direction, cut), 0.0f), Sharpness);
        return Vector3::Scale(direction, size) * std::pow(sum, -1 / Sharpness);
    });
    return stone.ToMesh();
}

Ref<Mesh> Grass(float x, float z, float height) {
    constexpr int Blades = 26;
    Patches grass;
    for (int blade = 0; blade < Blades; ++blade) {
        auto spread = Random::InsideUnitCircle();
        auto root = OnSand(x + spread.x * 0.6f, z + spread.y * 0.6f);
        auto length = height * Random::Range(0.35f, 1.0f);
        auto heading = Random::Range(0.0f, FullTurn);
        // Blades lean away from the middle of the tuft, and all get a push along x as well.
        auto lean = Vector3(spread.x + 0.3f, -0.2f, spread.y) * 0.3f;
        grass.Add(1, 20, [&](float u, float v) {
            // The blade is 0.06 wide at the root, widens upwards and closes to a point at v = 1.
            auto width = 0.15f * (0.4f + v) * (1 - std::pow(v, 6.0f));
            // The lean grows with the square of v, so the blade bends instead of tilting, while it
            // twists by 2.5 radians up to its tip.
            return root + (Vector3::up + lean * v) * (length * v) + Horizontal(heading + 2.5f * v) * ((u - 0.5f) * width);
        });
    }
    auto mesh = grass.ToMesh();
    std::vector<Vector2> sway;
    std::vector<Color> colors;
    for (auto& point : mesh->Vertices()) {
        // The share is near 0 at the root and rises with height; the clamp catches roots on sand
        // lower than the tuft's middle. It scales the sway, so tips move most.
        auto share = Mathf::Clamp01((point.y - OnSand(x, z).y) / height);
        sway.emplace_back(0.07f * height * share, 0);
        colors.push_back(Color::Lerp({0.15f, 0.4f, 0.25f}, {0.85f, 1, 0.35f}, share));
    }
    mesh->SetUVs(0, sway);
    mesh->SetColors(colors);
    return mesh;
}

Ref<Mesh> Chain(int links) {
    constexpr float Wire = 0.05f;
    constexpr float Bend = 0.125f;
    // Comes to 0.125, which puts the inner end of a link 0.2 from its centre, just half the pitch.
    // Neighbouring wires therefore touch inside each other's loop.
    constexpr float HalfStraight = LinkPitch / 2 + Wire - Bend;
    Patches chain;
    for (int link = 0; link < links; ++link) {
        // Neighbours differ by 90 degrees around the chain's axis, so that they can interlock.
        auto roll = Quaternion::Euler(link % 2 ? 50 : -40, 0, 0);
        chain.Add(32, 10, [&](float u, float v) {
            auto outwards = Horizontal(u * FullTurn);
            // Pulls the two halves of a ring apart. Beyond 0.2 of `outwards.x` the shift is
            // complete; the narrow zone between becomes the straight sides.
            auto center = Vector3::right * (link * LinkPitch + HalfStraight * std::clamp(outwards.x * 5, -1.0f, 1.0f));
            return center + roll * (outwards * (Bend + Wire * std::cos(v * FullTurn)) + Vector3::up * (Wire * std::sin(v * FullTurn)));
        });
    }
    auto mesh = chain.ToMesh();
    std::vector<BoneWeight> weights;
    for (int link = 0; link < links; ++link) {
        // The links have equally many vertices and lie one after the other in the mesh, so an
        // equal share belongs to each bone.
        weights.insert(weights.end(), mesh->VertexCount() / links, {.bones = {link}, .weights = {1}});
        mesh->bindposes.push_back(Matrix4x4::TRS(Vector3::left * (link * LinkPitch), Quaternion::identity, Vector3::one));
    }
    mesh->SetBoneWeights(weights);
    return mesh;
}

}
