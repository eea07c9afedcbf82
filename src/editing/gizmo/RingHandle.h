#pragma once
#include "editing/gizmo/GizmoHandle.h"
#include "engine/math/Quaternion.h"

namespace engine {
class MeshCollider;
}

namespace game {

/// A ring that turns the target about one axis. It is picked as a solid disc, except where that lies far behind its centre.
class RingHandle final : public GizmoHandle {
public:
    RingHandle(GizmoHandleId id, TransformGizmo& gizmo);
    ~RingHandle() override;

    float GetThickness() const { return thickness_; }
    void SetThickness(float thickness);
    /// How far behind its centre, as the viewer sees it, the ring is drawn and picked.
    float GetSize() const { return size_; }
    void SetSize(float size);
    /// A hinted ring stays lit.
    bool IsHinted() const { return hinted_; }
    void SetHinted(bool hinted);

    void SetHighlighted(bool on) override { ShowLit(on || hinted_, thickness_); }
    std::optional<float> Raycast(const engine::Ray& ray) const override;

    void Awake() override;
    void OnDestroy() override;

private:
    void AddDisc(float halfHeight, float radius);
    void Grab(const engine::Ray& ray, const PlacedItem& target) override;
    void Follow(const engine::Ray& ray, PlacedItem& target) override;
    /// The ring's own plane; for a ring that is seen edge-on, the plane that faces the viewer.
    engine::Plane DragPlane(const engine::Ray& ray) const;
    /// Returns the degrees about the axis from the grabbed point to `point`, where the ray meets the drag plane.
    float AngleTo(const engine::Vector3& point, const engine::Ray& ray) const;

    struct Disc {
        Ref<engine::MeshCollider> collider;
        Ref<engine::Mesh> mesh;
    };
    std::vector<Disc> discs_;   ///< a wide, thin one, then a thick one
    float thickness_ = 1;
    float size_ = 2;
    bool hinted_ = false;

    // As they were when the ring was grabbed.
    engine::Quaternion startRotation_;
    engine::Vector3 grabPoint_;
    engine::Vector3 axis_;
};

}
