/*
 * Makes ever coarser triangle lists over a mesh's own vertices. `Shape` copies the mesh and
 * displaces the copy, so that joints, colours and blend shapes look like relief to the simplifier.
 * `BuildLevels` splits the sub-meshes into connected pieces, reduces these further from level to
 * level, and keeps the levels that save enough. `Start` takes the copy on the calling thread and
 * leaves the rest to another one; `Build` does both at once.
 */
#include "geometry/simplify/LevelBuilder.h"
#include "engine/scene/World.h"
#include <meshoptimizer.h>
#include <numeric>

namespace game {

using namespace engine;

namespace {

using Indices = std::vector<std::uint32_t>;

/// In the mesh's units, which are centimetres in the game.
constexpr float FirstError = 0.005f;
constexpr int MostLevels = 8;   ///< each allows twice the error of the one before
/// A level isn't worth its memory when each sub-mesh has more of the triangles of the one before.
constexpr float LargestShare = 0.8f;
constexpr float LeastArea = 0.75f;   ///< of a piece's first area
/// Tears the two sides of a leaf apart, which are at the same places.
constexpr float SideOffset = 0.0005f;

// Multiples of it take long to come back to nearly the same direction.
constexpr float GoldenAngle = 137.5f;

/// What the reduction sees of a mesh. It is a copy, for another thread.
struct Shape {
    std::vector<Vector3> positions;
    std::vector<Indices> subMeshes;

    Shape(const Mesh& mesh, const LevelFacts& facts) : positions(mesh.Vertices()) {
        for (int i = 0; i < mesh.SubMeshCount(); ++i) subMeshes.emplace_back(mesh.Triangles(i).begin(), mesh.Triangles(i).end());
        // Adds the last frame of all blend shapes at once. Vertices that matter only to a shape
        // then stick out, and are kept.
        for (auto& shape : mesh.BlendShapes())
            for (std::size_t i = 0; i < positions.size(); ++i) positions[i] += shape.frames.back().vertices[i];
        BendAtBones(mesh, facts.jointBend);
        auto& normals = mesh.Normals();
        auto& colours = mesh.Colors();
        if (normals.empty()) return;
        for (std::size_t i = 0; i < positions.size(); ++i) {
            // Each side moves along its own normal, so opposite sides end up 0.001 apart. At the
            // same places they would count as connected and be reduced as one piece.
            auto offset = facts.twoSided ? SideOffset : 0;
            if (facts.colourRelief > 0 && !colours.empty()) {
                auto& [red, green, blue, alpha] = colours[i];
                // Opacity weighs as much as the three colours together: clear white and opaque
                // black both give the full relief, and opaque white gives twice that.
                offset += facts.colourRelief * float(red + green + blue + 3 * alpha) / (3 * 255);
            }
            positions[i] += normals[i] * offset;
        }
    }

    /// Moves each bone off the line, in a direction that no neighbour has.
    void BendAtBones(const Mesh& mesh, float jointBend) {
        if (mesh.BoneWeights().empty()) return;
        std::vector<Vector3> joints, offsets;
        // A bindpose leads from the mesh to the bone, so its inverse holds the joint's place in
        // the mesh.
        for (auto& bindpose : mesh.bindposes) joints.push_back(bindpose.Inverse().Position());
        for (std::size_t i = 0; i < joints.size(); ++i) {
            // The first joint has none before it and takes the distance to the second. A lone
            // joint measures to itself, gets 0 and stays in place.
            auto spacing = Vector3::Distance(joints[i], joints[i > 0 ? i - 1 : std::min<std::size_t>(1, joints.size() - 1)]);
            auto turn = Quaternion::Euler(GoldenAngle * float(i), 2 * GoldenAngle * float(i), 0);
            offsets.push_back(turn * Vector3::up * (jointBend * spacing));
        }
        for (std::size_t i = 0; i < positions.size(); ++i) {
            auto& [bones, weights] = mesh.BoneWeights()[i];
            // Blends the offsets as skinning would: a vertex held equally by two bones moves by
            // the mean of theirs.
            for (std::size_t k = 0; k < bones.size(); ++k)
                if (weights[k] > 0 && std::size_t(bones[k]) < offsets.size()) positions[i] += offsets[std::size_t(bones[k])] * weights[k];
        }
    }
};

/// A connected part of a sub-mesh, with vertices of its own numbering.
class Piece {
public:
    // `numbers` is shared by all pieces, to avoid a table of the mesh's size for each. It must
    // hold nothing but `Unnumbered` on entry, and is put back so at the end.
    Piece(const std::vector<Vector3>& positions, const Indices& triangles, Indices& numbers) {
        for (auto vertex : triangles) {
            if (numbers[vertex] == Unnumbered) {
                numbers[vertex] = std::uint32_t(vertices_.size());
                vertices_.push_back(vertex);
                positions_.push_back(positions[vertex]);
            }
            triangles_.push_back(numbers[vertex]);
        }
        for (auto vertex : vertices_) numbers[vertex] = Unnumbered;
        // The simplifier takes errors relative to the piece's size; this is the factor between
        // those and the mesh's units.
        scale_ = meshopt_simplifyScale(&positions_[0].x, positions_.size(), sizeof(Vector3));
        leastArea_ = LeastArea * AreaOf(triangles_);
    }
    static constexpr auto Unnumbered = ~std::uint32_t();

    /// Moves the surface by at most this much further.
    void Reduce(float error) {
        // A scale of 0 means that all vertices are at one point, and would be divided by below.
        if (isFinished_ || !(scale_ > 0)) return;
        // The simplifier may write as many indices as it is given, so there must be room for all
        // of them before the list is cut to the result.
        reduced_.resize(triangles_.size());
        // The target of 0 indices leaves the error as the only limit. An error of 0.01 at a scale
        // of 2 is passed as 0.005.
        reduced_.resize(meshopt_simplify(reduced_.data(), triangles_.data(), triangles_.size(), &positions_[0].x, positions_.size(),
                                         sizeof(Vector3), 0, error / scale_));
        // A result that loses more than a quarter of the area is dropped. The piece then keeps its
        // present triangles in all coarser levels.
        isFinished_ = AreaOf(reduced_) < leastArea_;
        if (!isFinished_) triangles_.swap(reduced_);
    }
    void AppendTo(std::vector<std::int32_t>& triangles) const {
        for (auto index : triangles_) triangles.push_back(std::int32_t(vertices_[index]));
    }

private:
    float AreaOf(const Indices& triangles) const {
        float area = 0;
        for (std::size_t i = 0; i < triangles.size(); i += 3) {
            auto& corner = positions_[triangles[i]];
            // Twice the triangle's area, which doesn't matter as the sums are only compared with
            // each other.
            area += Vector3::Cross(positions_[triangles[i + 1]] - corner, positions_[triangles[i + 2]] - corner).Magnitude();
        }
        return area;
    }

    Indices vertices_;   ///< their indices in the mesh
    std::vector<Vector3> positions_;
    Indices triangles_;
    Indices reduced_;
    float scale_ = 0;
    float leastArea_ = 0;
    bool isFinished_ = false;
};

/// Finds the connected parts of a sub-mesh. Vertices at one place are connected.
std::vector<Indices> SplitIntoPieces(const std::vector<Vector3>& positions, const Indices& triangles) {
    // Gives vertices at the same position one index, so that seams in normals or texture
    // coordinates don't split a piece.
    Indices welded(triangles.size());
    meshopt_generateShadowIndexBuffer(welded.data(), triangles.data(), triangles.size(), &positions[0].x, positions.size(), sizeof(Vector3),
                                      sizeof(Vector3));
    Indices roots(positions.size());
    std::iota(roots.begin(), roots.end(), 0);
    // Follows the links to the vertex that stands for the whole part, and shortens the path on the
    // way.
    auto rootOf = [&](std::uint32_t vertex) {
        while (roots[vertex] != vertex) vertex = roots[vertex] = roots[roots[vertex]];
        return vertex;
    };
    for (std::size_t i = 0; i < welded.size(); i += 3)
        for (auto other : {welded[i + 1], welded[i + 2]}) roots[rootOf(other)] = rootOf(welded[i]);

    std::vector<Indices> pieces;
    Indices pieceAt(positions.size(), Piece::Unnumbered);
    for (std::size_t i = 0; i < welded.size(); i += 3) {
        auto& piece = pieceAt[rootOf(welded[i])];
        if (piece == Piece::Unnumbered) {
            piece = std::uint32_t(pieces.size());
            pieces.emplace_back();
        }
        // The original indices, not the welded ones, so that the vertices on a seam keep their own
        // normals and texture coordinates.
        pieces[piece].insert(pieces[piece].end(), {triangles[i], triangles[i + 1], triangles[i + 2]});
    }
    return pieces;
}

std::vector<MeshLevel> BuildLevels(const Shape& shape) {
    std::vector<std::vector<Piece>> subMeshes;
    Indices numbers(shape.positions.size(), Piece::Unnumbered);
    std::vector<std::size_t> lastCounts;
    for (auto& triangles : shape.subMeshes) {
        auto& pieces = subMeshes.emplace_back();
        lastCounts.push_back(triangles.size());
        if (triangles.empty()) continue;
        for (auto& piece : SplitIntoPieces(shape.positions, triangles)) pieces.emplace_back(shape.positions, piece, numbers);
    }

    std::vector<MeshLevel> levels;
    float reached = 0;
    for (int i = 0; i < MostLevels; ++i) {
        MeshLevel level{.error = FirstError * float(1 << i)};
        auto isWorthIt = false;
        for (auto& pieces : subMeshes) {
            auto& triangles = level.subMeshes.emplace_back();
            for (auto& piece : pieces) {
                // The pieces already carry the error reached so far, so only the difference is
                // allowed: from 0.01 to 0.02 that is another 0.01.
                piece.Reduce(level.error - reached);
                piece.AppendTo(triangles);
            }
            auto last = lastCounts[level.subMeshes.size() - 1];
            isWorthIt = isWorthIt || (last > 0 && float(triangles.size()) <= LargestShare * float(last));
        }
        reached = level.error;
        // The pieces stay reduced, but the counts stay those of the last level kept, so small
        // savings add up: 100 indices down to 85 isn't enough, but 75 at the next step is.
        if (!isWorthIt) continue;
        for (std::size_t subMesh = 0; subMesh < lastCounts.size(); ++subMesh) {
            level.subMeshes[subMesh].shrink_to_fit();
            lastCounts[subMesh] = level.subMeshes[subMesh].size();
        }
        levels.push_back(std::move(level));
    }
    return levels;
}

}

std::vector<MeshLevel> LevelBuilder::Build(const Mesh& mesh, const LevelFacts& facts) { return BuildLevels(Shape(mesh, facts)); }

void LevelBuilder::Start(Mesh& mesh, const LevelFacts& facts) {
    if (World::Current().drawMode == DrawMode::Off || mesh.VertexCount() == 0) return;
    // The exchange lets go of the copy as soon as the levels are built, rather than when the task
    // itself is destroyed.
    auto build = [shape = std::make_unique<Shape>(mesh, facts)]() mutable { return BuildLevels(*std::exchange(shape, {})); };
    mesh.SetLevels(std::make_shared<const MeshLevels>(std::async(std::launch::async, std::move(build))));
}

}
