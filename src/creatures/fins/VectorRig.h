#pragma once
#include "creatures/fins/RigPoint.h"
#include "creatures/fins/RigSkeleton.h"
#include "engine/assets/Mesh.h"
#include "engine/physics/QueryTypes.h"
#include <optional>

namespace game {

/// A point with a direction that is skinned to up to three bones: the root of a fin's ray.
class VectorRig : public RigPoint {
public:
    using Vector3 = engine::Vector3;

    /// Everything is in bind space.
    struct Setup {
        std::int32_t id = 0;
        Vector3 point;
        engine::BoneWeight weights;
        Vector3 spreadDirection = Vector3::up;   ///< at a direction blend of 0
        Vector3 foldedDirection = Vector3::up;   ///< at a direction blend of 1
        /// Skinned along with the point, for the shader.
        std::optional<Vector3> altDirection = {};
        /// How far the point moves at an extension of 1.
        std::optional<Vector3> offset = {};
        float length = 0;   ///< of the ray
    };

    explicit VectorRig(const Setup& setup);

    /// Recomputes the position and the world directions.
    void Update(const RigSkeleton& skeleton);
    /// `SetExtension` and `SetDirectionBlend` take effect at the next update. The blend is clamped to 0 to 1.
    void SetExtension(float amount);
    void SetDirectionBlend(float amount);
    /// The body's growth. It multiplies extension and capsule.
    void SetScale(float scale) { scale_ = scale; }

    std::int32_t GetId() const { return setup_.id; }
    void SetId(std::int32_t id) { setup_.id = id; }
    float GetLength() const { return setup_.length; }
    void SetLength(float length) { setup_.length = length; }
    /// Not normalised: it grows with the bones.
    const Vector3& WorldDirection() const { return worldDirection_; }
    bool HasAltDirection() const { return setup_.altDirection.has_value(); }
    /// Zero without an alternate direction.
    const Vector3& WorldAltDirection() const { return worldAltDirection_; }
    /// The next update overwrites it, if there is an alternate direction.
    void SetWorldAltDirection(const Vector3& direction) { worldAltDirection_ = direction; }
    const engine::Matrix4x4& GetWorldMatrix() const { return skinMatrix_; }
    Vector3 GetTip() const { return position + worldDirection_ * setup_.length * scale_; }
    /// Returns the colliders on these layers, triggers aside, that touch the outer half of the ray.
    std::vector<Ref<engine::Collider>> OverlapCapsule(engine::LayerMask layers) const;

private:
    Setup setup_;
    int influenceCount_;
    Vector3 localPoint_;
    Vector3 localDirection_;
    Vector3 worldDirection_;
    Vector3 worldAltDirection_;
    engine::Matrix4x4 skinMatrix_;
    float scale_ = 1;
};

}
