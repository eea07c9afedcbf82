#pragma once
#include "genome/anatomy/ToothRow.h"
#include "genome/body/generators/MouthGenerator.h"

namespace game {

/// Meshes a hinged mouth into the wedge between its two lip rays: the lips, a rim inside each, the mouth's roof and floor, and
/// the teeth. The teeth draw their sizes from `engine::Random`.
class HingedMouthGenerator : public MouthGenerator {
public:
    /// The mouth must be fitted to the body.
    HingedMouthGenerator(const PartContext& context, const HingedMouth& mouth);

    /// Returns whether one lip ends on the back line and the other on the belly line, so that the mouth takes the snout's tip.
    bool Straddles() const { return mouth_.upperLipRay.crossing.y * mouth_.lowerLipRay.crossing.y < 0; }
    /// Returns the distance between the mouth's foremost and hindmost point.
    float SpanLength() const { return Vector2::Distance(lowerPoint_, upperPoint_); }

    float LowerLimit() const override { return lowerPoint_.x; }
    float UpperLimit() const override { return upperPoint_.x; }
    bool KeepsLowerEdgeOpen() const override { return Straddles(); }
    std::vector<float> GetRangeList() const override;
    std::optional<LevelInterval> QueryInterval(float x) const override;
    void Generate(PartMeshBuilder& builder, const BoneWeightSource& weights) const override;

private:
    /// One jaw while it is being meshed.
    struct Jaw {
        LipRows rows;
        const MouthRay& ray;
        const std::optional<ToothRow>& teeth;
        /// The vertex beside the hinge in which the jaw's inside ends.
        int apex = 0;
        int previousRim = 0;
        std::vector<Vector3> toothPoints;
    };

    Vector3 Indent(const Vector3& position, float depth, float fullness) const override;
    std::optional<LevelInterval> IntervalBetweenRays(float x) const;
    /// Returns the part of the mouth line, or of a ray, that lies between the hinge and a ring. Rings crowd at the front.
    float ReachOfRing(int ring) const;
    void AddOuterRows(Jaw& upper, Jaw& lower, PartMeshBuilder& builder, const BoneWeightSource& weights) const;
    int AddApexes(Jaw& upper, Jaw& lower, PartMeshBuilder& builder, const BoneWeightSource& weights) const;
    void AddRim(Jaw& jaw, const Ring& ring, MeshVertex vertex, int throat, PartMeshBuilder& builder, const BoneWeightSource& weights) const;

    const HingedMouth& mouth_;
    Vector2 lowerPoint_;
    Vector2 upperPoint_;
    /// Whether a lip reaches at least as far back as the hinge.
    bool tipInside_ = false;
};

}
