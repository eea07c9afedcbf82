#pragma once
#include "creatures/rig/FishSkeleton.h"
#include "genome/body/BodyRig.h"

namespace game {

/// Lets the mesh of a fish ask a `FishSkeleton` for its bind poses.
class ModelRigAdapter : public BodyRig {
public:
    explicit ModelRigAdapter(Ref<FishSkeleton> model) : model_(std::move(model)) {}

    void SetBindPoses(engine::Mesh& mesh, float scale, const engine::Vector3& offset) const override {
        model_->ApplyBindPoses(mesh, scale, {offset.x, -offset.y, offset.z});
    }
    bool IsSecondaryBone(int boneIndex) const override { return model_->Bones().markedBoneIndices.contains(boneIndex); }

private:
    Ref<FishSkeleton> model_;
};

}
