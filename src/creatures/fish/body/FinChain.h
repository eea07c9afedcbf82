#pragma once
#include "engine/physics/ConfigurableJoint.h"
#include "engine/physics/PrimitiveColliders.h"
#include "engine/scene/Transform.h"

namespace game {

class BodyChain;
class CreatureBuildData;
struct Appendage;

/// One link of a fin chain. Its z axis points at the next link.
struct FinBone {
    Ref<engine::Transform> transform;
    Ref<engine::Rigidbody> body;
    Ref<engine::ConfigurableJoint> joint;   ///< to the link in front, or to the fish's root
    Ref<engine::CapsuleCollider> capsule;

    /// A locked link neither bends nor collides.
    void SetLocked(bool locked) const;
};

/// The light, springy bodies on which a long feeler and its mirror image trail.
class FinChain {
public:
    FinChain(const Appendage& appendage, const BodyChain& chain, const CreatureBuildData& build);

    /// Returns the number of links on each side: as dense as the design's spine bones, and at least 3.
    static int LengthFor(const Appendage& appendage, int spineBoneCount);

    bool Carries(const Appendage& appendage) const { return &appendage == appendage_; }
    int Length() const { return int(bones_.size() / 2); }
    /// From root to tip, each link followed by its mirror image.
    const std::vector<FinBone>& Bones() const { return bones_; }

private:
    const Appendage* appendage_;   ///< only compared
    std::vector<FinBone> bones_;
};

}
