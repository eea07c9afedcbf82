#pragma once
#include "engine/assets/Mesh.h"
#include "genome/body/MeshVertex.h"

namespace game {

struct Appendage;

/// What a vertex moves with.
enum class BoneCode : std::int32_t {
    /// Weighted by its place along the body.
    Body,
    UpperJaw,
    LowerJaw,
    /// Fixed at the mouth's corner.
    JawHinge,
    /// Rigid on the head.
    Head,
    Appendage,
    Eye
};

/// Ties the vertices of a fish to the bones of its skeleton.
class BoneWeightSource {
public:
    virtual ~BoneWeightSource() = default;

    /// Returns the weights at a position in design space. `appendage` is the one that the vertex belongs to, or null.
    /// `amount` is the fraction of the bone that the code names, from 0 at a part's root to 1.
    virtual engine::BoneWeight GetPartWeight(const engine::Vector3& position, BoneCode code, const Appendage* appendage,
                                             float amount) const = 0;
    /// The skeleton's world units per design unit.
    virtual float GetScale() const = 0;
    /// The offset, in design units, that is added to a position before it is scaled.
    virtual engine::Vector3 GetScaledOffset() const = 0;

    engine::BoneWeight WeightForVertex(const MeshVertex& vertex, BoneCode code, const Appendage* appendage, float amount) const {
        return GetPartWeight(vertex.position, code, appendage, amount);
    }
};

}
