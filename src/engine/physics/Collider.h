#pragma once
#include "engine/math/Shapes.h"
#include "engine/physics/PhysicMaterial.h"
#include "engine/physics/QueryTypes.h"
#include "engine/scene/Component.h"
#include <memory>
#include <optional>

namespace engine {

class Rigidbody;
namespace bullet {
class ColliderProxy;
class Geometry;
}

/// A shape that collides and that queries find. It belongs to the nearest `Rigidbody` at or above its object; without one it is static.
/// Sizes are local and follow the transform's scale. A setter ignores a NaN or infinite value and logs an error.
class Collider : public Component {
public:
    Ref<PhysicMaterial> sharedMaterial;   ///< empty for the default friction and no bounce

    ~Collider() override;

    /// A trigger blocks nothing and has no mass; it reports the colliders that overlap it.
    bool IsTrigger() const { return isTrigger_; }
    void SetTrigger(bool isTrigger);
    /// Layers that this collider meets although the layer matrix keeps them apart.
    void SetIncludeLayers(LayerMask layers);
    /// Layers that this collider never meets. Holds over the included layers of both colliders.
    void SetExcludeLayers(LayerMask layers);
    /// Empty for a static or disabled collider.
    Ref<Rigidbody> AttachedRigidbody() const;

    // These three use the transform's current pose, and work on a disabled collider too.
    /// In world space.
    Bounds GetBounds() const;
    /// A ray that starts inside the collider doesn't hit it.
    std::optional<RaycastHit> Raycast(const Ray& ray, float maxDistance) const;
    /// Returns the point itself if it is inside.
    Vector3 ClosestPoint(const Vector3& point) const;

    /// For the physics folder only.
    bullet::ColliderProxy& Proxy() const { return *proxy_; }

    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override;
    void OnLayerChanged() override;
    void OnHierarchyChanged() override;

protected:
    Collider();
    /// Returns the shape at this world scale, or null if the collider has none.
    virtual std::unique_ptr<bullet::Geometry> BuildGeometry(const Vector3& scale) const = 0;
    /// Makes `BuildGeometry` run again before the shape's next use.
    void InvalidateGeometry();

private:
    friend class bullet::ColliderProxy;
    const std::unique_ptr<bullet::ColliderProxy> proxy_;
    LayerMask includeLayers_;
    LayerMask excludeLayers_;
    bool isTrigger_ = false;
};

}
