#pragma once
#include "engine/assets/Mesh.h"

namespace game {

class BodyRig;
class BoneWeightSource;
class MeshSampler;
class PartMeshBuilder;

/// Builds the whole mesh of a fish: sweeps the body's rings, leaves holes for the generators, and lets them fill those.
/// The sampler and the weight source must outlive it.
class SweptBodyMesh {
public:
    SweptBodyMesh(const MeshSampler& sampler, const BoneWeightSource& weights) : sampler_(&sampler), weights_(&weights) {}

    /// Every call gives the same mesh, but for the teeth, which draw from `engine::Random`.
    /// Throws `MeshTooLargeError` over the builder's caps, and then keeps nothing of the attempt.
    Ref<engine::Mesh> Build(const BodyRig& rig) const;

    /// The first stage of `Build`: adds the body's skin, and collects each generator's boundary loop again.
    void BuildRings(PartMeshBuilder& builder) const;
    /// The second stage: lets every generator add its piece.
    void RunGenerators(PartMeshBuilder& builder) const;

private:
    const MeshSampler* sampler_;
    const BoneWeightSource* weights_;
};

}
