#pragma once
#include "engine/physics/JointTypes.h"
#include "engine/physics/Rigidbody.h"

namespace engine {

class PhysicsSystem;
namespace bullet {
class JointConstraint;
}

/// Pins an anchor of its object's body to an anchor of the connected body; the two don't collide with each other.
/// The joint is idle while either body is missing, destroyed or disabled, or while they are in different physics scenes.
/// A setter ignores a NaN or infinite value and logs an error.
class Joint : public Component {
public:
    ~Joint() override;

    /// Empty if the joint is pinned to the world.
    const Ref<Rigidbody>& ConnectedBody() const { return connectedBody_; }
    /// Takes the bodies' current relative rotation as the rest pose, from which limits and target are measured.
    void SetConnectedBody(Ref<Rigidbody> body);

    /// Local to the joint's own object; follows its scale.
    void SetAnchor(const Vector3& anchor);
    /// Local to the connected body and following its scale, or in world space without one.
    const Vector3& ConnectedAnchor() const { return connectedAnchor_; }
    void SetConnectedAnchor(const Vector3& anchor);
    /// While on, as at first, setting the anchor or the connected body moves the connected anchor to where the anchor is.
    void SetAutoConfigureConnectedAnchor(bool automatic);

    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override;

protected:
    explicit Joint(const JointSettings& settings);
    const JointSettings& Settings() const { return settings_; }
    /// Changes one setting and wakes the bodies.
    template <class T> void Change(T JointSettings::*setting, const T& value) {
        if (settings_.*setting != value) {
            settings_.*setting = value;
            OnSettingsChanged();
        }
    }

private:
    friend class PhysicsSystem;
    friend class bullet::JointConstraint;
    void TakeRestPose();
    void ConfigureConnectedAnchor();
    void OnSettingsChanged();
    /// Creates the constraint if there is none and the bodies allow it.
    void Link();
    /// Drops the constraint; the next step creates it again.
    void Unlink();

    JointSettings settings_;
    Ref<Rigidbody> connectedBody_;
    Vector3 anchor_;
    Vector3 connectedAnchor_;
    bool autoConfigureConnectedAnchor_ = true;
    Quaternion restRotation_;            ///< of the own body, in world space
    Quaternion connectedRestRotation_;   ///< of the connected body, at the same moment
    PhysicsSystem* system_ = nullptr;    ///< set while the joint is enabled
    std::uint64_t id_ = 0;               ///< rises in the order of creation
    std::unique_ptr<bullet::JointConstraint> constraint_;
};

/// A joint that allows no rotation.
class FixedJoint : public Joint {
public:
    FixedJoint();
};

}
