#pragma once
#include "engine/physics/Rigidbody.h"
#include "engine/scene/Transform.h"
#include "motion/TweenArgs.h"
#include "motion/TweenDefaults.h"

namespace game {

/// One of the three vectors of a pose: how it is read and written.
struct PoseProperty {
    std::string_view key;   ///< under which a table gives its goal
    engine::Vector3 (*read)(const engine::Transform&, bool isLocal);
    void (*write)(engine::Transform&, const engine::Vector3&, bool isLocal);
    /// Makes the object's body follow what was written.
    void (*moveBody)(engine::Rigidbody&);

    /// Returns the vector or the transform's value under `key`; for any other value there, or a destroyed transform, `current`.
    engine::Vector3 ReadKey(const TweenArgs& args, const engine::Vector3& current) const;
    /// Returns what `ReadKey` finds if the table has `key`, else `ReadAxes`.
    engine::Vector3 ReadGoal(const TweenArgs& args, const engine::Vector3& current) const;
};

extern const PoseProperty PositionProperty, RotationProperty, ScaleProperty;

/// Returns the vector with each component replaced for which the table has an axis key.
engine::Vector3 ReadAxes(const TweenArgs& args, const engine::Vector3& fallback);
/// Returns the table's amount, or else `ReadAxes`.
engine::Vector3 ReadAmount(const TweenArgs& args, const engine::Vector3& fallback);

/// Returns the world point at which the object would stand with this position.
engine::Vector3 WorldPoint(const engine::Transform& transform, const engine::Vector3& position, bool isLocal);
/// Returns the world angles with which the object would look at the table's facing target; the present ones without such a target.
engine::Vector3 AnglesFacingTarget(const engine::Transform& transform, const TweenArgs& args);
/// Returns `turned` with the angles that the table's axis forbids taken from `unturned`.
engine::Vector3 RestrictToAxis(const TweenArgs& args, const engine::Vector3& turned, const engine::Vector3& unturned);

}
