#pragma once
#include "creatures/fish/body/FinChain.h"
#include "genome/body/BodyRig.h"

namespace game {

/// The bones that every fish has, by index. The segments follow them, and then the fin chains.
namespace Bone {
enum : int {
    Head,
    UpperJaw,
    LowerJaw,
    Throat,   ///< turns with the lower jaw, and swells as the mouth opens
    LeftEye,
    RightEye,
    Root,
    FirstSegment
};
}

/// The transforms that move a fish's skin.
class Skeleton : public BodyRig {
public:
    /// The chain must stand at the origin in its rest pose.
    Skeleton(const BodyChain& chain, const CreatureBuildData& build);

    const std::vector<Ref<engine::Transform>>& Bones() const { return bones_; }
    engine::Transform& GetBone(int index) const { return *bones_.at(std::size_t(index)); }
    /// At the hinge of the jaws.
    engine::Transform& GetHeadBone() const { return GetBone(Bone::Head); }
    /// At the lips. It is no bone.
    engine::Transform& MouthPoint() const { return *mouthPoint_; }
    /// Returns a new object that moves with the head, at a position in the world.
    Ref<engine::Transform> CreateMarker(std::string name, const engine::Vector3& position) const;

    /// In the order of the design's appendages, which is also that of their bones.
    const std::vector<FinChain>& FinChains() const { return finChains_; }
    int FirstFinBone() const { return firstFinBone_; }

    /// Takes the bones' present poses.
    void SetBindPoses(engine::Mesh& mesh, float scale, const engine::Vector3& offset) const override;
    bool IsSecondaryBone(int boneIndex) const override { return boneIndex == Bone::LeftEye || boneIndex >= firstFinBone_; }

private:
    void AddHeadBones(engine::Transform& root, const CreatureBuildData& build);

    std::vector<Ref<engine::Transform>> bones_;
    std::vector<FinChain> finChains_;
    int firstFinBone_ = 0;
    Ref<engine::Transform> mouthPoint_;
};

}
