#pragma once
#include "creatures/fish/body/BodyPlacement.h"
#include "genome/body/BoneWeightSource.h"

namespace game {

class CreatureBody;
class CreatureBuildData;
class FishDesign;

/// Ties the vertices of a live fish to its skeleton. The design and the body must outlive it.
class SkinWeights : public BoneWeightSource {
public:
    SkinWeights(const CreatureBody& body, const CreatureBuildData& build);

    engine::BoneWeight GetPartWeight(const engine::Vector3& position, BoneCode code, const Appendage* appendage,
                                     float amount) const override;
    /// Returns the weights by the place along the spine alone. The rear of the two segments never gets more than half.
    engine::BoneWeight GetBodyWeight(const engine::Vector3& position) const;
    float GetScale() const override { return placement_.modelScale; }
    engine::Vector3 GetScaledOffset() const override { return placement_.ScaledOffset(); }

private:
    engine::BoneWeight GetFinChainWeight(const Appendage& appendage, float amount) const;

    const CreatureBody& body_;
    const FishDesign& design_;
    BodyPlacement placement_;
};

}
