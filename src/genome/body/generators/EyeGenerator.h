#pragma once
#include "genome/anatomy/Eye.h"
#include "genome/body/PartGenerator.h"

namespace game {

/// Meshes the eye: a rim stitched into the body, a collar that drops from it, and the eyeball's cap, which is joined to neither.
/// An eye on a stalk is only the cap.
class EyeGenerator : public PartGenerator {
public:
    /// Places the design's eye.
    explicit EyeGenerator(const PartContext& context);

    /// Gives the design's eye its pose, on the body or on the tip of the eye stalk. Does nothing while it has one.
    static void Place(FishDesign& design, const BodySurface& surface);

    /// The points of the rim, and of each ring of the cap.
    int RimPoints() const { return rimPoints_; }
    /// The apex counts as a ring.
    int CapRings() const { return capRings_; }

    float LowerLimit() const override { return onStalk_ ? 1000 : eye_.x - rimRadii_.x - SocketMargin; }
    float UpperLimit() const override { return onStalk_ ? -1000 : eye_.x + rimRadii_.x + SocketMargin; }
    bool IsActive() const override { return !onStalk_; }
    std::vector<float> GetRangeList() const override;
    std::optional<LevelInterval> QueryInterval(float x) const override;
    void Generate(PartMeshBuilder& builder, const BoneWeightSource& weights) const override;

private:
    static constexpr float SocketMargin = 0.1f;

    void AddSocket(PartMeshBuilder& builder, const BoneWeightSource& weights) const;
    void AddCap(PartMeshBuilder& builder, const BoneWeightSource& weights) const;
    float AngleOfPoint(int point) const;
    /// Moves a point of the skin to where the eyeball passes through its socket, so that the rim is round wherever it is seen from.
    engine::Vector3 OntoRim(const engine::Vector3& skin) const;

    const Eye& eye_;
    bool onStalk_;
    EyePose pose_;
    /// The rim's half axes in the side view, where an eye that looks ahead or up is foreshortened.
    engine::Vector2 rimRadii_;
    int rimPoints_ = 0;
    int capRings_ = 0;
};

}
