#pragma once
#include "engine/physics/Collider.h"

namespace engine {

/// Base of the colliders that are given by a centre and a few lengths. A length's sign is ignored; 0 gives a very thin shape.
class PrimitiveCollider : public Collider {
public:
    const Vector3& Center() const { return center_; }
    void SetCenter(const Vector3& center);

private:
    Vector3 center_;
};

class BoxCollider : public PrimitiveCollider {
public:
    const Vector3& Size() const { return size_; }
    void SetSize(const Vector3& size);

private:
    std::unique_ptr<bullet::Geometry> BuildGeometry(const Vector3& scale) const override;
    Vector3 size_ = Vector3::one;
};

/// Stays round: the largest of the three scales applies.
class SphereCollider : public PrimitiveCollider {
public:
    float Radius() const { return radius_; }
    void SetRadius(float radius);

private:
    std::unique_ptr<bullet::Geometry> BuildGeometry(const Vector3& scale) const override;
    float radius_ = 0.5f;
};

enum class CapsuleDirection : std::uint8_t { X, Y, Z };

/// Stays round: the larger of the two scales across it applies to the radius.
class CapsuleCollider : public PrimitiveCollider {
public:
    float Radius() const { return radius_; }
    void SetRadius(float radius);
    /// From tip to tip. A height below the diameter gives a sphere.
    float Height() const { return height_; }
    void SetHeight(float height);
    void SetDirection(CapsuleDirection direction);

private:
    std::unique_ptr<bullet::Geometry> BuildGeometry(const Vector3& scale) const override;
    float radius_ = 0.5f;
    float height_ = 1;
    CapsuleDirection direction_ = CapsuleDirection::Y;
};

}
