#pragma once
#include "engine/physics/bullet/Conversions.h"
#include "engine/scene/Transform.h"

namespace engine::bullet {

/// Whether two scales or offsets differ only by the rounding of a transform's matrix.
inline bool NearlyEqual(const Vector3& a, const Vector3& b) { return (a - b).SqrMagnitude() <= 1e-8f * a.SqrMagnitude(); }

/// Passes poses between an actor and its transform, and distinguishes the game's changes from the actor's.
class TransformLink {
public:
    Transform& transform;

    explicit TransformLink(Transform& transform)
        : transform(transform), seen_(WorldPose()), written_(seen_), version_(transform.Version()) {}

    /// Whether the transform or an ancestor was set since the last `Read` or `Write`.
    bool HasChanged() const { return transform.Version() != version_; }
    /// The pose of the last `Read` or `Write`.
    const Pose& Shown() const { return written_; }

    /// Returns `pose` with the position and the rotation each replaced if the game has changed it.
    Pose Read(Pose pose) {
        auto now = WorldPose();
        if (now.position != seen_.position) pose.position = written_.position = now.position;
        if (now.rotation != seen_.rotation) pose.rotation = written_.rotation = now.rotation;
        seen_ = now;
        version_ = transform.Version();
        return pose;
    }

    void Write(const Pose& pose) {
        transform.SetPositionAndRotation(pose.position, pose.rotation);
        written_ = pose;
        seen_ = WorldPose();
        version_ = transform.Version();
    }

private:
    Pose WorldPose() const { return {transform.Position(), transform.Rotation()}; }

    Pose seen_;   ///< what the transform made of `written_`: below a parent it rounds
    Pose written_;
    std::uint32_t version_;
};

}
