#pragma once
#include "genome/body/BodyRig.h"
#include "genome/body/BoneWeightSource.h"

namespace game {

/// The skeleton of a fish that is only looked at: one bone at the origin, which carries every vertex.
class StillRig : public BodyRig, public BoneWeightSource {
public:
    explicit StillRig(float scale = 1, const engine::Vector3& offset = {}) : scale_(scale), offset_(offset) {}

    void SetBindPoses(engine::Mesh& mesh, float, const engine::Vector3&) const override { mesh.bindposes = {engine::Matrix4x4::identity}; }
    bool IsSecondaryBone(int) const override { return false; }

    engine::BoneWeight GetPartWeight(const engine::Vector3&, BoneCode, const Appendage*, float) const override {
        return {.weights = {1, 0, 0, 0}};
    }
    float GetScale() const override { return scale_; }
    engine::Vector3 GetScaledOffset() const override { return offset_; }

private:
    float scale_;
    engine::Vector3 offset_;
};

}
