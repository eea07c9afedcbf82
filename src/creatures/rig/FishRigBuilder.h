#pragma once
#include "creatures/rig/FishSkeleton.h"
#include "genome/body/BodySurface.h"
#include "genome/body/BoneWeightSource.h"

namespace game {

class RenderProfile;

/// Gives an object the bones and colliders of a design, and then ties the fish's mesh to them:
///
///     FishRigBuilder builder(design, surface, profile, 10);
///     auto skeleton = builder.Build(*fish);
///     auto mesh = SweptBodyMesh(sampler, builder).Build(ModelRigAdapter(skeleton));
///     skeleton->Rescale(builder.GetScale(), builder.GetScaledOffset());
///
/// Until the last line the bones stand in design units. Design, surface and profile must outlive the builder.
class FishRigBuilder : public BoneWeightSource {
public:
    /// In design units, with y upwards. Both follow from the design, and may be changed before `Build`.
    engine::Vector3 headPoint;    ///< where the head ends and the spine begins
    engine::Vector3 pivotPoint;   ///< where the jaws turn

    /// Takes a built design whose eye is placed, and the length of the fish.
    FishRigBuilder(FishDesign& design, const BodySurface& surface, const RenderProfile& profile, float length);

    /// Call it once, for an object at the origin, unturned and unscaled. Numbers the bones of the design's appendages.
    Ref<FishSkeleton> Build(engine::GameObject& fish);

    // These need the skeleton.

    engine::BoneWeight GetPartWeight(const engine::Vector3& position, BoneCode code, const Appendage* appendage,
                                     float amount) const override;
    /// Returns the weights by the place on the body alone: the head, the spine and the wings.
    engine::BoneWeight GetBodyWeight(const engine::Vector3& position) const;
    float GetScale() const override { return scale_; }
    /// Moves the design's pivot to the origin.
    engine::Vector3 GetScaledOffset() const override;

private:
    engine::BoneWeight GetSpineWeight(float x) const;

    FishDesign& design_;
    const BodySurface& surface_;
    const RenderProfile& profile_;
    float scale_;
    Ref<FishSkeleton> skeleton_;
};

}
