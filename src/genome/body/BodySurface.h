#pragma once
#include "genome/body/MeshVertex.h"
#include <optional>
#include <span>
#include <vector>

namespace game {

class FishDesign;
class PartMeshBuilder;

/// Which level is meant where the body has the same width at several.
enum class LevelChoice { Lowest, Highest };

/// Which vertices get a blend delta.
enum class DeltaFor {
    Vertex,
    /// The next index too, which is the vertex's copy on the back of a thin sheet.
    VertexAndBack
};

/// The skin of a fish's body at z ≤ 0, over two coordinates: x runs from the head (0) to the tail (100), and the level runs around
/// the flank from the back (0, the smaller y) to the belly (1). The design must outlive the surface.
class BodySurface {
public:
    using Vector2 = engine::Vector2;
    using Vector3 = engine::Vector3;

    /// What `LevelAt` returns beside the body.
    static constexpr float NoLevel = -1;

    explicit BodySurface(const FishDesign& design) : design_(&design) {}
    virtual ~BodySurface() = default;

    const FishDesign& Design() const { return *design_; }

    /// The level is clamped.
    virtual MeshVertex VertexAtLevel(float x, float level) const = 0;
    /// Returns `VertexAtLevel` for each level of one ring.
    virtual std::vector<MeshVertex> VerticesAtLevels(float x, std::span<const float> levels) const;
    /// Returns the level of a point of the side view: 0 above the body, 1 below it, 0.5 before and behind it.
    virtual float LevelAtPoint(const Vector2& point) const = 0;
    float LevelAtPoint(float x, float y) const { return LevelAtPoint(Vector2(x, y)); }
    /// Returns the level at which the surface has that z, which is 0 or negative; `NoLevel` when it has none.
    virtual float LevelAt(float x, float z, LevelChoice choice) const = 0;

    /// Returns the vertex over a point of the side view. It keeps the point's y, even outside the body.
    MeshVertex VertexAt(float x, float y) const;
    MeshVertex VertexAt(const Vector2& point) const { return VertexAt(point.x, point.y); }

    /// Returns how far the bulge moves a position: out to the wall of the design's tube, or not at all outside of it.
    std::optional<Vector3> BlendDeltaAt(const Vector3& position) const;
    /// `RecordBlendDelta` and `RecordBlendDeltaScaled` add that delta, if there is one, to the builder's `bulgeDeltas`. They throw
    /// `DuplicateKeyError` when the index has one.
    void RecordBlendDelta(PartMeshBuilder& builder, const MeshVertex& vertex, int index, DeltaFor target = DeltaFor::Vertex) const;
    void RecordBlendDeltaScaled(PartMeshBuilder& builder, const Vector3& position, int index, float amount,
                                DeltaFor target = DeltaFor::Vertex) const;

private:
    const FishDesign* design_;
};

}
