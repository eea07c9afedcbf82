#pragma once
#include "genome/anatomy/Appendage.h"
#include "genome/body/PartGenerator.h"

namespace game {

/// Meshes an appendage as a grid: rings along its spine, each running from the first edge to the second. The root rests on the
/// body, with a short skirt below it. A caudal appendage instead cuts the body off and is stitched to the cut.
class AppendageGenerator : public PartGenerator {
public:
    /// Derives the appendage's edge paths again.
    AppendageGenerator(const PartContext& context, Appendage& appendage);

    /// The x at which the body ends; far behind it unless the appendage cuts.
    float CutPosition() const { return cutPosition_; }
    int RingCount() const { return ringCount_; }
    /// The points of one ring, on both sides together.
    int RingPoints() const { return ringPoints_; }

    float LowerLimit() const override { return cutPosition_; }
    float UpperLimit() const override { return -1000; }
    bool IsActive() const override { return false; }
    bool IsAppendage() const override { return true; }
    bool InRange(float x) const override;
    std::vector<float> GetRangeList() const override;
    std::optional<LevelInterval> QueryInterval(float x) const override;
    void Generate(PartMeshBuilder& builder, const BoneWeightSource& weights) const override;

private:
    void JoinToCut(const std::vector<int>& frontEdge, PartMeshBuilder& builder) const;

    const Appendage& appendage_;
    float cutPosition_ = 1000;
    int ringCount_ = 0;
    int ringPoints_ = 0;
};

}
