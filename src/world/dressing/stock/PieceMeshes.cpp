#include "world/dressing/stock/PieceMeshes.h"
#include "base/FunctionRef.h"

namespace game::PieceMeshes {

using namespace engine;
using Mathf::PI;

namespace {

constexpr int MeshesPerSet = 3;

/// Collects the patches of one small mesh.
class Piece {
public:
    using Surface = FunctionRef<Vector3(float u, float v)>;

    explicit Piece(int variant) : variant(variant), random_(17 + 31 * variant) {}

    float Draw(float min, float max) { return Mathf::Lerp(min, max, random_.NextFloat01()); }
    /// Adds a grid that shows the whole texture. It faces up where u runs along x and v along z.
    void AddPatch(int columns, int rows, Surface surface, const Quaternion& rotation = Quaternion::identity, const Vector3& shift = {}) {
        for (int row = 0; row <= rows; ++row) {
            for (int column = 0; column <= columns; ++column) {
                Vector2 uv(float(column) / float(columns), float(row) / float(rows));
                auto here = int(positions_.size());
                auto below = here - columns - 1;
                if (row > 0 && column > 0) triangles_.insert(triangles_.end(), {below - 1, here - 1, here, below - 1, here, below});
                positions_.push_back(rotation * surface(uv.x, uv.y) + shift);
                normals_.push_back(rotation * NormalAt(surface, uv));
                uvs_.push_back(uv);
            }
        }
    }
    Ref<Mesh> Finish() const {
        auto mesh = New<Mesh>();
        mesh->SetVertices(positions_);
        mesh->SetNormals(normals_);
        mesh->SetUVs(0, uvs_);
        mesh->SetTriangles(triangles_);
        return mesh;
    }

    const int variant;

private:
    static Vector3 NormalAt(Surface surface, Vector2 uv) {
        constexpr float Step = 0.02f;
        // At a pole all u give one point.
        auto v = Mathf::Clamp(uv.y, Step, 1 - Step);
        auto alongV = (surface(uv.x, v + Step) - surface(uv.x, v - Step)) / Step;
        auto alongU = (surface(uv.x + Step, v) - surface(uv.x - Step, v)) / Step;
        return Vector3::Cross(alongV, alongU).Normalized();
    }

    SeededRandom random_;
    std::vector<Vector3> positions_;
    std::vector<Vector3> normals_;
    std::vector<Vector2> uvs_;
    std::vector<std::int32_t> triangles_;
};

ScatterMeshSet MakeSet(FunctionRef<void(Piece&)> shape) {
    ScatterMeshSet meshes;
    for (int variant = 0; variant < MeshesPerSet; ++variant) {
        Piece piece(variant);
        shape(piece);
        meshes.push_back(piece.Finish());
    }
    return meshes;
}

/// A point of a body that is turned about y. It faces outwards where the height falls with v.
Vector3 Turned(float u, float radius, float height) { return {std::sin(2 * PI * u) * radius, height, std::cos(2 * PI * u) * radius}; }

struct LeafRing {
    int leaves = 5;
    float width = 0.3f;
    float minLean = 10;   ///< from upright, in degrees
    float maxLean = 40;
    float arch = 1;     ///< by how many radians a leaf bends on to its tip
    float ruffle = 0;   ///< how far its edges wave
    int columns = 2;
    int rows = 4;
};

/// Adds leaves that spring from the origin.
void AddLeaves(Piece& piece, const LeafRing& ring) {
    for (int leaf = 0; leaf < ring.leaves; ++leaf) {
        auto length = piece.Draw(0.65f, 1.1f);
        auto lean = piece.Draw(ring.minLean, ring.maxLean) * Mathf::Deg2Rad;
        auto phase = piece.Draw(0, 2 * PI);
        auto heading = Quaternion::Euler(0, 137.5f * float(leaf) + piece.Draw(-15, 15), 0);
        auto surface = [&](float u, float v) {
            auto angle = lean + ring.arch * v;
            auto spine = Vector3(0, std::sin(angle) - std::sin(lean), std::cos(lean) - std::cos(angle)) / ring.arch;
            auto side = u - 0.5f;
            auto lift =
                0.25f * ring.width * std::abs(side) + ring.ruffle * v * std::sin(phase + 9 * v + 11 * side) * (0.3f + std::abs(side));
            return (spine + Vector3(side * ring.width, lift * std::sin(angle), -lift * std::cos(angle))) * length;
        };
        piece.AddPatch(ring.columns, ring.rows, surface, heading);
    }
}

struct LumpShape {
    Vector3 radii;
    int cuts = 0;   ///< flat faces that are broken off
    float roughness = 0;
    /// From the origin. The pieces whose shift points away from a stone come to lie on it.
    Vector3 shift = {};
};

void AddLump(Piece& piece, const LumpShape& shape) {
    std::vector<Vector3> cuts;
    for (int cut = 0; cut < shape.cuts; ++cut) {
        auto direction = Vector3{piece.Draw(-1, 1), piece.Draw(-1, 1), piece.Draw(-1, 1)}.Normalized();
        cuts.push_back(direction / piece.Draw(0.55f, 0.8f));
    }
    Vector3 phases{piece.Draw(0, 6), piece.Draw(0, 6), piece.Draw(0, 6)};
    auto surface = [&](float u, float v) {
        auto point = Turned(u, std::sin(PI * v), std::cos(PI * v));
        point *= 1 + shape.roughness *
                         (std::sin(2.6f * point.x + phases.x) * std::sin(3.1f * point.z + phases.z) + std::sin(2 * point.y + phases.y) / 2);
        for (auto& cut : cuts) point /= std::max(Vector3::Dot(point, cut), 1.0f);
        return Vector3(point.x * shape.radii.x, point.y * shape.radii.y, point.z * shape.radii.z);
    };
    piece.AddPatch(9, 6, surface, Quaternion::identity, shape.shift);
}

/// Adds a knobbly stick that rises along y from the origin, with round ends.
void AddBranch(Piece& piece, float length, const Quaternion& rotation, const Vector3& shift) {
    auto phase = piece.Draw(0, 6);
    auto surface = [&](float u, float v) {
        auto radius = 0.17f * std::sqrt(std::max(std::sin(PI * v), 0.0f)) * (0.85f + 0.35f * v + 0.15f * std::sin(phase + 13 * v));
        return Turned(u, radius, length * (0.5f + 0.5f * std::cos(PI * v)));
    };
    piece.AddPatch(5, 5, surface, rotation, shift);
}

void AddBarnacle(Piece& piece, float size, const Vector3& shift) {
    // Radius and height from the closed beak, down into the crater, over its rim, and down the wall to below the surface.
    static constexpr Vector2 Profile[] = {{0, 0.5f}, {0.17f, 0.36f}, {0.23f, 0.6f}, {0.4f, 0.3f}, {0.56f, -0.12f}};
    constexpr int Rows = std::size(Profile) - 1;
    auto tallness = piece.Draw(0.85f, 1.3f);
    auto surface = [&](float u, float v) {
        auto row = std::min(int(v * Rows), Rows - 1);
        auto point = Vector2::Lerp(Profile[row], Profile[row + 1], v * Rows - float(row));
        auto plates = 1 + 0.07f * std::cos(12 * PI * u);
        return Turned(u, point.x * plates, point.y * tallness * plates) * size;
    };
    piece.AddPatch(12, Rows, surface, Quaternion::Euler(0, piece.Draw(0, 60), 0), shift);
}

}

ScatterMeshSet Ferns() {
    return MakeSet(
        [](Piece& piece) { AddLeaves(piece, {.leaves = 6 + piece.variant, .width = 0.34f, .minLean = 3, .maxLean = 38, .arch = 1.3f}); });
}

ScatterMeshSet SeaLettuce() {
    return MakeSet([](Piece& piece) {
        AddLeaves(piece,
                  {.leaves = 3 + piece.variant, .width = 0.8f, .minLean = 5, .maxLean = 40, .arch = 0.6f, .ruffle = 0.16f, .columns = 4});
    });
}

ScatterMeshSet Clover() {
    return MakeSet([](Piece& piece) {
        for (int leaf = 0; leaf < 3 + piece.variant; ++leaf) {
            auto height = piece.Draw(0.3f, 0.95f);
            auto width = piece.Draw(0.5f, 0.72f);
            auto lean = Quaternion::Euler(Vector3{piece.Draw(8, 38), 137.5f * float(leaf), 0});
            // Leaflets fold up in the evening, each leaf at its own time.
            auto fold = piece.Draw(0.25f, 1.1f);
            // The stalk is a thread, in which the picture of the leaf can't be made out.
            piece.AddPatch(
                1, 1, [&](float u, float v) { return Vector3((u - 0.5f) * 0.035f, 1.25f * height * v - 0.2f * height, 0); }, lean);
            auto cup = [&](float u, float v) {
                Vector2 place(u - 0.5f, v - 0.5f);
                return Vector3(place.x * width, height + fold * width * place.SqrMagnitude(), place.y * width);
            };
            piece.AddPatch(2, 2, cup, lean);
        }
    });
}

ScatterMeshSet FallenLeaves() {
    return MakeSet([](Piece& piece) {
        auto curl = piece.Draw(0.2f, 0.6f);
        auto twist = piece.Draw(-0.3f, 0.3f);
        piece.AddPatch(4, 4, [&](float u, float v) {
            auto side = u - 0.5f;
            auto along = v - 0.5f;
            return Vector3(side * 0.62f, 0.05f + curl * (side * side + 0.6f * along * along) + twist * side * along, along);
        });
    });
}

ScatterMeshSet Barnacles() {
    return MakeSet([](Piece& piece) {
        AddBarnacle(piece, 1, {});
        for (int young = 0; young < piece.variant; ++young)
            AddBarnacle(piece, piece.Draw(0.45f, 0.65f), Turned(0.35f * float(young), 0.65f, -0.02f));
    });
}

ScatterMeshSet Seashells() {
    return MakeSet([](Piece& piece) {
        // A scallop, a cockle and a mussel: the ribs fan out from the hinge.
        static constexpr float Openings[] = {2.3f, 2.7f, 1.3f};
        static constexpr float Heights[] = {0.26f, 0.38f, 0.26f};
        piece.AddPatch(8, 4, [&](float u, float v) {
            auto side = 2 * u - 1;
            auto angle = side * Openings[piece.variant] / 2;
            auto reach = (0.03f + 0.92f * v) * (1 - 0.42f * side * side);
            auto dome = std::sin(PI * (0.18f + 0.82f * v)) * (1 - side * side * side * side);
            // Its rim lies in the sand.
            return Vector3(std::sin(angle) * reach, Heights[piece.variant] * dome - 0.06f, std::cos(angle) * reach - 0.45f);
        });
    });
}

ScatterMeshSet Pebbles() {
    return MakeSet([](Piece& piece) {
        AddLump(piece, {.radii = {0.56f, piece.Draw(0.3f, 0.38f), piece.Draw(0.38f, 0.48f)}, .roughness = 0.08f, .shift = {0, 0.1f, 0}});
    });
}

ScatterMeshSet LavaChips() {
    return MakeSet([](Piece& piece) {
        AddLump(piece, {.radii = {0.66f, 0.5f, 0.55f}, .cuts = 7, .roughness = 0.2f, .shift = {0, 0.1f, 0}});
    });
}

ScatterMeshSet SlateChips() {
    return MakeSet([](Piece& piece) { AddLump(piece, {.radii = {0.75f, 0.2f, 0.62f}, .cuts = 12, .shift = {0, 0.05f, 0}}); });
}

ScatterMeshSet CoralRubble() {
    return MakeSet([](Piece& piece) {
        AddBranch(piece, 0.8f, Quaternion::identity, {0, -0.4f, 0});
        for (int twig = 0; twig <= piece.variant; ++twig) {
            auto lean = Quaternion::Euler(0, 0, piece.Draw(40, 65) * (twig % 2 == 0 ? 1.0f : -1.0f));
            AddBranch(piece, piece.Draw(0.35f, 0.5f), lean, {0, 0.2f * float(twig) - 0.2f, 0});
        }
    });
}

}
