#pragma once
#include "genome/body/generators/MouthGenerator.h"

namespace game {

/// Meshes a sliding mouth into the underside: the lips, and behind them a funnel up to the middle of the body.
class SlidingMouthGenerator : public MouthGenerator {
public:
    /// The mouth's edges must be derived.
    SlidingMouthGenerator(const PartContext& context, const SlidingMouth& mouth);

    float LowerLimit() const override { return mouth_.upperLipEdge.MinXPoint().x; }
    float UpperLimit() const override { return EndsAtCorner() ? mouth_.Tip().x : mouth_.lowerLipEdge.MaxXPoint().x; }
    std::vector<float> GetRangeList() const override;
    std::optional<LevelInterval> QueryInterval(float x) const override;
    void Generate(PartMeshBuilder& builder, const BoneWeightSource& weights) const override;

private:
    Vector3 Indent(const Vector3&, float depth, float fullness) const override { return {0, -depth * fullness, 0}; }
    /// Returns whether the lower lip reaches no further back than the corner of the mouth.
    bool EndsAtCorner() const;
    /// Returns how far the hole reaches from the mid-plane at x.
    float HalfWidthAt(float x) const;
    Ring RingAt(int index) const;
    void AddOuterRows(LipRows& upper, LipRows& lower, PartMeshBuilder& builder, const BoneWeightSource& weights) const;
    int AddThroat(PartMeshBuilder& builder, const BoneWeightSource& weights) const;

    const SlidingMouth& mouth_;
};

}
