#pragma once
#include "engine/assets/Mesh.h"
#include "genome/skin/Marking.h"
#include "rendering/baking/MaterialEntry.h"

namespace game {

/// The two steps over which the offset pass measures a mask's slope: a vertex's third and fourth texture coordinates.
struct ReliefSteps {
    static constexpr float Length = 0.0025f;

    engine::Vector2 first;
    engine::Vector2 second;
};

/// Collects the mesh of one layer of a marking. Lives for one `Marking::BuildMesh`.
class MarkingMeshBuilder {
public:
    MarkingMeshBuilder(const Marking& marking, const MaterialEntry& entry, const engine::Color& colour, const engine::Matrix4x4& transform)
        : marking_(marking), entry_(entry), colour_(colour), transform_(transform) {}

    void AddQuad();
    /// Adds a stroke along the marking's outline, or the filled outline with a rim.
    void AddOutline();
    void AddBand(const FishPart& fin, const Outline2D& sideOutline);
    /// Returns an empty reference when nothing was added.
    Ref<engine::Mesh> ToMesh() const;

    /// `uvw` lies in the mask's unit square, before the marking's orientation; its z is the projective weight.
    void AddVertex(const engine::Vector2& position, const engine::Vector3& uvw, const ReliefSteps& steps, std::optional<float> alpha = {});
    /// The indices count from the vertex `first`.
    void AddTriangles(std::int32_t first, std::span<const std::int32_t> indices);
    std::int32_t VertexCount() const { return std::int32_t(vertices_.size()); }

private:
    bool MirrorsX() const { return transform_.m[0][0] < 0; }
    bool MirrorsY() const { return transform_.m[1][1] < 0; }

    const Marking& marking_;
    const MaterialEntry& entry_;
    engine::Color colour_;
    engine::Matrix4x4 transform_;
    std::vector<engine::Vector3> vertices_;
    std::vector<engine::Vector3> uvs_;
    std::vector<engine::Vector2> firstSteps_;
    std::vector<engine::Vector2> secondSteps_;
    std::vector<engine::Color> colours_;
    std::vector<std::int32_t> triangles_;
};

/// Returns each corner's projective weight, with which a mask is stretched over an uneven quad without a kink at the diagonal.
/// The weights of a collapsed quad are 1.
std::array<float, 4> QuadProjection(const std::array<engine::Vector2, 4>& corners);

}
