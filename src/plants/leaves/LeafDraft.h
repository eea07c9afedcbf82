#pragma once
#include "plants/leaves/LeafMeshData.h"
#include "plants/leaves/LeafShape.h"
#include <array>

namespace game {

enum class LeafSide : std::uint8_t { Front, Back };
enum class LeafWinding : std::uint8_t { AsGiven, Flipped };

/// A leaf while a generator builds it: what its seed decides, its texture coordinates, and the growing mesh.
/// The same seed must always give the same leaf, so the order of random numbers may not change.
class LeafDraft {
public:
    /// Takes all draws. `generator` decides which those are. Throws `ArgumentError` when an edge has fewer than two points, or more
    /// than its outline.
    LeafDraft(const LeafShape& shape, LeafShapeKind generator, std::int32_t seed, float length);

    const LeafShape& shape;
    const float length;
    float widthScale = 1;
    float stalkScale = 1;
    float twistRate = 0;   ///< degrees per unit of length
    float amplitude = 0;
    LeafMeshData mesh;

    /// The ripple at a place of the leaf's plane, from -0.5 to 0.5.
    float CenteredNoise(float x, float z) const;
    engine::Vector4 LeafUv(const engine::Vector2& outline, LeafSide side, const engine::Vector3& position) const;
    /// Measures across a leaf that may stand on its edge.
    engine::Vector4 RibbonUv(const engine::Vector2& outline, LeafSide side, const engine::Vector3& position) const;

    void Reserve(int stationCount, int vertexCount, int indexCount);
    /// Returns the index of the vertex.
    int AddVertex(const engine::Vector3& position, const engine::Vector4& uv, bool onSpine = false);
    void AddWoundTriangle(int a, int b, int c, LeafWinding winding = LeafWinding::AsGiven);
    void AddWoundQuad(int a, int b, int c, int d, LeafWinding winding = LeafWinding::AsGiven);
    /// Mirrors the leaf if the seed says so, and hands it over.
    LeafMeshData Finish();

private:
    /// Where one side takes its texture from. A flipped rectangle has a negative width or height.
    struct SideUv {
        engine::Rect rect;
        engine::Vector2 detailOffset;
    };

    std::array<SideUv, 2> sides_;   ///< by `LeafSide`
    engine::Vector2 noiseOffset_;
    float frequency_ = 0;
    bool mirrored_ = false;
};

}
