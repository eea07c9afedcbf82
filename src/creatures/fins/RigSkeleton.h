#pragma once
#include "engine/scene/Transform.h"

namespace game {

/// The bones that the anchors of one cloth ride on. Only the xy part of a bind pose counts.
class RigSkeleton {
public:
    using Matrix4x4 = engine::Matrix4x4;

    /// Throws `ArgumentError` unless there is a bind pose for each bone.
    RigSkeleton(std::span<const Ref<engine::Transform>> bones, std::span<const Matrix4x4> bindPoses);

    /// Reads the bones' present poses.
    void Update();
    /// Poses the bones between the last two updates: at 0 as before, at 1 as now.
    void PoseBetweenUpdates(float progress);
    /// Maps bind space to the world, as of the last update. Throws `IndexError` for an unknown bone.
    const Matrix4x4& GetBoneMatrix(int bone) const;

    /// Returns `matrix` times a translation by (x, y, 0).
    static Matrix4x4 TranslateXY(const Matrix4x4& matrix, float x, float y);
    /// Returns `matrix` times the part of `affine` that maps the xy plane onto itself.
    static Matrix4x4 MultiplyAffine2D(const Matrix4x4& matrix, const Matrix4x4& affine);

private:
    struct Bone {
        Ref<engine::Transform> transform;
        Matrix4x4 bindPose;
        bool translateOnly;   ///< the bind pose neither turns nor scales
        Matrix4x4 skinMatrix;
        Matrix4x4 formerToWorld, toWorld;   ///< as of the last two updates

        void Pose(const Matrix4x4& matrix);
    };

    std::vector<Bone> bones_;
};

}
