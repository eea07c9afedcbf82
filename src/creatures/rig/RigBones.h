#pragma once
#include "creatures/rig/BlendedAttachment.h"
#include "genome/anatomy/Appendage.h"
#include <set>

namespace game {

/// The bones that every `FishSkeleton` has, by index. The spine follows them, then the wings and the fins.
namespace RigBone {
enum : int {
    Root,   ///< the creature's own object
    Head,
    JawHinge,   ///< it and the eyes are children of the head, and the jaws are its own
    UpperJaw,
    LowerJaw,
    Throat,
    LeftEye,
    RightEye,
    FirstOfSpine
};
}

/// A transform that moves part of a fish's skin.
struct SkeletonBone {
    Ref<engine::Transform> transform;
    int bindIndex = 0;           ///< among the bind poses of the mesh
    engine::Vector3 restEuler;   ///< its local angles and position when it was made; the latter follows `Rescale`
    engine::Vector3 restPosition;
    Ref<BlendedAttachment> follower;   ///< places the bone between two others; empty for one that hangs on its parent
    float swing = 0;                   ///< degrees
    engine::Vector3 smoothedEuler;     ///< in the world

    SkeletonBone(const Ref<engine::Transform>& transform, int bindIndex);

    /// Moves the bone to (position + offset) · scale within its parent.
    void Rescale(float scale, const engine::Vector3& offset);

    /// Euler angles against what carries the bone: the two bones of its follower, or its parent.
    engine::Vector3 LocalAngles() const;
    void SetLocalAngles(const engine::Vector3& angles) const;

private:
    bool IsBlended() const { return engine::Alive(follower) && follower->active; }
};

/// A bone that beats a solid fin.
struct SkeletonFinBone : SkeletonBone {
    engine::Vector3 minAngles{-45, -15, -45};
    engine::Vector3 maxAngles{45, 15, 45};
    AppendageKind appendageKind = AppendageKind::None;   ///< the second bone of a pair has the mirrored kind

    using SkeletonBone::SkeletonBone;
};

/// All bones of a fish. Their bind indices run from 0 without a gap.
struct RigBones {
    std::vector<SkeletonBone> fixed;       ///< by `RigBone`
    std::vector<SkeletonBone> spine;       ///< from the head to the tail, all children of the root
    std::vector<SkeletonBone> leftWings;   ///< three, or none; from the front to the back
    std::vector<SkeletonBone> rightWings;
    std::vector<SkeletonFinBone> fins;
    std::set<int> markedBoneIndices;   ///< bones whose twin on the other side has the next index

    Ref<engine::Transform> bodyRoot;     ///< where the spine starts from. It is no bone, and neither is the next.
    Ref<engine::Transform> mouthPoint;   ///< at the lips

    int Count() const { return int(fixed.size() + spine.size() + leftWings.size() + rightWings.size() + fins.size()); }
    /// Parents come before their children.
    template <class Visit> void ForEach(Visit visit) { VisitAll(*this, visit); }
    template <class Visit> void ForEach(Visit visit) const { VisitAll(*this, visit); }

private:
    template <class Bones, class Visit> static void VisitAll(Bones& bones, Visit& visit) {
        for (auto& bone : bones.fixed) visit(bone);
        for (auto& bone : bones.spine) visit(bone);
        for (auto& bone : bones.leftWings) visit(bone);
        for (auto& bone : bones.rightWings) visit(bone);
        for (auto& bone : bones.fins) visit(bone);
    }
};

}
