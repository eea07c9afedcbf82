#pragma once
#include "engine/math/Matrix4x4.h"
#include "engine/scene/Component.h"
#include <span>
#include <vector>

namespace engine {

/// A scene object's pose and its position in the tree. Local values are relative to the parent, the others to the world.
/// NaN and infinite values are ignored and logged as errors.
class Transform : public Component {
public:
    const Vector3& LocalPosition() const { return localPosition_; }
    const Quaternion& LocalRotation() const { return localRotation_; }
    const Vector3& LocalScale() const { return localScale_; }
    Vector3 LocalEulerAngles() const { return localRotation_.EulerAngles(); }
    void SetLocalPosition(const Vector3& position);
    void SetLocalRotation(const Quaternion& rotation);
    void SetLocalScale(const Vector3& scale);
    void SetLocalEulerAngles(const Vector3& angles) { SetLocalRotation(Quaternion::Euler(angles)); }
    void SetLocalPositionAndRotation(const Vector3& position, const Quaternion& rotation);

    Vector3 Position() const { return LocalToWorldMatrix().Position(); }
    const Quaternion& Rotation() const;
    Vector3 EulerAngles() const { return Rotation().EulerAngles(); }
    /// The world scale; approximate when rotated, non-uniformly scaled parents shear the object.
    Vector3 LossyScale() const;
    void SetPosition(const Vector3& position);
    void SetRotation(const Quaternion& rotation);
    void SetEulerAngles(const Vector3& angles) { SetRotation(Quaternion::Euler(angles)); }
    void SetPositionAndRotation(const Vector3& position, const Quaternion& rotation);

    Vector3 Right() const { return Rotation() * Vector3::right; }
    Vector3 Up() const { return Rotation() * Vector3::up; }
    Vector3 Forward() const { return Rotation() * Vector3::forward; }
    /// About its own axes, in degrees.
    void Rotate(const Vector3& angles) { SetLocalRotation(localRotation_ * Quaternion::Euler(angles)); }
    void LookAt(const Vector3& point, const Vector3& up = Vector3::up);

    const Matrix4x4& LocalToWorldMatrix() const;
    /// An axis with scale 0 maps to 0.
    Matrix4x4 WorldToLocalMatrix() const;
    Vector3 TransformPoint(const Vector3& point) const { return LocalToWorldMatrix().MultiplyPoint3x4(point); }
    Vector3 InverseTransformPoint(const Vector3& point) const;
    /// Transforms the points in place.
    void TransformPoints(std::span<Vector3> points) const;
    void InverseTransformPoints(std::span<Vector3> points) const;
    /// Applies rotation and scale, but no translation.
    Vector3 TransformVector(const Vector3& vector) const { return LocalToWorldMatrix().MultiplyVector(vector); }
    Vector3 InverseTransformVector(const Vector3& vector) const { return WorldToLocalMatrix().MultiplyVector(vector); }
    /// Applies only the rotation.
    Vector3 TransformDirection(const Vector3& direction) const { return Rotation() * direction; }
    Vector3 InverseTransformDirection(const Vector3& direction) const { return Quaternion::Inverse(Rotation()) * direction; }

    /// Changes whenever the pose, scale or parent of this transform or of an ancestor has been set. For caches of the world pose.
    std::uint32_t Version() const;

    /// Changes whenever the object or a descendant is added, removed, reordered, activated or deactivated, or one of their components is
    /// added, removed, enabled or disabled. For caches of what a tree holds.
    std::uint32_t TreeVersion() const { return treeVersion_; }

    Transform* Parent() const { return parent_; }
    /// Null makes the object a root of its scene. It keeps its world pose if `worldPositionStays`, else its local pose.
    void SetParent(Transform* parent, bool worldPositionStays = true);
    int ChildCount() const { return int(children_.size()); }
    Transform& GetChild(int index) const;
    /// Returns the child of that name, or a descendant by its slash-separated path; null if there is none.
    Transform* Find(std::string_view path) const;
    bool IsChildOf(const Transform& other) const;
    int SiblingIndex() const;
    /// An index beyond the last makes it the last.
    void SetSiblingIndex(int index);
    void SetAsFirstSibling() { SetSiblingIndex(0); }
    void SetAsLastSibling();

private:
    friend class Component;
    friend class GameObject;
    friend class World;
    std::vector<Ref<GameObject>>& Siblings() const;
    void Refresh() const;
    void MarkDirty();
    /// Raises the tree version here and in all ancestors.
    void MarkTreeChanged();

    Transform* parent_ = nullptr;
    std::uint32_t treeVersion_ = 1;
    std::vector<Ref<GameObject>> children_;
    Vector3 localPosition_;
    Quaternion localRotation_;
    Vector3 localScale_ = Vector3::one;
    // cached world pose; the descendants of a dirty transform are dirty too
    mutable Matrix4x4 toWorld_;
    mutable Quaternion rotation_;
    mutable std::uint32_t version_ = 0;
    mutable bool dirty_ = true;
};

}
